/*
 * Answers for the life of an account: signing up and in, passwords, binding a number, the profile,
 * closing the account and the agreement pages. The ways of signing in find or create a Person and
 * end in people.signIn. Sign-ins by an outside account go through the map called outside, which
 * links a code to a person and must be updated when accounts are joined or closed. Shared checks
 * return a message, or nothing when the input passes.
 */
import { done, isMobile, refused, type Answer } from '../../kit.ts'
import { expected, held, withdrawable } from '../../world/ledger.ts'
import { SMS_CODE, type Person } from '../../world/people.ts'
import { NO_SHOP } from '../../world/shops.ts'
import type { World } from '../../world/world.ts'

/**
 * Visitors share this one account, which is created when the first of them signs in.
 */
const VISITOR = '19900000000'

const agreements: Record<string, string[]> = {
  用户协议: [
    '欢迎使用流量Zubo。注册即表示你同意遵守本协议以及平台公布的各项规则。',
    '你应当对账号下的行为负责，妥善保管手机号与密码，不得出借或转让账号。',
    '达人接单后应按商家要求如实创作，不得虚构到店经历；商家应按约定结算报酬。',
  ],
  隐私政策: [
    '我们只收集提供服务所必需的信息：手机号用于登录，位置用于推荐附近的任务。',
    '未经你的同意，我们不会向第三方提供你的个人信息，法律另有规定的除外。',
    '你可以随时在设置中退出登录，或联系客服更正、删除你的个人信息。',
  ],
  会员服务协议: [
    '会员自付款成功起生效，有效期一年，到期后权益自动终止。',
    '60天内升级到更高等级，只需补齐差价，并重新计算一年有效期。',
    '会员权益仅限本人使用，不得转让；虚拟权益开通后不支持退款，法律另有规定的除外。',
  ],
}
/**
 * The title must be a key of agreements, as a missing one throws. Paragraphs are numbered from 1.
 */
const document = (title: string) =>
  `<h2>${title}</h2>${agreements[title]!.map((text, at) => `<p>${at + 1}. ${text}</p>`).join('')}`

