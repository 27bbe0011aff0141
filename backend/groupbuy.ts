/*
 * Runs local group buying: it lists offers, takes orders, and follows each order until its voucher
 * is written off or a refund begins. All orders live in one array, newest placed first, which
 * buyers and merchants read from different sides: own finds an order of the caller, while verify
 * and writtenOffAt go by the staff of the offer's suppliers. Meals and ticket packages share most
 * routes, with isPackage telling them apart. Asking to pay only hands payments a callback; the
 * order becomes paid when that callback runs.
 */
import dayjs from 'dayjs'
import type { Hono } from 'hono'
import { categories, createOffers, type Meal, type Package, type Store, type Supplier } from './groupbuyOffers.ts'
import { answer, done, isMobile, paged, refused, yuan, type Answer, type Call } from './kit.ts'
import { outsidePage } from './outsidePage.ts'
import type { Payments } from './payments.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

/**
 * An order starts as UNPAID and may become PAID or CANCELLED; from PAID it goes on to USED or
 * REFUNDING. No route leads out of the last three.
 */
const UNPAID = 10
const PAID = 20
const USED = 21
const CANCELLED = 2
const REFUNDING = -2

/**
 * Holds the buyer and the offer by reference, so title and price are read from the offer whenever
 * the order is shown, and ownership is checked by comparing person objects.
 */
interface MealOrder {
  meal_order_id: number
  order_no: string
  me: Person
  offer: Meal | Package
  order_status: number
  created: dayjs.Dayjs
  verify_code: string
  /** Whose link brought the buyer. */
  invitation: string
  /** When a merchant wrote its voucher off. */
  used?: dayjs.Dayjs
}

/**
 * Only a package has the key meals; a Meal that gained such a key would be taken for a package
 * everywhere here.
 */
const isPackage = (offer: Meal | Package): offer is Package => 'meals' in offer
/**
 * A package yields one supplier per meal, without removing repeats, so staff of any of them count
 * as staff for the whole package.
 */
const suppliersOf = (offer: Meal | Package) => (isPackage(offer) ? offer.meals.map(({ supplier }) => supplier) : [offer.supplier])

