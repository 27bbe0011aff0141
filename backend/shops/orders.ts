import { yuan } from '../kit.ts'
import { seeded } from '../people.ts'
import { listed, ok, refused, type Answers, type Shop } from './kit.ts'
import type { Member } from './members.ts'
import { shownOrder, type Order, type OrderState } from './orderBook.ts'
import { createPricing, promotion, type Line, type Request } from './pricing.ts'

const DAY = 86_400_000

/** Takes orders for what the catalogue holds, and tells of every order of the shop. */
export function orders(shop: Shop): Answers {
  const { name, catalogue, members, carts, coupons, addresses, teams, titles, wallets, orders: book } = shop
  const { dispatch, linesOf, couponsFor, price } = createPricing(shop)

  const itemsOf = (lines: Line[]) =>
    lines.map(({ goods, sku, goods_num, price }) => ({
      goods_id: goods.id,
      goods_title: goods.title,
      goods_image: sku.image,
      goods_price: price,
      goods_num,
      goods_sku_text: sku.goods_sku_text.join(','),
      ...dispatch,
    }))

  // The first person has bought here before; the last parcel is on its way.
  const past: OrderState[] = ['completed', 'nocomment', dispatch.dispatch_type === 'express' ? 'noget' : 'nosend']
  const buyer = members.withAccount(seeded[0]!.mobile)!
  past.forEach((state, at) => {
    const goods = catalogue.goods[at]!
    const sku = goods.sku_prices[0]!
    const time = Date.now() - (past.length - at) * DAY
    const order = book.add(buyer, {
      type: name === 'takeaway' ? 'set_meal' : 'goods',
      items: itemsOf([{ goods, sku, goods_num: 1, price: sku.price }]),
      goods_amount: Number(sku.price),
      address: addresses(buyer)[0],
    })
    const title = titles(buyer)[at]
    Object.assign(order, { state, created: time, paid: { at: time, payment: 'money' }, invoice: title && { id: order.id, title } })
    // A voucher comes as a number.
    if (!at && name === 'takeaway') Object.assign(order.items[0]!, { dispatch_type: 'autosend', dispatch_type_text: '自动发货' })
  })

  function moveStock(lines: Line[], sign: 1 | -1) {
    for (const { goods, sku, goods_num } of lines) {
      sku.stock += sign * goods_num
      goods.stock += sign * goods_num
    }
  }

  const find = (me: Member, id?: string) => {
    const order = book.find(id)
    return order?.me === me ? order : undefined
  }

  /** Does what a button of the order offers, if it still does. */
  const doing =
    (button: string, act: (order: Order) => void) =>
    ({ me, data }: { me: Member; data: Record<string, string> }) => {
      const order = find(me, data.id)
      if (!order || !shownOrder(order).btns.includes(button)) return refused('订单状态已变化，请刷新后重试')
      act(order)
      return ok(shownOrder(order))
    }

  return {
    'order.calc': ({ me, data }) => {
      const priced = price(me, data as unknown as Request)
      if (!priced.lines.length) return refused('商品不存在或已下架')
      const { goods_amount, score_amount, dispatch_amount, promo, off, inPromotion } = priced
      return ok({
        goods_list: priced.lines.map(({ goods, sku, goods_num, price }) => ({
          goods_id: goods.id,
          goods_num,
          goods: { title: goods.title, image: goods.image },
          current_sku_price: { ...sku, price },
          ...dispatch,
        })),
        need_address: 1,
        goods_amount: yuan(goods_amount),
        dispatch_amount: yuan(dispatch_amount),
        coupon_discount_fee: yuan(off),
        promo_discount_fee: yuan(promo),
        promo_infos: promo
          ? [
              {
                activity_type: 'full_reduce',
                goods_ids: inPromotion.map(({ goods }) => goods.id),
                discount_rule: promotion,
                promo_discount_money: yuan(promo),
              },
            ]
          : [],
        score_amount,
        pay_fee: yuan(goods_amount + dispatch_amount - promo - off),
      })
    },
    'order.coupons': ({ me, data }) => {
      const mine = couponsFor(me, linesOf(data as unknown as Request))
      return ok({
        can_use: mine.filter(({ fault }) => !fault).map(({ coupon }) => coupon),
        cannot_use: mine.filter(({ fault }) => fault).map(({ coupon, fault }) => ({ ...coupon, cannot_use_msg: fault })),
      })
    },
    'order.create': ({ me, data }) => {
      const request = data as unknown as Request
      const { lines, goods_amount, score_amount, dispatch_amount, promo, off, coupon } = price(me, request)
      const address = addresses(me).find(({ id }) => id === Number(request.address_id))
      if (!lines.length) return refused('商品不存在或已下架')
      if (!address) return refused('请选择收货地址')
      if (lines.some(({ sku, goods_num }) => !(goods_num > 0 && goods_num <= sku.stock))) return refused('库存不足')

      if (score_amount > me.score) return refused('积分不足')

      moveStock(lines, -1)
      if (score_amount) wallets.move(me, 'score', -score_amount, '积分兑换', lines[0]!.goods.title)
      if (coupon) coupons.taken(me).set(coupon.id, 'used')
      if (request.from === 'cart') {
        const bought = lines.map(({ sku }) => sku.id)
        carts(me).splice(0, Infinity, ...carts(me).filter(line => !bought.includes(line.goods_sku_price_id)))
      }
      const order = book.add(me, {
        type: request.order_type === 'set_meal' ? 'set_meal' : 'goods',
        items: itemsOf(lines),
        goods_amount,
        score_amount,
        dispatch_amount,
        total_discount_fee: promo + off,
        address: { ...address },
        giveBack() {
          moveStock(lines, 1)
          if (score_amount) wallets.move(me, 'score', score_amount, '兑换取消', lines[0]!.goods.title)
          if (coupon) coupons.taken(me).set(coupon.id, 'can_use')
        },
        whenPaid: request.groupon_id === undefined ? undefined : paid => teams.join(paid, Number(request.groupon_id), lines[0]!.goods),
      })
      const title = titles(me).find(({ id }) => id === Number(request.invoice_id))
      if (title) order.invoice = { id: order.id, title: { ...title } }
      if (score_amount && !order.pay_fee) book.pay(order, 'score')
      return ok({ order_sn: order.order_sn })
    },
    'order.list': ({ me, data: { status_code, keyword = '', ...page } }) => {
      const found = book
        .of(me)
        .filter(({ state }) => !status_code || status_code.split(',').includes(state))
        .filter(({ items }) => items.some(({ goods_title }) => goods_title.includes(keyword)))
      return listed(found.map(shownOrder), page)
    },
    'order.detail': ({ me, data }) => {
      const order = find(me, data.id)
      return order ? ok(shownOrder(order)) : refused('订单不存在')
    },
    'order.cancel': doing('cancel', book.cancel),
    'order.applyRefund': doing('apply_refund', book.refund),
    'order.confirm': doing('confirm', order => (order.state = 'nocomment')),
  }
}
