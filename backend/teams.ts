/*
 * Answers who a user has brought in, as influencers or as merchants, and hands out the codes and
 * poster for inviting more. Both lists put people who really joined before a fixed set of sample
 * rows, and the team routes filter and count these lists. Influencers come from people, while
 * merchants are added to a list in memory when they bind themselves with an invite code. The
 * user's video accounts, the masters, are kept separately for each person.
 */
import type { Hono } from 'hono'
import { encodeQR } from 'qr'
import { answer, done, refused, yuan } from './kit.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

/** Name, when invited, grades of the membership. */
type Member = [string, string, ...number[]]

const influencers: Member[] = [
  ['许知夏', '2026-12-26 19:42:10', 2, 1, 1, 1],
  ['小鱼探店', '2026-12-21 10:05:33', 1, 2, 0, 0],
  ['阿May吃杭州', '2026-12-18 15:20:47', 1, 0, 1, 0],
  ['钱塘夜话', '2026-12-09 08:11:02'],
  ['栗子穿搭', '2026-11-30 21:37:55', 0, 1, 0, 2],
  ['一只柠檬', '2026-11-24 12:48:19'],
]
const merchants: Member[] = [
  ['南巷咖啡', '2026-12-24 11:30:26', 1, 0, 0, 0],
  ['云朵烘焙坊', '2026-12-16 17:02:08'],
  ['青禾瑜伽', '2026-12-03 09:55:41', 0, 0, 1, 0],
]

/**
 * Ids count up from first, so the lists need starting numbers that lie far enough apart: the
 * sample influencers take 3001 to 3006 and the merchants 4001 to 4003. Grades fill level_1 to
 * level_4 in order, and missing ones become 0.
 */
const rowsOf = (members: Member[], first: number) =>
  members.map(([nickName, create_time, ...grades], at) => ({
    user_id: first + at,
    nickName,
    avatarUrl: picture(nickName[0]!, 'face'),
    create_time,
    // Who has not registered yet has no grades.
    status: grades.length > 0,
    level: Object.fromEntries([1, 2, 3, 4].map((name, grade) => [`level_${name}`, grades[grade] ?? 0])),
  }))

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

interface Master {
  master_id: string
  nick_name: string
  tiktok_id: string
  tiktok_uid: string
}

