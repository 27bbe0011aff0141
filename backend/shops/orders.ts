/*
 * Quotes, creates, lists and changes orders for the goods of one shop. A quote and an order both
 * get their amounts from the same pricing call, so the same request comes to the same sum in both.
 * Creating an order takes stock, points and coupon at once and leaves with the order book a
 * function that puts them back. From then on the book moves the order through its states, and the
 * buttons shown to the buyer decide what they may still do.
 */
import { need, yuan, type Call } from '../kit.ts'
import { enter, held } from '../world/ledger.ts'
import { listed, needId, ok, refused, withId, type Answers, type Shop } from './kit.ts'
import type { Member } from './members.ts'
import { isClaimed, shownOrder, type Order } from './orderBook.ts'
import { createPricing, promotion, type Line } from './pricing.ts'

/** Whether it is in a state, or goes by "aftersale", for an open claim. */
const isAt = ({ state, items }: Order, code: string) => (code === 'aftersale' ? items.some(isClaimed) : code === state)

/** Takes orders for what the catalogue holds, and tells of every order of the shop. */
export function orders(shop: Shop): Answers {
  const { name, carts, coupons, addresses, teams, titles, orders: book } = shop
  const { dispatchOf, linesOf, couponsFor, price } = createPricing(shop)

  // Copies title, image and price into the order, so later changes to the catalogue don't alter
  // what was bought.
  const itemsOf = (lines: Line[]) =>
    lines.map(({ goods, sku, goods_num, price }) => ({
      goods_id: goods.id,
      goods_title: goods.title,
      goods_image: sku.image,
      goods_price: price,
      goods_num,
      goods_sku_text: sku.goods_sku_text.join(','),
      ...dispatchOf(goods),
    }))

  /** From the stock to what was sold, or back. */
  function sell(lines: Line[], sign: 1 | -1) {
    // Selling 3 with sign 1 takes a stock of 10 to 7 and raises the sales by 3; sign -1 reverses
    // both. The sku and its goods each keep a stock, so both must move together.
    for (const { goods, sku, goods_num } of lines) {
      sku.stock -= sign * goods_num
      goods.stock -= sign * goods_num
      goods.sales = goods.show_sales += sign * goods_num
    }
  }

  /** Does what a button of the order offers, if it still does. */
  const doing =
    (button: string, act: (order: Order) => void) =>
    ({ me, data }: Call<Member>) => {
      const order = book.find(me, data.id)
      // The buttons shown to the buyer are also the permission. An order that closed while its
      // page was open has no buttons left, so a late "cancel" is refused. The book finds only the
      // caller's own orders, so somebody else's number ends here too.
      if (!order || !shownOrder(order).btns.includes(button)) return refused('订单状态已变化，请刷新后重试')
      act(order)
      return ok(shownOrder(order))
    }

  return {
    'order.calc': ({ me, data }) => {
      const { lines, goods_amount, score_amount, dispatch_amount, promo, off, inPromotion } = price(me, data)
      const info = {
        activity_type: 'full_reduce',
        goods_ids: inPromotion.map(({ goods }) => goods.id),
        discount_rule: promotion,
        promo_discount_money: yuan(promo),
      }
      // The sum to pay follows the same formula as in the order book: goods 100, delivery 10,
      // promotion 20 and coupon 5 give 85.
      return ok({
        goods_list: lines.map(({ goods, sku, goods_num, price }) => ({
          goods_id: goods.id,
          goods_num,
          goods: { title: goods.title, image: goods.image },
          current_sku_price: { ...sku, price },
          ...dispatchOf(goods),
        })),
        need_address: 1,
        goods_amount: yuan(goods_amount),
        dispatch_amount: yuan(dispatch_amount),
        coupon_discount_fee: yuan(off),
        promo_discount_fee: yuan(promo),
        promo_infos: promo ? [info] : [],
        score_amount,
        pay_fee: yuan(goods_amount + dispatch_amount - promo - off),
      })
    },
    'order.coupons': ({ me, data }) => {
      const mine = couponsFor(me, linesOf(data))
      return ok({
        can_use: mine.filter(({ fault }) => !fault).map(({ coupon }) => coupon),
        cannot_use: mine.filter(({ fault }) => fault).map(({ coupon, fault }) => ({ ...coupon, cannot_use_msg: fault })),
      })
    },
    'order.create': ({ me, data }) => {
      const { lines, goods_amount, score_amount, dispatch_amount, promo, off, coupon } = price(me, data)
      const address = needId(addresses(me), data.address_id, '请选择收货地址')
      // All checks stand before the first change, so a refused order leaves nothing to undo. The
      // condition is written as what must hold and then negated, so a count that is NaN is refused
      // as well as zero or a negative one.
      if (lines.some(({ sku, goods_num }) => !(goods_num > 0 && goods_num <= sku.stock))) return refused('库存不足')
      if (score_amount > held(me, 'points')) return refused('积分不足')

      sell(lines, 1)
      if (score_amount) enter(me, 'points', 'purchase', -score_amount, '积分兑换', { memo: lines[0]!.goods.title })
      if (coupon) coupons.taken(me).set(coupon.id, 'used')
      if (data.from === 'cart') {
        const bought = lines.map(({ sku }) => sku.id)
        // The filter runs before splice empties the cart, so it still sees the old lines. Those
        // not bought are put back into the same array.
        carts(me).splice(0, Infinity, ...carts(me).filter(line => !bought.includes(line.goods_sku_price_id)))
      }
      const order = book.add(me, {
        // Whatever the takeaway sells is used at a store, however it was bought.
        type: name === 'takeaway' ? 'set_meal' : 'goods',
        items: itemsOf(lines),
        goods_amount,
        score_amount,
        dispatch_amount,
        total_discount_fee: promo + off,
        address: { ...address },
        // The book calls this when it enters cancel, closed or refund_agree. Refunding single
        // lines sets the state directly and so doesn't come here.
        giveBack() {
          sell(lines, -1)
          if (score_amount) enter(me, 'points', 'refund', score_amount, '兑换取消', { memo: lines[0]!.goods.title })
          if (coupon) coupons.taken(me).set(coupon.id, 'can_use')
        },
        whenPaid: data.groupon_id === undefined ? undefined : paid => teams.join(paid, Number(data.groupon_id), lines[0]!.goods),
      })
      const title = withId(titles(me), data.invoice_id)
      // Only possible after the order is added, because the invoice takes the order's id. The
      // title is copied, so editing the saved one later leaves this invoice as it was.
      if (title) order.invoice = { id: order.id, title: { ...title } }
      // An order bought wholly with points has nothing left to pay, and the points are already
      // taken, so it counts as paid at once.
      if (score_amount && !order.pay_fee) book.pay(order, 'score')
      return ok({ order_sn: order.order_sn })
    },
    'order.list': ({ me, data: { type, status_code, keyword = '', ...page } }) => {
      // An empty type or status lets everything through. Several can be given with commas:
      // "nocomment,completed" finds orders in either state.
      const found = book
        .of(me)
        .filter(order => !type || type.split(',').includes(order.type))
        .filter(order => !status_code || status_code.split(',').some(code => isAt(order, code)))
        .filter(({ items }) => items.some(({ goods_title }) => goods_title.includes(keyword)))
      return listed(found, page, shownOrder)
    },
    'order.detail': ({ me, data }) => ok(shownOrder(need(book.find(me, data.id), '订单不存在'))),
    'order.cancel': doing('cancel', order => book.enter(order, 'cancel')),
    'order.applyRefund': doing('apply_refund', book.refund),
    'order.confirm': doing('confirm', order => book.enter(order, 'nocomment')),
  }
}
