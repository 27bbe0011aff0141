/*
 * Plays the part of WeChat and Apple for a shop, with a small fixed set of codes instead of real
 * accounts. One map tells which member each code belongs to; signing in, binding and unbinding
 * read and change it. The authorisation page sends the browser back with a code that the map
 * knows.
 */
import type { Hono } from 'hono'
import type { OpenedShare } from './agents.ts'
import { ok, refused, signIn, type Answers, type Shop } from './kit.ts'
import type { Member } from './members.ts'

/** What a shop sends about an outside account. */
const read = ({ payload = '{}' }: Record<string, string>) => JSON.parse(decodeURIComponent(payload)) as Record<string, string>

/** Signing in with accounts at WeChat and Apple. */
export function outside({ members, shares }: Shop): Answers {
  /** Whose the account is that a code stands for; nobody's yet, if it is new here. */
  const owners = new Map<string | undefined, Member | undefined>([
    ['wechat-bound', members.withAccount('13800000002')],
    ['wechat-new', undefined],
    ['apple', members.withAccount('13800000003')],
  ])
  const enter: Answers['third.wechat.login'] = ({ data, context }) => {
    // The payload may carry a token; without one, the code takes its place.
    const { code, token = code } = read(data)
    // A code can be known and yet belong to nobody, so has decides whether it is valid and get
    // whose it is.
    if (!owners.has(token)) return refused('授权已失效，请重试')
    const known = owners.get(token)
    const member = known ?? members.join({ nickname: '晚风' })
    // Remembered, so that the next login with this code finds the same member instead of joining
    // another.
    owners.set(token, member)
    shares.open(member, data.shareInfo as OpenedShare, !known)
    return signIn(context, member)
  }

  return {
    'third.wechat.login': enter,
    'third.apple.login': enter,
    'third.wechat.bind': ({ data, me }) => {
      const { code } = read(data)
      if (!owners.has(code)) return refused('授权已失效，请重试')
      owners.set(code, me)
      return ok(null, '绑定成功')
    },
    'third.wechat.unbind': ({ me }) => {
      // The code stays in the map without an owner. Deleting it would make later logins with it
      // fail as expired; this way they join a new member.
      for (const [code, owner] of owners) if (owner === me) owners.set(code, undefined)
      return ok(null, '解绑成功')
    },
    'user.thirdOauthInfo': ({ me }) => {
      const isBound = [...owners].some(([code, owner]) => code?.startsWith('wechat') && owner === me)
      return ok(isBound ? { avatar: me.avatar, nickname: me.nickname } : null)
    },
    'third.wechat.bindUserPhoneNumber': ({ me }) => {
      me.mobile = '13900000066'
      return ok(null, '绑定成功')
    },
    'third.wechat.oauthLogin': ({ data }) => {
      const { page = '', event } = read(data)
      // A page "/a" with the event "login" becomes "/a?login_code=wechat-bound", and "/a?b=1" gets
      // "&login_code=wechat-bound". URLSearchParams encodes the whole, so the page's own "?", "&"
      // and "#" stay inside the one parameter.
      return ok({
        login_url: `/shop-backend/wechat?${new URLSearchParams({ page: `${page}${page.includes('?') ? '&' : '?'}${event}_code=wechat-bound` })}`,
      })
    },
    'third.wechat.jssdk': () => {
      const jsApiList = ['updateAppMessageShareData', 'updateTimelineShareData', 'openAddress', 'chooseWXPay']
      return ok({ appId: 'wx-development', timestamp: 0, nonceStr: '', signature: '', jsApiList, openTagList: [] })
    },
  }
}

/** Stands in for the page where WeChat asks the user: it agrees at once and leads back to this server. */
export const authorisationPage = (app: Hono) =>
  app.get('/shop-backend/wechat', context => {
    // The page must be an absolute URL, as new URL throws without a base. Its origin is replaced
    // by that of this request.
    const { pathname, search, hash } = new URL(context.req.query('page')!)
    return context.redirect(new URL(context.req.url).origin + pathname + search + hash)
  })
