/*
 * Answers what users ask about the people they brought in and the commission those bring, and
 * hands out invitations. Friends come from the people of the world, and one counts as a merchant
 * by having a shop or by having accepted an invitation to open one, which is remembered here in a
 * set. Amounts are summed from the ledger at each request. An invitation leads from a QR code over
 * a redirect to the login page, with the inviter's id carried along.
 */
import { encodeQR } from 'qr'
import { moneyLine } from '../member/wallet.ts'
import { asked, done, need, paged, refused, timeOf, yuan, type Call } from '../../kit.ts'
import { daysAgo } from '../../world/clock.ts'
import { commissionedOrders, commissionOf, sumOf, type Entry } from '../../world/ledger.ts'
import { levelsOf } from '../../world/memberships.ts'
import { perPerson, type Person } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/** Where an invitation's code leaves its place free: (121, 273), 100 points wide. */
const posterBackground = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 428" width="720" height="1284">
<defs><linearGradient id="g" x2=".6" y2="1"><stop stop-color="#ff8a4c"/><stop offset="1" stop-color="#f2452c"/></linearGradient></defs>
<rect width="240" height="428" fill="url(#g)"/>
<circle cx="214" cy="34" r="78" fill="#fff" opacity=".12"/><circle cx="12" cy="214" r="62" fill="#fff" opacity=".1"/>
<g font-family="sans-serif" fill="#fff">
<text x="20" y="40" font-size="13" opacity=".9">流量Zubo</text>
<text x="20" y="94" font-size="31" font-weight="700">和我一起</text><text x="20" y="134" font-size="31" font-weight="700">探店赚钱</text>
<text x="20" y="166" font-size="12" opacity=".9">本地吃喝玩乐，爆款2-3折起</text>
<g font-size="11"><rect x="20" y="192" width="62" height="24" rx="12" opacity=".22"/><text x="51" y="208" text-anchor="middle">自购省钱</text>
<rect x="89" y="192" width="62" height="24" rx="12" opacity=".22"/><text x="120" y="208" text-anchor="middle">分享赚钱</text>
<rect x="158" y="192" width="62" height="24" rx="12" opacity=".22"/><text x="189" y="208" text-anchor="middle">零成本</text></g>
<rect x="14" y="260" width="212" height="126" rx="14"/><text x="120" y="410" font-size="10" text-anchor="middle" opacity=".85">随时随地，赚零花钱</text></g>
<g font-family="sans-serif" fill="#222"><text x="28" y="312" font-size="15" font-weight="600">扫一扫</text>
<text x="28" y="334" font-size="11" fill="#73727a">接受我的邀请</text></g></svg>`

/** People whom a user brought in, and the ways to bring in more. */
export function teams({ answer, app, people, shops }: World) {
  /** Who accepted an invitation to open a shop. */
  const future = new Set([people.withMobile('13800000004')!])

  // The status of true holds for influencers as they are; merchantsOf replaces it with whether the
  // friend has a shop.
  const memberOf = (me: Person) => ({
    user_id: me.user_id,
    nickName: me.nickName,
    avatarUrl: me.avatarUrl,
    create_time: timeOf(me.joined),
    status: true,
    level: levelsOf(me),
  })
  const influencersOf = (me: Person) => people.invitedBy(me).map(memberOf)
  // Someone who accepted an invitation but has no shop yet is listed with a status of false, and
  // turns true once merchantsShop finds one. In directInvitation a status of "1" picks the former
  // kind out and any other text the latter, while an empty one leaves both in.
  const merchantsOf = (me: Person) =>
    people
      .invitedBy(me)
      .filter(friend => shops.merchantsShop(friend) || future.has(friend))
      .map(friend => ({ ...memberOf(friend), status: !!shops.merchantsShop(friend) }))

  const known = [
    { master_id: '1', nick_name: '小鱼探店', tiktok_id: 'xiaoyu2026', tiktok_uid: '98120045671' },
    { master_id: '2', nick_name: '大胃王浩浩', tiktok_id: 'haohao_eats', tiktok_uid: '98120077310' },
  ]
  // Picks three fields by name, so an edit can't change the master_id. A field that wasn't sent
  // becomes empty text, also when it had a value before.
  const masterIn = ({ nick_name = '', tiktok_id = '', tiktok_uid = '' }: Call['data']) => ({ nick_name, tiktok_id, tiktok_uid })
  // Adding pushes onto the list this gives, and editing changes its entries in place, so each
  // person has to get the same list on every call.
  const mastersOf = perPerson((me: Person) => (me === people.regular ? known : []))

  answer('/api', {
    'POST user.master/list': ({ me }) => done(mastersOf(me)),
    'POST user.master/info': ({ me, data }) => done(asked(mastersOf(me), 'master_id', data)),
    'POST user.master/add': ({ me, data }) => {
      if (!data.nick_name) return refused('请填写抖音昵称')
      // The number is taken before the push: after the two known ones comes "3". It stays unique
      // because nothing here removes entries.
      mastersOf(me).push({ master_id: String(mastersOf(me).length + 1), ...masterIn(data) })
      return done(null, '添加成功')
    },
    'POST user.master/edit': ({ me, data }) => {
      Object.assign(need(asked(mastersOf(me), 'master_id', data), '达人不存在'), masterIn(data))
      return done(null, '更新成功')
    },

    'GET user.team/getStatistics': ({ me }) => {
      const orders = commissionedOrders(me).filter(({ at, state }) => state === 'settled' && at > daysAgo(30))
      // The set counts people, not orders: a friend with three settled orders in the last 30 days
      // adds 1.
      return done({ count: new Set(orders.map(({ from }) => from)).size, money: yuan(sumOf(commissionOf(me))) })
    },
    'POST user.team/directInvitation': ({ me, data: { type, status } }) =>
      done((type === '2' ? merchantsOf(me) : influencersOf(me)).filter(member => !status || member.status === (status === '1'))),
    'POST user.user/mySupplierLst': ({ me }) => done({ data: merchantsOf(me) }),
    'POST user.team/activated': ({ me }) => done(merchantsOf(me).filter(({ status }) => !status)),
    'POST user.team/detail': ({ me, data }) => {
      const lines = commissionOf(me).map(entry => ({ ...memberOf(entry.from), ...moneyLine(entry) }))
      // Sends the bare rows of the page, without whatever else paged gives.
      return done(paged(lines, data).data)
    },

    'GET supplier.apply/myTeam': ({ me, data }) => {
      // Without a user_id it adds up the commission from all friends, and without a state it
      // leaves the choice to commissionOf, as the other calls here do.
      const from = (user_id?: number, state?: Entry['state']) =>
        yuan(sumOf(commissionOf(me, state).filter(({ from }) => !user_id || from.user_id === user_id)))
      const all = merchantsOf(me).map(merchant => ({ ...merchant, fee: from(merchant.user_id) }))
      const active = all.filter(({ status }) => status)
      // The total fee can exceed the sum of the merchants' fees, since from() also takes in
      // friends who are no merchants. The number of invited counts those with a shop, whichever of
      // the two lists is asked for.
      return done({
        total: { invite_num: active.length, fee: from(), expected_fee: from(undefined, 'pending') },
        list: paged(data.type === '1' ? active : all.filter(({ status }) => !status), data),
      })
    },
    'GET supplier.apply/bindUser': ({ me, data: { invitecode } }) => {
      if (Number(invitecode) === me.user_id) return refused('不能接受自己的邀请')
      // The first referee stays: accepting another invitation later doesn't move the user to a
      // different one.
      me.referee ??= people.withId(Number(invitecode))
      future.add(me)
      return done(null, `${me.nickName}已加入该供应商`)
    },
    'POST supplier.apply/makeQrcode': ({ me }) => done(`llqv://invitecode/${me.user_id}`),

    'POST user.useropen/inviteUserByDouYinQrcode': ({ me }) =>
      done({
        url: `llqv://invitecode/${me.user_id}`,
        base_url: `/api/user.useropen/invitationQr?app_id=10001&referee_id=${me.user_id}`,
        background_img: '/images/invitation.png',
      }),
    'GET user.useropen/invitationQr': ({ data: { referee_id = '' }, context }) => {
      // The address of the request serves as base, so the code holds a full link on the host the
      // client itself reached; a phone that scans it couldn't follow a bare path.
      const invitation = new URL(`/api/user.useropen/invite?app_id=10001&referee_id=${referee_id}`, context.req.url)
      return context.body(encodeQR(invitation.href, 'svg', { border: 2 }), 200, { 'content-type': 'image/svg+xml' })
    },
    'GET user.useropen/invite': ({ data: { referee_id = '' }, context }) =>
      context.redirect(`/#/pages/login/weblogin?referee_id=${encodeURIComponent(referee_id)}`),
  })
  app.get('/images/channel-partner.png', ({ redirect }) => redirect(picture('成为渠道商', 'shop', '700x300')))
  // The name ends in png but the content is SVG, so the content type has to say so for it to be
  // shown. The place for the code spans 121 to 221 across and 273 to 373 down, inside the white
  // panel that spans 14 to 226 and 260 to 386.
  app.get('/images/invitation.png', ({ body }) => body(posterBackground, 200, { 'content-type': 'image/svg+xml' }))
}