/** People whom a user brought in, and the ways to bring in more. */
export function teams(app: Hono, people: People) {
  // The inviter stays the text that came as the invite code, so it has to be compared with a
  // user_id turned into a string.
  const accepted: { inviter: string; merchant: Person }[] = []
  // The single grade 0 makes the grades non-empty, so the person counts as registered, with all
  // four levels at 0. Passing user_id as the first number keeps the person's real id in the row.
  const joinedNow = ({ user_id, nickName }: Person) => rowsOf([[nickName, '2026-12-30 09:00:00', 0]], user_id)

  const influencersOf = (me: Person) => [...people.invitedBy(me.user_id).flatMap(joinedNow), ...rowsOf(influencers, 3001)]
  const merchantsOf = (me: Person) => [
    ...accepted.filter(({ inviter }) => inviter === String(me.user_id)).flatMap(({ merchant }) => joinedNow(merchant)),
    ...rowsOf(merchants, 4001),
  ]

  // Keyed by the Person object itself, so an equal copy of a person would find nothing.
  const masters = new Map<Person, Master[]>()
  // people must already know this number when teams is called, since the exclamation mark checks
  // nothing at run time.
  masters.set(people.withMobile('13800000001')!, [
    { master_id: '1', nick_name: '小鱼探店', tiktok_id: 'xiaoyu2026', tiktok_uid: '98120045671' },
    { master_id: '2', nick_name: '大胃王浩浩', tiktok_id: 'haohao_eats', tiktok_uid: '98120077310' },
  ])
  // The empty list for somebody without masters isn't stored, so adding to it in place would be
  // lost; the add route therefore stores a new list.
  const mastersOf = (me: Person) => masters.get(me) ?? []
  const masterOf = (me: Person, id?: string) => mastersOf(me).find(({ master_id }) => master_id === id)
  // Picks just the fields that a caller may set, which keeps master_id out of reach of an edit. A
  // field that is left out becomes an empty string, so an edit has to send all three.
  const masterIn = ({ nick_name = '', tiktok_id = '', tiktok_uid = '' }: Record<string, string>) => ({
    nick_name,
    tiktok_id,
    tiktok_uid,
  })

  answer(app, '/api', people, {
    'POST user.master/list': ({ me }) => done(mastersOf(me)),
    'POST user.master/info': ({ me, data }) => done(masterOf(me, data.master_id)),
    'POST user.master/add': ({ me, data }) => {
      if (!data.nick_name) return refused('请填写抖音昵称')
      const mine = mastersOf(me)
      // The number follows from the length: after two masters comes '3'. That stays unique as long
      // as masters are never removed.
      masters.set(me, [...mine, { master_id: String(mine.length + 1), ...masterIn(data) }])
      return done(null, '添加成功')
    },
    'POST user.master/edit': ({ me, data }) => {
      const master = masterOf(me, data.master_id)
      if (!master) return refused('达人不存在')
      // Changes the stored object, so the list needs no new entry.
      Object.assign(master, masterIn(data))
      return done(null, '更新成功')
    },

    'GET user.team/getStatistics': ({ me }) =>
      done({ count: influencersOf(me).filter(({ status }) => status).length, money: '1286.50' }),
    'POST user.team/directInvitation': ({ me, data: { type, status } }) =>
      done((type === '2' ? merchantsOf(me) : influencersOf(me)).filter(member => !status || member.status === (status === '1'))),
    'POST user.user/mySupplierLst': ({ me }) => done({ data: merchantsOf(me) }),
    'POST user.team/activated': ({ me }) => done(influencersOf(me).filter(({ status }) => !status)),

    'GET supplier.apply/myTeam': ({ me, data: { type } }) => {
      // The fee falls by 320 with each place in the list: 1043, 723, 403, 83. The fifth would come
      // to -237 and is held at 0. Merchants who joined come first and push the sample rows down to
      // lower fees.
      const all = merchantsOf(me).map((merchant, at) => ({ ...merchant, fee: yuan(Math.max(0, 1043 - at * 320)) }))
      // The number of invited merchants counts only the registered ones; the list shows these for
      // type '1' and the others for any other type.
      const active = all.filter(({ status }) => status)
      return done({
        total: { invite_num: active.length, fee: '1766.00', expected_fee: '403.00' },
        list: { data: type === '1' ? active : all.filter(({ status }) => !status) },
      })
    },
    'GET supplier.apply/bindUser': ({ me, data: { invitecode = '' } }) => {
      // The code is the user_id that makeQrcode puts at the end of its link, which is how
      // merchantsOf finds the inviter again.
      accepted.push({ inviter: invitecode, merchant: me })
      return done(null, `${me.nickName}已加入该供应商`)
    },
    'POST supplier.apply/makeQrcode': ({ me }) => done(`llqv://invitecode/${me.user_id}`),

    'POST user.useropen/inviteUserByDouYinQrcode': ({ me, data: { state_type } }) =>
      done(
        state_type === 'supplier'
          ? { url: `llqv://invitecode/${me.user_id}` }
          : {
              base_url: `/api/user.useropen/invitationQr?app_id=10001&referee_id=${me.user_id}`,
              background_img: '/images/invitation.png',
            },
      ),
    'GET user.useropen/invitationQr': ({ data: { referee_id = '' }, context }) => {
      // A phone that scans the code needs a full address, so the path is resolved against the
      // address of this request. The invite route behind it then redirects to the login page and
      // passes referee_id on.
      const invitation = new URL(`/api/user.useropen/invite?app_id=10001&referee_id=${referee_id}`, context.req.url)
      return context.body(encodeQR(invitation.href, 'svg', { border: 2 }), 200, { 'content-type': 'image/svg+xml' })
    },
    'GET user.useropen/invite': ({ data: { referee_id = '' }, context }) =>
      context.redirect(`/#/pages/login/weblogin?referee_id=${encodeURIComponent(referee_id)}`),
  })
  app.get('/images/channel-partner.png', ({ redirect }) => redirect(picture('成为渠道商', 'shop', '700x300')))
  // The path ends in .png but the body is SVG, so the content type has to say so for a browser to
  // draw it.
  app.get('/images/invitation.png', ({ body }) => body(posterBackground, 200, { 'content-type': 'image/svg+xml' }))
}