export function account({ answer, app, people, shops, goods }: World) {
  // Callers may pass a whole form, since just these three fields are read from it. The referee's
  // id comes as text and is looked up as a number.
  const join = (mobile: string, { password = '', nickName = `用户${mobile.slice(-4)}`, referee_id = '' } = {}) =>
    people.add({ mobile, password, nickName, referee: people.withId(Number(referee_id)) })

  /** Who signs in by another account, under the code that it gives: nobody until they first come. */
  const outside = new Map<string, Person | undefined>([
    ['wechat-bound', people.withMobile('13800000002')],
    ['wechat-new', undefined],
    ['douyin', people.withMobile('13800000003')],
  ])
  function signInBy(code = '') {
    // Asks has and not get: a listed code whose person is still undefined is valid and creates one
    // below, while an unlisted code is refused.
    if (!outside.has(code)) return refused('授权已失效，请重试')
    const person = outside.get(code) ?? people.add({ mobile: '', password: '', nickName: '晚风' })
    // Remembers a newly made person, so that the same code leads to the same account next time.
    outside.set(code, person)
    return done(people.signIn(person))
  }
  // Moves the codes of one person to another. Without a second person they become unclaimed, and
  // the next sign-in by such a code makes a new account.
  const handOver = (from: Person, to?: Person) => {
    for (const [code, person] of outside) if (person === from) outside.set(code, to)
  }

  /** What is wrong with a new password and the code that shall prove the number. */
  const faultIn = ({ mobile, password = '', repassword = password, code }: Record<string, string>) => {
    if (!isMobile(mobile)) return '手机号格式错误'
    if (code !== SMS_CODE) return '验证码错误'
    if (password.length < 6 || password !== repassword) return '密码不符合要求'
  }

  function setPayPassword(me: Person, code = '', password = '') {
    if (code !== SMS_CODE) return refused('验证码错误')
    // Exactly six digits: 258036 passes, 25803 does not. It is kept as text, so a leading zero
    // survives.
    if (!/^\d{6}$/.test(password)) return refused('请输入6位数字密码')
    me.payPassword = password
    return done(null, '设置成功')
  }
  const leave: Answer = ({ me }) => {
    // The refusals come before anything is changed: money to withdraw or held, then income still
    // expected, then goods in the shop. An account that is turned down stays whole.
    if (withdrawable(me) > 0 || held(me, 'income') > 0) return refused('您还有未提现的余额，暂时不能注销')
    if (expected(me, 'income') > 0) return refused('您的店铺还有未完成的订单，暂时不能注销')
    if (goods.inShop(shops.of(me)?.shop_supplier_id).length) return refused('您的店铺还有商品在售，暂时不能注销')
    people.leave(me)
    // Frees the outside codes as well; otherwise signInBy would go on returning the closed
    // account.
    handOver(me)
  }

  app.get('/privacy.html', ({ html }) => html(document('隐私政策')))
  app.on('GET', ['/agreement/xiaozubo', '/agreement/dazubo'], ({ html }) => html(document('会员服务协议')))

  answer('/api', {
    'POST user.useropen/sendCode': ({ data }) =>
      isMobile(data.mobile) ? done(null, data.type === 'apply' ? 'success' : '发送成功') : refused('手机号格式错误'),
    'POST user.useropen/smslogin': ({ data: { mobile, code, referee_id } }) => {
      if (!isMobile(mobile) || code !== SMS_CODE) return refused('验证码错误')
      // The referee counts only when the number is new, as join does not run for a known one.
      return done(people.signIn(people.withMobile(mobile) ?? join(mobile!, { referee_id })))
    },
    'POST user.useropen/phonelogin': ({ data }) => {
      const person = people.withMobile(data.mobile)
      // Who came by a code has no password.
      return person?.password && person.password === data.password ? done(people.signIn(person)) : refused('手机号或密码错误')
    },
    'POST user.useropen/register': ({ data }) => {
      // The form is checked before the number is looked up, so a wrong code is reported ahead of a
      // number that is taken.
      const fault = faultIn(data) ?? (people.withMobile(data.mobile) && '该手机号已注册，请直接登录')
      if (fault) return refused(fault)
      join(data.mobile!, data)
      return done(null, '注册成功')
    },
    'POST user.useropen/resetpassword': ({ data }) => {
      const person = people.withMobile(data.mobile)
      const fault = faultIn(data) ?? (!person && '该手机号尚未注册')
      if (fault) return refused(fault)
      // The assertion holds because a missing person has already produced a fault above.
      person!.password = data.password!
      return done(null, '重置成功')
    },

    'POST user.userPayPassword/save': ({ me, data: { code, password } }) => setPayPassword(me, code, password),
    'POST user.userweb/sendCode': ({ data }) =>
      people.withMobile(data.mobile) ? refused('该手机号已被绑定') : done(null, '发送成功'),
    'POST user.userweb/bindMobile': ({ me, data: { mobile = '', code } }) => {
      if (code !== SMS_CODE) return refused('验证码错误')
      if (people.withMobile(mobile)) return refused('该手机号已被绑定')
      me.mobile = mobile
      return done(null, '绑定成功')
    },

    'POST user.useropen/login': ({ data }) => signInBy(data.code),
    'POST user.UserDouyin/dyLogin': ({ data }) => signInBy(data.code),
    'POST user.user/login': ({ data }) => signInBy(data.code),
    'POST user.user/getSession': () => done(),
    'GET user.useropen/visitorLogin': () =>
      done(people.signIn(people.withMobile(VISITOR) ?? join(VISITOR, { nickName: '游客' }))),
    'POST user.useropen/noPasswordLogin': ({ data: { mobile = '', authResult = '{}', referee_id } }) => {
      // The token must name the number that is asked for: for 13800000002 it is
      // own-number-13800000002.
      if (JSON.parse(authResult).access_token !== `own-number-${mobile}`) return refused('本机号码校验失败')
      return done(people.signIn(people.withMobile(mobile) ?? join(mobile, { referee_id })))
    },

    'POST user.useropen/mobileStatus': ({ data }) => done(people.withMobile(data.mobile) ? 0 : 3),
    'POST user.useropen/blindMobile': ({ me, data: { mobile, code } }) => {
      if (!isMobile(mobile) || code !== SMS_CODE) return refused('验证码错误')
      // A number that somebody has already joins the other account to theirs.
      const owner = people.withMobile(mobile) ?? Object.assign(me, { mobile })
      // When the number belonged to somebody else, the outside codes move to that owner, who is
      // then signed in in place of the caller. When the caller has just received the number, both
      // are the same person and nothing moves.
      handOver(me, owner)
      return done(people.signIn(owner))
    },
    'GET user.index/setting': ({ me }) => {
      // Fields are picked by name, so the passwords on a Person stay out of the reply.
      const { user_id, avatarUrl, nickName, gender = '', mobile, province, city, address } = me
      return done({ userInfo: { user_id, avatarUrl, nickName, gender, mobile, province, city, address } })
    },
    'POST user.user/updateInfo': ({ me, data }) => {
      for (const name of ['nickName', 'avatarUrl', 'gender', 'province', 'city', 'address'] as const) {
        // A field that was not sent keeps its value; one sent empty is overwritten, since ??
        // passes over only null and undefined.
        me[name] = data[name] ?? me[name]!
      }
    },
    'POST user.user/avatarUrl': ({ me, data }) => void (me.avatarUrl = data.image!),
    'POST user.user/LogOutUser': leave,
    'POST user.user/logoff': leave,

    'POST user.useropen/checkCode': ({ me, data: { mobile = '', code } }) => {
      if (!isMobile(mobile) || code !== SMS_CODE) return refused('验证码错误')
      // Who proves another number takes the account there.
      if (mobile !== me.mobile && people.withMobile(mobile)) return refused('该手机号已被绑定')
      me.mobile = mobile
      return done(null, '验证成功')
    },
    'POST user.useropen/resetPayPassword': ({ me, data: { code, password } }) => setPayPassword(me, code, password),

    'GET user.userapple/policy': () => done({ service: '/api/agreement/service', privacy: '/api/agreement/privacy' }),
    'GET agreement/service': ({ context }) => context.html(document('用户协议')),
    'GET agreement/privacy': ({ context }) => context.html(document('隐私政策')),

    'POST user.passport/supplierLogin': ({ me }) => {
      if (shops.merchantsShop(me)) return done([`supplier=${me.token}; path=/`])
      // An application with status 0 is told that it is under review. Other callers, those without
      // a shop among them, get NO_SHOP.
      return refused(shops.of(me)?.application.status === 0 ? '店铺正在审核，通过后就能进入' : NO_SHOP)
    },
    'POST user.useropen/getMarvoUserInfo': ({ me }) =>
      done({ data: { userinfo: { token: `events-${me.mobile}`, id: me.user_id, nickname: me.nickName } } }),
  })
}
