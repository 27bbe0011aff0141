/*
 * Sells set meals and packages and follows each order through payment, write-off, refund and
 * expiry. An order holds one piece of its offer's stock from the moment it is placed and carries
 * one ticket for each meal in it. Payment calls begin, merchants' staff use up the tickets through
 * verify, and cancel gives the stock back. Timers set when the order is placed and paid end what
 * was left unpaid or unused. The handlers share the orders list and the offers, and they check the
 * status before they change anything.
 */
import { categories, classesOf, createOffers, isPackage, shown, type Meal, type Offer } from './groupbuyOffers.ts'
import { asked, dateOf, done, need, needOne, paged, refused, stampOf, timeOf, yuan, type Answer, type Call } from '../../kit.ts'
import { outsidePage } from '../../outside/outsidePage.ts'
import { ticketOf, type PayOrder } from '../../world/payments.ts'
import { after, at, DAY, daysAgo, delays, now } from '../../world/clock.ts'
import { cents, enter } from '../../world/ledger.ts'
import { PATIENCE, shareOf, spread } from '../../world/orders.ts'
import { perPerson, type Person } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'
import { districts } from '../../world/regions.ts'
import type { World } from '../../world/world.ts'

/**
 * An order goes from UNPAID to PAID and then to USED, or ends as CANCELLED. REFUNDING lies between
 * PAID and CANCELLED while a refund is being handled.
 */
const UNPAID = 10
const PAID = 20
const USED = 21
const CANCELLED = 2
const REFUNDING = -2
/** How long a voucher can be used. */
const LASTS = 90 * DAY

/** A visit that was bought, alone or in a package. */
interface Ticket {
  meal: Meal
  /** Its share of what the order costs. */
  price: number
  /** When a merchant wrote it off. */
  used?: number
  /** Where that was, if not at the first of the merchant's stores. */
  store?: Store
}
type Store = Meal['supplier']['stores'][number]

interface MealOrder {
  meal_order_id: number
  order_no: string
  me: Person
  offer: Offer
  order_status: number
  payment: PayOrder
  created: number
  verify_code: string
  tickets: Ticket[]
}

/**
 * Splits the price of an order over its visits, weighted by what each meal sells for alone. The
 * first package costs 158, and its weights are 128, 29.9 and 39.9. The shares decide what a
 * merchant earns and what an expired order pays back.
 */
function ticketsOf(offer: Offer): Ticket[] {
  const meals = isPackage(offer) ? offer.meals : [offer]
  const prices = spread(
    offer.price,
    meals.map(({ price }) => price),
  )
  return meals.map((meal, at) => ({ meal, price: prices[at]! }))
}
const isUnused = ({ used }: Ticket) => !used
const sumOf = (tickets: Ticket[]) => cents(tickets.reduce((sum, { price }) => sum + price, 0))

