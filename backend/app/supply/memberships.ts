/*
 * Sells yearly memberships and takes the applications in which people describe their business.
 * Applications with a type stay in a map here, while those without one go to the shops, since they
 * ask for a shop of the mall. Paying and applying are separate: createOrder makes a payment ticket
 * whose callback joins the member, and isPay reads how long that lasts. The returned toldFor lets
 * the supply routes see whether an application was sent.
 */
import { dateOf, done, isMobile, need, needsLogin, paged, refused, yuan } from '../../kit.ts'
import { join, untilOf } from '../../world/memberships.ts'
import { SMS_CODE, type Person } from '../../world/people.ts'
import { review, shopCategories } from '../../world/shops.ts'
import type { World } from '../../world/world.ts'

/** Yearly, by their numbers: two kinds of suppliers, who runs shops for merchants, and who sells on. */
const prices = [1980, 1980, 2980, 98000]
/** Of a year as a team leader. */
const LEADER_PRICE = 999

const localCategories = ['火锅', '小吃快餐', '甜品饮品', '民宿客栈', '丽人美发', '亲子乐园']
const tiers: [string, number][] = [
  ['区县渠道商', 9800],
  ['市级渠道商', 39_800],
  ['省级渠道商', 98_000],
]

/**
 * The order matters, because only the first empty field is reported.
 */
const needed: [string, string][] = [
  ['store_name', '请填商户名称'],
  ['real_name', '请填联系人'],
  ['mobile', '请填联系人电话'],
]
/**
 * Category ids count from 1, so id 1 picks the first name; an absent or unknown id ends as an
 * empty string.
 */
const applicationOf = (data: Record<string, string>) => ({
  status: 0,
  content: '',
  store_name: data.store_name ?? '',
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
export function memberships({ answer, payments, shops }: World) {
  const applications = new Map<string, ReturnType<typeof applicationOf>>()
  // User 7 applying with type 3 is kept under '7/3', so each person has one application per type.
  const key = (me: Person, type = '') => `${me.user_id}/${type}`
  answer('/api', {
    'GET supplier.Apply/isPay': ({ me, data: { type = '0' } }) => {
      // Type '0', also the default, stands for 'svip'; type '3' reads 'supplier3', the name that
      // createOrder joins under.
      const end = untilOf(me, type === '0' ? 'svip' : `supplier${type}`)
      return done({ is_pay: Number(!!end), end_time: end ? dateOf(end) : '' })
    },
    'GET supplier.Apply/detail': ({ me, data: { type } }) => {
      // Without a type, or with 0, the answer comes from the caller's shop, mirroring where
      // Apply/index puts it.
      const application = Number(type ?? 0) ? applications.get(key(me, type)) : shops.of(me)?.application
      return done({ detail: application ?? null })
    },
    'POST supplier.Apply/index': ({ me, data: sent }) => {
      // Who wants a shop of the mall names no type, and proves the number.
      if (!sent.type && sent.code !== SMS_CODE) return refused('验证码错误')
      // Some forms send user_name instead of real_name. It steps in only when real_name is absent,
      // not when it is empty.
      const data: typeof sent = { ...sent, real_name: sent.real_name ?? sent.user_name ?? '' }
      const missing = needed.find(([field]) => !data[field])
      if (missing) return refused(missing[1])
      const application = applicationOf(data)
      if (Number(data.type ?? 0)) {
        // A new application replaces the earlier one of the same type. The review gets the very
        // object that the map holds, so what it changes there shows in the next detail request.
        applications.set(key(me, data.type), application)
        review(application)
      } else {
        const fault = shops.apply(me, application)
        if (fault) return refused(fault)
      }
      return done(null, '提交成功，请等待审核')
    },
    'POST supplier.Apply/category': () =>
      done({ list: shopCategories.map((name, at) => ({ category_id: at + 1, name })), sms_open: 1 }),
    'POST supplier.Apply/sendCode': ({ data }) => (isMobile(data.mobile) ? done(null, '发送成功') : refused('手机号格式错误')),
    'GET shop.Product/getCategory': () => done(localCategories.map((name, at) => ({ product_cate_id: at + 1, name }))),
    'GET vip.vip/vipList': () => done(tiers.map(([name, pay_money]) => ({ name, pay_money: yuan(pay_money) }))),
    'GET supplier.Apply/getPaySetting': () => done({ pay_type: prices.map((money, at) => ({ pay_id: 11 + at, money })) }),
    'POST supplier.Apply/createOrder': ({ me, data }) => {
      // Undoes the 11 + at of getPaySetting: pay_id 13 becomes type 3, whose price is prices[2],
      // 2980. An id outside the list finds no price and is refused.
      const type = Number(data.pay_id) - 10
      const price = need(prices[type - 1], '请选择要开通的会员')
      return done(payments.ticket(me, price, () => join(me, `supplier${type}`), { mark: 'SU' }))
    },

    'GET team.team/getUserTeamStatus': ({ me }) => {
      const [fyra, qvjx] = ['1', '2'].map(type => untilOf(me, `leader${type}`))
      // A running membership shows its end date, otherwise the button shows the yearly price.
      const titleOf = (end?: number) => (end ? dateOf(end) : `¥${LEADER_PRICE}/年`)
      return done({
        fyra: Number(!!fyra),
        fyra_title: titleOf(fyra),
        qvjx: Number(!!qvjx),
        qvjx_title: titleOf(qvjx),
      })
    },
    'POST supplier.leader/createOrder': ({ me, data: { type } }) =>
      done(payments.ticket(me, LEADER_PRICE, () => join(me, `leader${type}`), { mark: 'DSDZ' })),
    'GET team.team/index': needsLogin(({ data }) => done(paged([], data))),
  })

  return {
    /** What somebody has told of the business that a membership is for. */
    toldFor: (me: Person, type: number) => applications.get(key(me, String(type))),
  }
}

export type Memberships = ReturnType<typeof memberships>
