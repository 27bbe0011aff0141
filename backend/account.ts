/*
 * Answers the sign-in calls under /api from a shared People store. A phone code or a password
 * leads to a person, and people.signIn turns that person into the reply; the last two routes hand
 * a signed-in person on to the shop side and the events side.
 */
import type { Hono } from 'hono'
import { answer, done, refused } from './kit.ts'
import { SMS_CODE, type People } from './people.ts'

export const account = (app: Hono, people: People) =>
  answer(app, '/api', people, {
    'POST user.useropen/sendCode': () => done(null, '发送成功'),
    'POST user.useropen/smslogin': ({ data }) => {
      if (data.code !== SMS_CODE) return refused('验证码错误')
      // An unknown number becomes an account without a password, named after its last four digits:
      // 13800000002 gives 用户0002.
      const mobile = data.mobile!
      return done(
        people.signIn(
          people.withMobile(mobile) ?? people.add({ mobile, password: '', nickName: `用户${mobile.slice(-4)}` }),
        ),
      )
    },
    'POST user.useropen/phonelogin': ({ data }) => {
      const person = people.withMobile(data.mobile)
      // Who came by a code has no password.
      return person?.password && person.password === data.password
        ? done(people.signIn(person))
        : refused('手机号或密码错误')
    },
    'POST user.passport/supplierLogin': ({ me }) =>
      me.shop ? done([`supplier=${me.mobile}; path=/`]) : refused('您还不是商家'),
    'POST user.useropen/getMarvoUserInfo': ({ me }) =>
      done({ data: { userinfo: { token: `events-${me.mobile}`, id: me.user_id, nickname: me.nickName } } }),
  })