/** Set meals and ticket packages of local merchants, from the first look to the voucher that is written off. */
export function groupbuy({ answer, people, payments, shops }: World) {
  // suppliers is the live list that addSupplier extends, so a merchant who applies later is found
  // by the store handlers as well.
  const { suppliers, addSupplier, meals, packages } = createOffers(people)
  const orders: MealOrder[] = []
  /** Stores that somebody has bound themselves to, as a clerk. */
  const workplaces = perPerson((): Store[] => [])

  /** An order that waits for its payment, and holds what it is for. */
  function place(me: Person, offer: Offer, created = now()) {
    // Orders are never taken out of the list, so its length gives unused numbers. The first order
    // gets the id 7001, a number ending in 0001 and the code 867919.
    const count = orders.length + 1
    // The payment's callback refers to the order that is still being built here, so it may not run
    // before this statement has finished.
    const order: MealOrder = {
      meal_order_id: 7000 + count,
      order_no: `TG${stampOf(created).slice(0, 8)}${String(count).padStart(4, '0')}`,
      me,
      offer,
      order_status: UNPAID,
      payment: payments.add(me, offer.price, () => begin(order)),
      created,
      verify_code: String(860000 + count * 7919),
      tickets: ticketsOf(offer),
    }
    offer.stock--
    // The status is looked at when the time is up, not now: an order paid meanwhile stays as it
    // is, and an unpaid one frees its piece of stock.
    at(created + PATIENCE, () => order.order_status === UNPAID && cancel(order))
    orders.unshift(order)
    return order
  }
  /** It is paid. What nobody uses in time is paid back. */
  function begin(order: MealOrder) {
    order.order_status = PAID
    order.offer.sold++
    // The term runs from the creation of the order, not from its payment.
    at(order.created + LASTS, () => {
      // Orders that are used up, cancelled or being refunded are left out, so none of them is paid
      // back a second time.
      if (order.order_status !== PAID) return
      payments.payBack(order.payment, sumOf(order.tickets.filter(isUnused)))
      // With no ticket used, the sale is undone and the stock returns. If one of three was used,
      // the shares of the other two are paid back, but the order still counts as sold.
      if (order.tickets.every(isUnused)) cancel(order)
      else order.order_status = USED
    })
  }
  // Closes the payment and undoes the counts, but pays nothing back itself. It must run once per
  // order, since each call adds to the stock; callers check the status beforehand.
  function cancel(order: MealOrder) {
    order.payment.state = 'closed'
    order.offer.stock++
    // An unpaid order was never counted as sold. The old status is needed for this, so it is
    // overwritten afterwards.
    if (order.order_status !== UNPAID) order.offer.sold--
    order.order_status = CANCELLED
  }

  /** What was bought some days ago, and used if somebody came for it. */
  function seed(me: Person, offer: Offer, isUsed = false) {
    // The list grows with each seed, so each one is dated a day further back: the first is from
    // yesterday, the next from two days ago.
    const order = place(me, offer, daysAgo(orders.length + 1))
    payments.settle([order.payment], 0)
    if (!isUsed) return
    // The tickets are marked directly, 4 hours 48 minutes after the order. This bypasses verify,
    // so no income is entered and no store is noted. USED comes last because begin sets PAID.
    for (const ticket of order.tickets) ticket.used = order.created + 0.2 * DAY
    order.order_status = USED
  }
  // The last meal belongs to the regular user's own shop. These guests therefore give that user,
  // as a merchant, two vouchers already written off and one still to be scanned.
  const guests = ['13800000002', '13800000003'].map(mobile => people.withMobile(mobile)!)
  for (const guest of guests) seed(guest, meals.at(-1)!, true)
  seed(guests[0]!, meals.at(-1)!)
  const buyer = people.regular
  // The tasting has one piece left; placing takes it and cancelling returns it, so it can still be
  // bought. Together with the lines below, the buyer starts with a cancelled, a used, two paid and
  // one unpaid order.
  cancel(place(buyer, meals[6]!, daysAgo(4)))
  seed(buyer, meals[3]!, true)
  seed(buyer, packages[0]!)
  seed(buyer, meals[1]!)
  place(buyer, meals[2]!)

  const rowOf = ({ meal_order_id, order_no, offer, order_status, tickets }: MealOrder) => {
    // The first ticket stands for the whole order. For a package it still gives the shop's id and
    // picture, while the name shown is a fixed one.
    const { name, shop_supplier_id } = tickets[0]!.meal.supplier
    const { banner_str, type, price, ...row } = shown(offer)
    return {
      meal_order_id,
      order_no,
      order_status,
      meal_id: offer.meal_id,
      type,
      meal_title: offer.title,
      text: 'restr' in row ? row.restr : '随时退 · 过期自动退',
      banner_str,
      supplier_name: isPackage(offer) ? 'Zubo套票' : name,
      save_name: picture(name[0]!, 'shop', '80x80').slice(1),
      shop_supplier_id,
      pay_price: price,
      used_num: tickets.filter(({ used }) => used).length,
    }
  }

  /** Whoever looks for a refund finds it among what was cancelled. */
  const isListed = ({ order_status }: MealOrder, wanted: number) =>
    order_status === wanted || (wanted === CANCELLED && order_status === REFUNDING)

  const own =
    (reply: (order: MealOrder, call: Call) => unknown): Answer =>
    call => {
      // Callers name the order in different fields. meal_order_id wins, then id, order_id and
      // order_no; a default steps in for a missing field only, not for an empty one.
      const { order_no, order_id = order_no, id = order_id, meal_order_id = id } = call.data
      const isAsked = (order: MealOrder) => [String(order.meal_order_id), order.order_no].includes(String(meal_order_id))
      // Somebody else's order gives the same answer as one that does not exist.
      const order = needOne(orders, order => order.me === call.me && isAsked(order), '订单不存在')
      return reply(order, call)
    }
  const voucher = own((order, { context }) => {
    const { order_no, verify_code } = order
    return done({
      ...rowOf(order),
      title: order.offer.title,
      create_time: timeOf(order.created),
      user_id: order.me.user_id,
      verify_code,
      is_verification: Number(order.order_status === USED),
      // The group-buy scanner asks this address; that of the merchants' shops looks for the marks in it.
      url: `${new URL(context.req.url).origin}/api/douyin.order/verify?code=omtp://verify_code#${verify_code}##${order_no}#`,
    })
  })

  /** The tickets for where somebody works. */
  const ticketsFor = (me: Person, { tickets }: MealOrder) =>
    tickets.filter(({ meal }) => meal.supplier.staff.some(one => one === me || shops.isStaff(one, me)))
  /** Writes a voucher off; one of a package is good for a ticket at a time. */
  const verify: Answer = ({ me, data: { verify_code } }) => {
    // The search covers the orders of all buyers, and either the code or the order number will do.
    const order = needOne(orders, order => [order.verify_code, order.order_no].includes(String(verify_code)), '核销码不存在')
    // Of a package, staff see just the tickets of merchants they work for, so a café's clerk
    // cannot use up the hotpot visit.
    const tickets = ticketsFor(me, order)
    if (!tickets.length) return refused('您不是该商家的店员')
    const next = tickets.find(isUnused)
    // This has to come before the check of the status: an order that is used up is no longer PAID,
    // and a second scan would otherwise be told that it was unpaid or refunded.
    if (!next) return refused('该券已核销，请勿重复核销')
    if (order.order_status !== PAID) return refused('该券尚未支付或已退款')
    next.used = now()
    const { title, supplier } = next.meal
    // Stays undefined for staff who are bound to no store of this merchant, such as an owner; the
    // list then names the merchant's first store.
    next.store = workplaces(me).find(store => supplier.stores.includes(store))
    // Who sells vouchers needs no shop of the mall, from which income is paid out.
    enter(supplier.staff[0]!, 'balance', 'sale', shareOf(next.price), `核销收入：${title}`)
    // Looks at the whole order, not just at this merchant's tickets, so a package stays PAID until
    // the last of its merchants has written off.
    if (!order.tickets.some(isUnused)) order.order_status = USED
    // A clerk of several merchants sees whose ticket it was.
    return done(null, `核销成功：${supplier.name}「${title}」`)
  }
  const writtenOffAt = (me: Person) =>
    orders
      .flatMap(order => ticketsFor(me, order).map(ticket => ({ ...ticket, buyer: order.me })))
      .filter(({ used }) => used)
      .sort((a, b) => b.used! - a.used!)

  const sell =
    (offers: Offer[]): Answer =>
    ({ me, data }) => {
      const offer = need(asked(offers, 'meal_id', data), '套餐不存在')
      // The buyer must send back the very price that the page was given, so nobody orders at a
      // price they have not seen.
      if (yuan(offer.price) !== data.pay_price) return refused('价格已变化，请刷新后重试')
      // Nothing is awaited between this check and place, so two requests cannot both take the last
      // piece.
      if (!offer.stock) return refused('库存不足')
      return done({ order_no: place(me, offer).order_no })
    }

  /** The orders of the home page's tabs: the newest, the most sold, the nearest, and what is still to come. */
  function sorted<T extends Offer>(offers: T[], order_type = '1') {
    if (order_type === '4') return offers.filter(({ days }) => days[0]! > 0)
    // Days are relative to today: [-20, 60] is on sale, [5, 50] is still to come and [-40, -1] is
    // over. The filter makes a new array, so sorting or reversing it leaves the shared offers in
    // their order.
    const now = offers.filter(({ days }) => days[0]! <= 0 && days[1]! >= 0)
    return order_type === '2' ? now.sort((a, b) => b.sold - a.sold) : order_type === '3' ? now.reverse() : now
  }

  answer('/api', {
    'GET douyin.index/gets': ({ data }) => done({ list: paged(sorted(meals, data.order_type).map(shown), data) }),
    'GET douyin.tickets/gets': ({ data }) => {
      // The packages all started 20 days ago, so the filter for what is to come would leave this
      // tab empty; it gets them all instead.
      const found = data.order_type === '4' ? packages : sorted(packages, data.order_type)
      return done({ list: paged(found.map(shown), data) })
    },
    'GET douyin.index/newMealGets': () =>
      done({
        list: [
          ...meals.slice(1, 7).map(meal => ({ ...shown(meal), type: 0 })),
          ...packages.slice(0, 4).map(offer => ({ ...shown(offer), type: 1 })),
        ],
      }),
    'POST douyin.set_meal/getsCategory': ({ data }) => {
      const names = categories.map(name => ({ name }))
      const list = paged(names, data)
      return done({ list, last_page: list.last_page })
    },
    'POST douyin.set_meal/gets': ({ data }) => {
      const { title = '', city_id, area_id, category_id, order_type } = data
      const district = districts.find(({ region }) => String(region.id) === area_id)?.region.name
      // Sales that are over are left out, but those to come are kept. city_id merely switches the
      // district filter on, and area_id says which district. category_id counts from one: 2 means
      // the second category, 美食.
      const found = meals.filter(
        meal =>
          meal.days[1]! >= 0 &&
          meal.title.includes(title) &&
          (!city_id || meal.supplier.district === district) &&
          (!category_id || meal.category === categories[Number(category_id) - 1]),
      )
      // Here 4 means the cheapest first, unlike in sorted, where it selects what is still to come.
      if (Number(order_type) === 4) found.sort((a, b) => a.price - b.price)
      else if (Number(order_type) === 3) found.reverse()
      return done({ list: paged(found.map(shown), data) })
    },
    'POST douyin.set_meal/get': ({ data }) => {
      const meal = need(asked(meals, 'meal_id', data), '套餐已下架')
      return done({
        row: shown(meal),
        supplier_store_array: meal.supplier.stores,
        goods_category_arr: classesOf(meal),
      })
    },
    'GET douyin.tickets/getTickets': ({ data }) => {
      const offer = need(asked(packages, 'meal_id', data), '套票已下架')
      // A discount in tenths of the full price, to one decimal: 128 instead of 256 gives 5, and
      // 29.9 instead of 56 gives 5.3.
      const discountOf = ({ price, original_price }: ReturnType<typeof shown>) =>
        Number(((10 * Number(price)) / Number(original_price)).toFixed(1))
      const list = offer.meals.map(shown).map(meal => ({ ...meal, discount: discountOf(meal) }))
      return done({ ...shown(offer), list })
    },
    'GET user.useropen/share': ({ data: { meal_id = '' }, user, context }) => {
      // Links shared by a logged-in user carry an invite code, such as ZB5 for user 5; for others
      // the code is empty.
      const query = new URLSearchParams({ meal_id, ticket_invite_code: user ? `ZB${user.user_id}` : '' })
      return done({ openlink: `${new URL(context.req.url).origin}/#/vote/pages/order/details/details?${query}` })
    },

    'POST douyin.User/createOrder': sell(meals),
    'GET douyin.tickets/createOrder': sell(packages),
    'POST douyin.User/getsOrder': ({ me, data }) =>
      done({ list: { data: orders.filter(order => order.me === me && isListed(order, Number(data.order_status))).map(rowOf) } }),
    'POST douyin.User/setOrderStatus': own((order, { data }) => {
      // The buyer can make just this one change. A paid order has to go through refundOrder,
      // because cancel returns no money.
      if (order.order_status !== UNPAID || Number(data.order_status) !== CANCELLED) return refused('订单状态已变化，请刷新后重试')
      cancel(order)
      return done()
    }),
    'POST douyin.order/createOrder': own(({ order_status, payment }) =>
      order_status === UNPAID ? done(ticketOf(payment)) : refused('订单状态已变化，请刷新后重试'),
    ),
    'POST douyin.User/getOrder': voucher,
    'GET douyin.tickets/getOrder': voucher,
    'GET douyin.order/verify': verify,
    'POST omtp.order/verify': verify,
    'GET omtp.order/statistics': ({ me }) => {
      const found = writtenOffAt(me)
      // Adds up the full shares of the tickets, not the part that shareOf leaves to the merchant
      // as income.
      const sum = yuan(sumOf(found))
      return done({ pay_fee: sum, num: found.length, all_price: sum })
    },
    'GET omtp.order/list': ({ me, data }) => {
      // The default for store reads meal, so meal has to stand before it in the pattern.
      const found = writtenOffAt(me).map(({ buyer: { mobile, avatarUrl }, meal, used, store = meal.supplier.stores[0]! }) => ({
        desc: `${mobile} 使用了「${meal.title}」`,
        create_time: timeOf(used!),
        mobile,
        avatarUrl,
        storeName: store.store_name,
        set_meal_title: meal.title,
      }))
      return done({ list: paged(found, data) })
    },
    'POST douyin.User/refundOrder': own((order, { data: { refund_number, reason } }) => {
      if (order.order_status !== PAID) return refused('该订单不能退款')
      // Once a ticket is used, the rest is left to the timer in begin, which pays back unused
      // shares at expiry.
      if (!order.tickets.every(isUnused)) return refused('套票用过后不能退款，到期自动退回未用的部分')
      if (!refund_number || !reason) return refused('请填写退款账号和原因')
      // Set at once, before the money is handled: from now on verify refuses the voucher, a second
      // request is refused, and the expiry timer passes the order over.
      order.order_status = REFUNDING
      // The money goes to the account that the buyer has named.
      after(delays.handling, () => cancel(order))
      return done()
    }),
    'GET douyin.tickets/detail': own(order => {
      const { offer, order_no, created, tickets } = order
      const row = shown(offer)
      const goodsOf = (meal: Meal) => classesOf(meal).flatMap(({ goods }) => goods)
      // shown gives its times in seconds, so they are multiplied by 1000 for dateOf. A package
      // lists its tickets with whether each was used, a single meal just its goods.
      return done({
        ...row,
        top_img: (JSON.parse(row.banner_str) as string[])[0],
        start_time: dateOf(row.start_time * 1000),
        end_time: dateOf(row.end_time * 1000),
        ...(isPackage(offer)
          ? {
              ticketslist: tickets.map(({ meal, used }) => ({
                title: meal.title,
                order_status: Number(!!used),
                list: goodsOf(meal),
              })),
            }
          : { mealslist: goodsOf(offer) }),
        content_title: offer.title,
        order_no,
        create_time: timeOf(created),
      })
    }),

    'GET test.test/index4': ({ context }) => context.html(outsidePage('支付测试', '<p>开发环境的支付测试页</p>')),
    'POST douyin.supplier/apply': ({ me, data: { store_name = '', addr = '', real_name = '', mobile = '' } }) => {
      if (!store_name || !addr || !real_name) return refused('请填写完整的店铺信息')
      // Eleven digits, optionally after 0, 86 or 17951. 13800000002 passes as 138 and eight
      // digits, while numbers starting with 154 do not.
      if (!/^(0|86|17951)?(1[36-9]\d|15[0-35-9]|14[1457])\d{8}$/.test(mobile)) return refused('请输入正确的手机号')
      // The applicant becomes the owner straight away, with a single store called 总店 and no
      // district.
      addSupplier(me, store_name, '', { 总: addr })
      return done(null, '提交成功，我们会尽快与您联系')
    },
    'GET douyin.tickets/storeList': ({ data: { store_name = '' } }) => {
      // An empty name is part of every name, so it lists all stores.
      const stores = suppliers.flatMap(({ stores }) => stores).filter(store => store.store_name.includes(store_name))
      return done({ data: stores.map(({ store_id, store_name }) => ({ store_id, store_name })) })
    },
    'POST douyin.tickets/instore': ({ me, data }) => {
      const all = suppliers.flatMap(({ stores }) => stores)
      const store = need(asked(all, 'store_id', data), '门店不存在')
      const { staff } = suppliers.find(({ stores }) => stores.includes(store))!
      // The owner is on the staff too and is refused here. One binding per merchant also means
      // that verify finds at most one store for a clerk.
      if (staff.includes(me)) return refused('您已绑定该商家')
      // Clerks are added behind the owner, who must stay first because verify enters the income
      // for staff[0]. Being on the staff gives the right to write off; the workplace just tells
      // where it happened.
      staff.push(me)
      workplaces(me).push(store)
      return done(null, '绑定成功')
    },
  })
}