/** Set meals and ticket packages of local merchants, from the first look to the voucher that is written off. */
export function groupbuy(app: Hono, people: People, payments: Payments) {
  const { suppliers, meals, packages, shownMeal, shownPackage, classesOf, districtOf } = createOffers(people)
  const orders: MealOrder[] = []

  function order(me: Person, offer: Meal | Package, order_status = UNPAID, invitation = '') {
    // Taken before the order is added. Orders are never removed, so the number can't repeat: the
    // first order gets id 7001 and code 867919.
    const at = orders.length + 1
    // An unpaid order is created now. Seeded orders in other states are moved back by their number
    // in days, so the fifth looks five days old, and a used one was written off five hours after
    // its creation.
    const created = dayjs().subtract(order_status === UNPAID ? 0 : at, 'day')
    const placed: MealOrder = {
      meal_order_id: 7000 + at,
      order_no: `TG${created.format('YYYYMMDD')}${String(at).padStart(4, '0')}`,
      me,
      offer,
      order_status,
      created,
      verify_code: String(860000 + at * 7919),
      invitation,
      used: order_status === USED ? created.add(5, 'hour') : undefined,
    }
    // Put in front, so that filtered lists show the latest placed order first without sorting.
    orders.unshift(placed)
    return placed
  }
  const guests = ['13800000002', '13800000003'].map(mobile => people.withMobile(mobile)!)
  for (const guest of guests) order(guest, meals.at(-1)!, USED)
  order(guests[0]!, meals.at(-1)!, PAID)
  const buyer = people.withMobile('13800000001')!
  order(buyer, meals[6]!, CANCELLED)
  order(buyer, meals[3]!, USED)
  order(buyer, packages[0]!, PAID)
  order(buyer, meals[1]!, PAID)
  // No status is passed, so this one stays unpaid and carries the current time.
  order(buyer, meals[2]!)

  const rowOf = ({ meal_order_id, order_no, offer, order_status }: MealOrder) => {
    // The first supplier stands for the offer, in the logo even for a package. An offer without
    // any supplier would fail here, so a package needs at least one meal.
    const [supplier] = suppliersOf(offer) as [Supplier]
    return {
      meal_order_id,
      order_no,
      order_status,
      meal_id: offer.meal_id,
      type: isPackage(offer) ? 2 : 1,
      meal_title: offer.title,
      text: isPackage(offer) ? '多店通用，每店限用一次' : '随时退 · 过期自动退',
      banner_str: (isPackage(offer) ? shownPackage(offer) : shownMeal(offer)).banner_str,
      supplier_name: isPackage(offer) ? 'Zubo套票' : supplier.name,
      save_name: picture(supplier.name[0]!, 'shop', '80x80').slice(1),
      shop_supplier_id: supplier.shop_supplier_id,
      pay_price: yuan(offer.price),
    }
  }

  // Wraps a reply so that it runs only with an order of the caller. Somebody else's order gets the
  // same refusal as one that doesn't exist.
  const own =
    (reply: (order: MealOrder, call: Call) => unknown): Answer =>
    call => {
      // Clients name the order in four ways. Each default uses a name bound before it, so the
      // order of this list matters. An id wins over an order number, and either field may hold
      // either value, as both are compared as text.
      const { meal_order_id, id = meal_order_id, order_no, order_id = order_no } = call.data
      const found = orders.find(
        order => order.me === call.me && [String(order.meal_order_id), order.order_no].includes(String(id ?? order_id)),
      )
      return found ? reply(found, call) : refused('订单不存在')
    }
  // Shared by the meal and the package route. Showing the voucher changes nothing; only verify
  // does.
  const voucher = own((order, { context }) => {
    const { order_no, verify_code } = order
    return done({
      ...rowOf(order),
      title: order.offer.title,
      create_time: order.created.format('YYYY-MM-DD HH:mm:ss'),
      user_id: order.me.user_id,
      verify_code,
      is_verification: Number(order.order_status === USED),
      // The group-buy scanner asks this address; that of the merchants' shops looks for the marks in it.
      url: `${new URL(context.req.url).origin}/api/douyin.order/verify?code=omtp://verify_code#${verify_code}##${order_no}#`,
    })
  })

  /** Writes a voucher off, once, for who works at one of its stores. */
  const verify: Answer = ({ me, data: { verify_code } }) => {
    // Accepts the code or the order number, and searches everybody's orders, since the caller is
    // the merchant and not the buyer.
    const order = orders.find(order => [order.verify_code, order.order_no].includes(String(verify_code)))
    if (!order) return refused('核销码不存在')
    // Comes before the checks of the status, so someone who isn't on the staff gets this refusal
    // whatever state the order is in.
    if (!suppliersOf(order.offer).some(({ staff }) => staff.includes(me))) return refused('您不是该商家的店员')
    // Has to precede the next check, which would otherwise tell the staff that a used voucher is
    // unpaid or refunded.
    if (order.order_status === USED) return refused('该券已核销，请勿重复核销')
    if (order.order_status !== PAID) return refused('该券尚未支付或已退款')
    // Status and time must be set together: buyers' pages go by the status, merchants' lists and
    // sums by the time.
    order.order_status = USED
    order.used = dayjs()
    return done(null, '核销成功')
  }
  // Lists what the suppliers of this person have had written off, whichever colleague did it. The
  // filter makes a new array, so sorting, latest first, doesn't disturb the order of the shared
  // one.
  const writtenOffAt = (me: Person) =>
    orders
      .filter(({ used, offer }) => used && suppliersOf(offer).some(({ staff }) => staff.includes(me)))
      .sort((a, b) => b.used!.diff(a.used))

  // Makes the order route for one kind of offer; a package's id is not found among meals. The
  // price the buyer saw must equal the text that yuan gives now, so a price changed meanwhile is
  // refused instead of charged. The code, if there is one, is kept as the invitation.
  const place =
    (offers: (Meal | Package)[]): Answer =>
    ({ me, data }) => {
      const offer = offers.find(({ meal_id }) => meal_id === Number(data.meal_id))
      if (!offer) return refused('套餐不存在')
      if (yuan(offer.price) !== data.pay_price) return refused('价格已变化，请刷新后重试')
      return done({ order_no: order(me, offer, UNPAID, data.code).order_no })
    }

  // Both values are offsets from the present, which is 0, and the bounds are included: -3 and 0 is
  // still on sale, 1 and 5 isn't yet.
  const isOnSale = ({ starts, ends }: Meal | Package) => starts <= 0 && ends >= 0
  // Here the query calls the number of rows size, and the default is 5.
  const page = ({ page = '1', size = '5' }: Call['data']) => ({ page, rows: size })
  /** The orders of the home page's tabs: the newest, the most sold, the nearest, and what is still to come. */
  function sorted<T extends Meal | Package>(offers: T[], order_type = '1') {
    if (order_type === '4') return offers.filter(({ starts }) => starts > 0)
    // The filter gives a copy, which the in-place sort and reverse below need: on the shared array
    // they would reorder the offers for every later request.
    const now = offers.filter(isOnSale)
    return order_type === '2' ? now.sort((a, b) => b.sold - a.sold) : order_type === '3' ? now.reverse() : now
  }

  answer(app, '/api', people, {
    'GET douyin.index/gets': ({ data }) => done({ list: paged(sorted(meals, data.order_type).map(shownMeal), page(data)) }),
    'GET douyin.tickets/gets': ({ data }) => {
      // Unlike for meals, type 4 lists all packages, whatever their period.
      const found = data.order_type === '4' ? packages : sorted(packages, data.order_type)
      return done({ list: paged(found.map(shownPackage), page(data)) })
    },
    'GET douyin.index/newMealGets': () =>
      done({
        list: [
          ...meals.slice(1, 7).map(meal => ({ ...shownMeal(meal), type: 0 })),
          ...packages.slice(0, 4).map(offer => ({ ...shownPackage(offer), type: 1 })),
        ],
      }),
    'POST douyin.set_meal/getsCategory': ({ data }) => {
      // last_page is repeated beside the list, so it can be read at either place.
      const list = paged(categories.map(name => ({ name })), page(data))
      return done({ list, last_page: list.last_page })
    },
    'POST douyin.set_meal/gets': ({ data }) => {
      // In this search, order_type has other meanings than on the home page: 4 puts the cheapest
      // first and 3 reverses the list. A city only switches the district test on; the district
      // itself comes from area_id. Category ids count from 1, so 2 picks categories[1].
      const { title = '', city_id, area_id = '', category_id, order_type } = data
      const found = meals.filter(
        meal =>
          meal.title.includes(title) &&
          (!city_id || meal.supplier.district === districtOf(area_id)) &&
          (!category_id || meal.category === categories[Number(category_id) - 1]),
      )
      if (Number(order_type) === 4) found.sort((a, b) => a.price - b.price)
      else if (Number(order_type) === 3) found.reverse()
      return done({ list: paged(found.map(shownMeal), page(data)) })
    },
    'POST douyin.set_meal/get': ({ data }) => {
      const meal = meals.find(({ meal_id }) => meal_id === Number(data.meal_id))
      if (!meal) return refused('套餐已下架')
      const { stores, name, shop_supplier_id } = meal.supplier
      return done({
        row: shownMeal(meal),
        supplier_row: { name, shop_supplier_id },
        supplier_store_array: stores,
        goods_category_arr: classesOf(meal),
      })
    },
    'GET douyin.tickets/getTickets': ({ data }) => {
      const offer = packages.find(({ meal_id }) => meal_id === Number(data.meal_id))
      return offer ? done({ ...shownPackage(offer), list: offer.meals.map(shownMeal) }) : refused('套票已下架')
    },
    'GET user.useropen/share': ({ data: { meal_id = '' }, user, context }) => {
      // The visitor may be signed out, and then the link carries no invitation. For user 1001 the
      // code is ZB1001.
      const query = new URLSearchParams({ meal_id, ticket_invite_code: user ? `ZB${user.user_id}` : '' })
      return done({ openlink: `${new URL(context.req.url).origin}/#/vote/pages/order/details/details?${query}` })
    },

    'POST douyin.User/createOrder': place(meals),
    'GET douyin.tickets/createOrder': place(packages),
    'POST douyin.User/getsOrder': ({ me, data }) =>
      done({ list: { data: orders.filter(order => order.me === me && order.order_status === Number(data.order_status)).map(rowOf) } }),
    'POST douyin.User/setOrderStatus': own((order, { data }) => {
      // Cancelling is the only change a buyer can ask for here, and only before payment. Any other
      // target status is refused, so a request can't mark its own order as paid.
      if (order.order_status !== UNPAID || Number(data.order_status) !== CANCELLED) return refused('订单状态已变化，请刷新后重试')
      order.order_status = CANCELLED
      return done()
    }),
    'POST douyin.order/createOrder': own((order, { me }) =>
      order.order_status === UNPAID
        ? done(payments.ticket(me, order.offer.price, () => (order.order_status = PAID)))
        : refused('订单状态已变化，请刷新后重试'),
    ),
    'POST douyin.User/getOrder': voucher,
    'GET douyin.tickets/getOrder': voucher,
    'GET douyin.order/verify': verify,
    'POST omtp.order/verify': verify,
    'GET omtp.order/statistics': ({ me }) => {
      const found = writtenOffAt(me)
      // Adds up the full price of each offer, packages included; without any vouchers the sum is
      // that of 0.
      const sum = yuan(found.reduce((sum, { offer }) => sum + offer.price, 0))
      return done({ pay_fee: sum, num: found.length, all_price: sum })
    },
    'GET omtp.order/list': ({ me, data: { page = '1', list_rows: rows = '15' } }) => {
      // The inner me is the buyer of the order, not the staff member asking, so the row shows the
      // buyer's mobile and picture.
      const found = writtenOffAt(me).map(({ me: { mobile, avatarUrl }, offer, used }) => ({
        desc: `${mobile} 使用了「${offer.title}」`,
        create_time: used!.format('YYYY-MM-DD HH:mm:ss'),
        mobile,
        avatarUrl,
        storeName: suppliersOf(offer)[0]!.stores[0]!.store_name,
        set_meal_title: offer.title,
      }))
      return done({ list: paged(found, { page, rows }) })
    },
    'POST douyin.User/refundOrder': own((order, { data: { refund_number, reason } }) => {
      // Unpaid, used and cancelled orders stop here, and so does a second request, because the
      // first one has already changed the status.
      if (order.order_status !== PAID) return refused('该订单不能退款')
      if (!refund_number || !reason) return refused('请填写退款账号和原因')
      // From here on verify refuses the voucher, as it accepts only PAID.
      order.order_status = REFUNDING
      return done({ refund_sn: `TK${order.order_no}` })
    }),
    'GET douyin.tickets/detail': own(order => {
      const { offer, order_no, created } = order
      // The banner is a JSON text holding a list of pictures. It is taken out of the reply, and
      // its first picture goes in as top_img.
      const { banner_str, ...shown } = isPackage(offer) ? shownPackage(offer) : shownMeal(offer)
      const [top_img] = JSON.parse(banner_str) as string[]
      // The shown fields are spread first, so that the formatted dates below replace the
      // start_time and end_time given in Unix seconds. For a package, the one voucher's state is
      // repeated for each of its meals.
      return done({
        ...shown,
        top_img,
        start_time: dayjs.unix(shown.start_time).format('YYYY-MM-DD'),
        end_time: dayjs.unix(shown.end_time).format('YYYY-MM-DD'),
        ...(isPackage(offer)
          ? {
              ticketslist: offer.meals.map(meal => ({
                title: meal.title,
                order_status: Number(order.order_status === USED),
                list: classesOf(meal).flatMap(({ goods }) => goods),
              })),
            }
          : { mealslist: classesOf(offer).flatMap(({ goods }) => goods) }),
        content_title: offer.title,
        order_no,
        create_time: created.format('YYYY-MM-DD HH:mm:ss'),
      })
    }),

    'GET test.test/index4': ({ context }) => context.html(outsidePage('支付测试', '<p>开发环境的支付测试页</p>')),
    'POST douyin.supplier/apply': ({ me, data: { store_name = '', addr = '', real_name = '', mobile = '' } }) => {
      if (!store_name || !addr || !real_name) return refused('请填写完整的店铺信息')
      if (!isMobile(mobile)) return refused('请输入正确的手机号')
      // Both new ids come from the length before the push: with 12 suppliers, the store gets 912
      // and the supplier 102.
      const store: Store = { store_id: 900 + suppliers.length, store_name, address: addr, phone: mobile, latitude: '30.27', longitude: '120.16' }
      // The applicant becomes the first staff member. The shop has no offers yet, but its store
      // can be found in storeList at once.
      suppliers.push({ shop_supplier_id: 90 + suppliers.length, name: store_name, district: '', stores: [store], staff: [me] })
      return done(null, '提交成功，我们会尽快与您联系')
    },
    'GET douyin.tickets/storeList': ({ data: { store_name = '' } }) => {
      const stores = suppliers.flatMap(({ stores }) => stores).filter(store => store.store_name.includes(store_name))
      return done({ data: stores.map(({ store_id, store_name }) => ({ store_id, store_name })) })
    },
    'POST douyin.tickets/instore': ({ me, data }) => {
      // A store is chosen, but the person joins its supplier, and so all the supplier's stores.
      const supplier = suppliers.find(({ stores }) => stores.some(({ store_id }) => store_id === Number(data.store_id)))
      if (!supplier) return refused('门店不存在')
      if (supplier.staff.includes(me)) return refused('您已绑定该商家')
      // verify and writtenOffAt read this same array, so the right to write vouchers off starts at
      // once, and earlier write-offs of the supplier appear in the new member's list.
      supplier.staff.push(me)
      return done(null, '绑定成功')
    },
  })
}
