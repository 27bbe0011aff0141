/*
 * Signs members in, registers them and lets them change their account, then sums up their profile
 * and the counts beside it. Routes that rest on a phone number go through `provenMobile` before
 * they look for an account. Passwords, names and numbers are written straight to the member
 * object, so later requests see them at once. Money, points and order counts aren't kept there but
 * worked out from the ledger and the order book.
 */
import { isMobile, yuan } from '../kit.ts'
import { held } from '../world/ledger.ts'
import type { OpenedShare } from './agents.ts'
import { isClaimed, isToCome, spentOn } from './orderBook.ts'
import { need, ok, refused, signIn, type Answers, type Shop } from './kit.ts'

/** The code of every SMS that a shop sends. */
const SHOP_SMS_CODE = '1234'

/**
 * The default makes a missing password fail like one that is too short.
 */
const isPassword = (text = '') => text.length >= 6

/** The number of a phone that got the code. */
function provenMobile({ mobile = '', code }: Record<string, string>) {
  need(isMobile(mobile), '手机号格式错误')
  need(code === SHOP_SMS_CODE, '验证码错误')
  return mobile
}

/** Accounts: signing in, registering, and what their owners change. */
export const user = ({ members, orders, coupons, shares }: Shop): Answers => ({
  'app.sendSms': ({ data }) => (isMobile(data.mobile) ? ok(null, '发送成功') : refused('手机号格式错误')),
  'user.accountLogin': ({ data, context }) => {
    const member = members.withAccount(data.account)
    // A member may have no password. Without the first check, a form that sends none would match,
    // undefined being equal to undefined.
    return member?.password && member.password === data.password ? signIn(context, member) : refused('账号或密码错误')
  },
  'user.smsLogin': ({ data, context }) => signIn(context, need(members.withAccount(provenMobile(data)), '该手机号尚未注册')),
  'user.smsRegister': ({ data, context }) => {
    const { password = '' } = data
    const mobile = provenMobile(data)
    if (members.withAccount(mobile)) return refused('该手机号已注册，请直接登录')
    if (!isPassword(password)) return refused('密码至少6位')
    // A number ending in 5678 becomes 用户5678. The member has to exist before the share that led
    // here can be tied to it.
    const member = members.join({ nickname: `用户${mobile.slice(-4)}`, mobile, password })
    shares.open(member, data.shareInfo as OpenedShare)
    return signIn(context, member)
  },
  'user.resetPassword': ({ data, user, context }) => {
    const owner = need(members.withAccount(provenMobile(data)), '该手机号尚未注册')
    // Somebody signed in can reset only their own password; signed out, the code sent to the phone
    // is enough.
    if (user && user !== owner) return refused('请使用本账号绑定的手机号')
    if (!isPassword(data.password)) return refused('密码至少6位')
    owner.password = data.password!
    return signIn(context, owner)
  },
  'user.changeMobile': ({ data, me }) => {
    const mobile = provenMobile(data)
    if (members.withAccount(mobile)) return refused('该手机号已被其他账号绑定')
    me.mobile = mobile
    return ok(null, '绑定成功')
  },
  'user.changePassword': ({ data: { oldPassword, newPassword = '', reNewPassword }, me }) => {
    // Members without a password are refused here and get one through `user.resetPassword`.
    if (!me.password || oldPassword !== me.password) return refused('旧密码错误')
    if (!isPassword(newPassword) || newPassword !== reNewPassword) return refused('新密码不符合要求')
    me.password = newPassword
    return ok(null, '修改成功')
  },
  'user.changeUsername': ({ data: { username = '' }, me }) => {
    if (me.username) return refused('用户名仅限修改一次')
    // Four to twenty characters. As the first is a letter, a username can't be taken for a mobile
    // number, which `withAccount` looks up too.
    if (!/^[a-z]\w{3,19}$/i.test(username)) return refused('用户名格式错误')
    if (members.withAccount(username)) return refused('用户名已被使用')
    me.username = username
    return ok(null, '修改成功')
  },
  'user.update': ({ me, data: { avatar, nickname, gender } }) => {
    if (!nickname) return refused('请输入昵称')
    // An empty avatar keeps the present one.
    Object.assign(me, { avatar: avatar || me.avatar, nickname, gender: Number(gender) })
    return ok(null, '保存成功')
  },
  'user.logout': () => ok(),
  'user.logoff': () => ok(null, '账号已注销'),
  'user.profile': ({ me }) => {
    // The password is read only to tell whether there is one; it doesn't go into the answer
    // itself.
    const { id, nickname, avatar, gender, username, mobile, password, parent } = me
    return ok({
      ...{ id, nickname, avatar, gender, username, mobile },
      score: held(me, 'points'),
      money: yuan(held(me, 'balance')),
      commission: yuan(held(me, 'commission')),
      total_consume: yuan(spentOn(orders.of(me))),
      parent_user: parent ? { nickname: parent.nickname, avatar: parent.avatar } : null,
      verification: { username: !!username, password: !!password, mobile: !!mobile },
    })
  },
  'user.numData': ({ me }) => {
    const mine = orders.of(me)
    // The counts overlap: `takeaway` is `noget` without the film orders. `aftersale` counts order
    // lines, so one order can add several.
    const order_num = {
      unpaid: mine.filter(({ state }) => state === 'unpaid').length,
      noget: mine.filter(isToCome).length,
      takeaway: mine.filter(order => isToCome(order) && order.type !== 'film').length,
      nocomment: mine.filter(({ state }) => state === 'nocomment').length,
      aftersale: mine.flatMap(({ items }) => items).filter(isClaimed).length,
    }
    const coupons_num = [...coupons.taken(me).values()].filter(state => state === 'can_use').length
    return ok({ user_id: me.id, coupons_num, order_num })
  },
})
