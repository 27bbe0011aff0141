/*
 * Answers for paid memberships, applications for a shop and team leadership, next to fixed lists
 * of categories and prices. Its state is two sets and a map that live as long as the routes, with
 * keys that key() builds from a person and a type. An order hands payments a callback that adds
 * such a key, and the status requests look the same key up.
 */
import type { Hono } from 'hono'
import { answer, done, isMobile, paged, refused, needsLogin, yuan } from './kit.ts'
import type { Payments } from './payments.ts'
import { SMS_CODE, type People, type Person } from './people.ts'
import { picture } from './pictures.ts'

/** Yearly, by their numbers: two kinds of suppliers, who runs shops for merchants, and who sells on. */
const prices = [1980, 1980, 2980, 98000]
const UNTIL = '2027-12-30'

/**
 * Fourteen made-up rows, the newest first. Row 3 has the fourth name, 36.5 + 69 % 60 = 45.50 as
 * its money, and scene 20, since 3 % 5 is 3.
 */
const commission = Array.from({ length: 14 }, (_, at) => {
  const nickName = ['小鱼探店', '南巷咖啡', '阿May吃杭州', '云朵烘焙坊'][at % 4]!
  return {
    nickName,
    avatarUrl: picture(nickName[0]!, 'face'),
    money: (36.5 + ((at * 23) % 60)).toFixed(2),
    scene: at % 5 === 3 ? 20 : 10,
    create_time: `2026-12-${String(28 - at).padStart(2, '0')} 18:20:00`,
  }
})

/**
 * The place in the list, counted from 1, is the id: category 3 is 家居日用. A new order would change
 * what an id means; localCategories works alike.
 */
const shopCategories = ['美食', '茶饮零食', '家居日用', '个护美妆', '萌宠用品', '休闲娱乐']
const localCategories = ['火锅', '小吃快餐', '甜品饮品', '民宿客栈', '丽人美发', '亲子乐园']
const tiers: [string, number][] = [
  ['区县渠道商', 9800],
  ['市级渠道商', 39_800],
  ['省级渠道商', 98_000],
]

/**
 * The order decides which gap is reported when several fields are empty.
 */
const needed: [string, string][] = [
  ['store_name', '请填商户名称'],
  ['real_name', '请填联系人'],
  ['mobile', '请填联系人电话'],
]
const applicationOf = (data: Record<string, string>) => ({
  status: 0,
  content: '',
  store_name: data.store_name,
  real_name: data.real_name,
  mobile: data.mobile,
  category: shopCategories[Number(data.category_id) - 1] ?? '',
  product_cate: localCategories[Number(data.product_cate_id) - 1] ?? '',
  addr: data.addr,
  description: data.description,
  logo: data.logo_id ? `/uploads/${data.logo_id}` : '',
  business: data.business_id ? `/uploads/${data.business_id}` : '',
})

/** Memberships around goods and shops, with what their members tell of their business. */
export function memberships(app: Hono, people: People, payments: Payments) {
  const members = new Set<string>()
  const applications = new Map<string, ReturnType<typeof applicationOf>>()
  const leaders = new Set<string>()
  // Person 7 with type 2 gives 7/2, and without a type 7/, so an application for a shop of the
  // mall stands apart from typed ones.
  const key = (me: Person, type = '') => `${me.user_id}/${type}`
  answer(app, '/api', people, {
    'GET supplier.Apply/isPay': ({ me, data: { type } }) =>
      done(members.has(key(me, type)) ? { is_pay: 1, end_time: UNTIL } : { is_pay: 0, end_time: '' }),
    'GET supplier.Apply/detail': ({ me, data: { type } }) => {
      const application = applications.get(key(me, type))
      if (!application) return done({ detail: null })
      // A copy, because the status changes right after: the first request still answers 0, the
      // next one 1.
      const detail = { ...application }
      // It is approved by the time that it is asked for again.
      application.status = 1
      // Only an application without a type names the person's shop, and ??= keeps a name that is
      // already there.
      if (!type) me.shop ??= application.store_name
      return done({ detail })
    },
    'POST supplier.Apply/index': ({ me, data: sent }) => {
      // Who wants a shop of the mall names no type, and proves the number.
      if (!sent.type && sent.code !== SMS_CODE) return refused('验证码错误')
      // user_name stands in only when real_name is absent; an empty real_name stays empty and is
      // refused below.
      const data: typeof sent = { ...sent, real_name: sent.real_name ?? sent.user_name ?? '' }
      const missing = needed.find(([field]) => !data[field])
      if (missing) return refused(missing[1])
      // Applying again replaces the earlier application and puts its status back to 0.
      applications.set(key(me, data.type), applicationOf(data))
      return done(null, '提交成功，请等待审核')
    },
    'POST supplier.Apply/category': () =>
      done({ list: shopCategories.map((name, at) => ({ category_id: at + 1, name })), sms_open: 1 }),
    'POST supplier.Apply/sendCode': ({ data }) => (isMobile(data.mobile) ? done(null, '发送成功') : refused('手机号格式错误')),
    'GET shop.Product/getCategory': () => done(localCategories.map((name, at) => ({ product_cate_id: at + 1, name }))),
    'GET vip.vip/vipList': () => done(tiers.map(([name, pay_money]) => ({ name, pay_money: yuan(pay_money) }))),
    'GET supplier.Apply/getPaySetting': () =>
      done({ pay_type: prices.map((money, at) => ({ pay_id: 11 + at, money })) }),
    'POST supplier.Apply/createOrder': ({ me, data }) => {
      // pay_id counts from 11, as getPaySetting hands it out: 13 gives type 3 and the price 2980.
      // An id outside that range finds no price and is refused. The type, as text, goes into the
      // key that isPay checks.
      const type = Number(data.pay_id) - 10
      const price = prices[type - 1]
      if (!price) return refused('请选择要开通的会员')
      return done(payments.ticket(me, price, () => members.add(key(me, String(type))), 'SU'))
    },

    'GET team.team/getUserTeamStatus': ({ me }) => {
      const [fyra, qvjx] = ['1', '2'].map(type => Number(leaders.has(key(me, type))))
      return done({ fyra, fyra_title: fyra ? UNTIL : '', qvjx, qvjx_title: qvjx ? UNTIL : '' })
    },
    'POST supplier.leader/createOrder': ({ me, data: { type } }) =>
      done(payments.ticket(me, 999, () => leaders.add(key(me, type)), 'DSDZ')),
    'GET team.team/index': needsLogin(({ data }) => done(paged([], data))),
    'POST user.team/detail': needsLogin(({ data: { page = '1', list_rows = '10' } }) =>
      done(paged(commission, { page, rows: list_rows }).data),
    ),
  })
}
