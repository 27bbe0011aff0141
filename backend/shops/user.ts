import { ok, refused, signIn, type Answers, type Shop } from './kit.ts'

/** The code of every SMS that a shop sends. */
export const SHOP_SMS_CODE = '1234'

export const user = ({ members }: Shop): Answers => ({
  'app.sendSms': () => ok(null, '发送成功'),
  'user.accountLogin': ({ data, context }) => {
    const member = members.withAccount(data.account)
    return member?.password && member.password === data.password ? signIn(context, member) : refused('账号或密码错误')
  },
  'user.smsLogin': ({ data, context }) => {
    const member = members.withAccount(data.mobile)
    if (data.code !== SHOP_SMS_CODE) return refused('验证码错误')
    return member ? signIn(context, member) : refused('请先注册')
  },
  'user.logout': () => ok(),
  'user.profile': ({ me: { password, money, commission, ...member } }) =>
    ok({
      ...member,
      token: undefined,
      money: money.toFixed(2),
      commission: commission.toFixed(2),
      total_consume: '0.00',
      verification: { username: !!member.username, password: !!password, mobile: !!member.mobile },
    }),
  'user.numData': ({ me }) =>
    ok({ user_id: me.id, coupons_num: 0, order_num: { unpaid: 0, noget: 0, nocomment: 0, aftersale: 0 } }),
  'user.share.add': ({ me }) => ok({ user_id: me.id }),
})
