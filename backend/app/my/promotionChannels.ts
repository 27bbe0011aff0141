/*
 * Lets users set up channels to promote suppliers' goods, shows their figures and serves the
 * public page behind each link. All routes work on one list, newest first, which starts with two
 * seeded channels. read reduces a sent form to the fields a channel may take from it, add
 * completes them, and shown turns a channel into its answer. The public page reads the same list,
 * so a disabled channel stops opening at once.
 */
import { html } from 'hono/html'
import { asked, dateOf, done, having, isMobile, refused, stampOf, yuan, type Call } from '../../kit.ts'
import { daysAgo, now } from '../../world/clock.ts'
import type { Person } from '../../world/people.ts'
import { outsidePage } from '../../outside/outsidePage.ts'
import { picture, qrPicture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/**
 * Ids run from 21 to 24; the seeded channels refer to 21, 22 and 23.
 */
const suppliers = ['果然坚果', '梅家坞茶社', '知夏手作', '山间小院'].map((supplier_name, at) => ({
  supplier_id: 21 + at,
  supplier_name,
}))
const commissions = [5, 10, 15, 20].map(rate => ({ name: String(rate), value: rate }))

/** What a form tells of a channel. */
function read({ supplier_ids = '', phone = '', radio = '', content = '', image = '' }: Call['data']) {
  // Supplier ids are kept as JSON text: '22,23' becomes '["22","23"]' and an empty string '[]'.
  // Fields that aren't sent become empty strings, so an edit clears them.
  return { phone, radio, content, image, supplier_ids: JSON.stringify(supplier_ids.split(',').filter(Boolean)) }
}

/** The status is 1 while it is disabled. */
type Channel = ReturnType<typeof read> &
  Record<'channel_id' | 'status' | 'trade', number> & { owner: Person; channel_number: string }

/** Ways by which users promote suppliers' goods. */
export function promotionChannels({ answer, app, people }: World) {
  // Channels are disabled but not removed, so the list's length plus 1 is a free id.
  const channels: Channel[] = []
  // Shared by the uuid route and add. A number handed to a form that is never sent is simply
  // skipped.
  let numbers = 0
  /** Lists show the first 13 characters, which tell it from others. */
  const newNumber = () => `QD${stampOf(now()).slice(0, 8)}${String(++numbers).padStart(3, '0')}${7 * numbers}A9F`
  function add(owner: Person, sent: Call['data'], trade = 0) {
    // The default runs only when no number was sent, so the counter doesn't move for a form that
    // brings its own.
    const { channel_number = newNumber() } = sent
    channels.unshift({ ...read(sent), channel_id: channels.length + 1, channel_number, owner, status: 0, trade })
  }
  const seeds: [string, string, string, number][] = [
    ['每日坚果年货节，进群领 10 元券', '21', '10', 3680.5],
    ['明前龙井，茶农直发，进群有福利', '22,23', '', 12_860],
  ]
  // add puts each in front, so the last seed heads the list.
  for (const [content, supplier_ids, radio, trade] of seeds) {
    add(people.regular, { content, supplier_ids, radio, image: picture(content.slice(0, 4), 'goods') }, trade)
  }

  // owner and trade are taken out of the spread, so the answer holds the owner's id and a
  // formatted amount instead of the whole Person.
  const shown = ({ owner, trade, ...channel }: Channel, { context }: Call) => {
    // Built on the origin of the current request, so the link points to the host the user came by.
    const url = `${new URL(context.req.url).origin}/h5/channel?channel_id=${channel.channel_id}`
    return { ...channel, user_id: owner.user_id, trade_money: yuan(trade), type: 1, url, qrcode: qrPicture(url) }
  }
  /** Where a channel's link and code lead whoever it is shared with, unless it is disabled. */
  app.get('/h5/channel', context => {
    // Disabled channels are filtered out first and so get the same text as unknown ones. The
    // content is written by users, so it goes through hono's html, which escapes it; the plain
    // template around it doesn't escape. An empty image leaves out the picture.
    const open = channels.filter(({ status }) => !status)
    const { content, image } = asked(open, 'channel_id', context.req.query()) ?? { content: '渠道不存在或已禁用', image: '' }
    return context.html(
      outsidePage(
        '推广渠道',
        `<p>开发环境群聊</p>${html`<p>${content}</p>`}${image && html`<img src="${image}" width="240" />`}`,
      ),
    )
  })
  const channelsOf = (me: Person) => channels.filter(({ owner }) => owner === me)
  // Undefined when the id matches none of the caller's channels. The add route takes that as the
  // sign to create, and statistics then counts with 0.
  const own = ({ me, data }: Call) => asked(channelsOf(me), 'channel_id', data)
  const withChannel = having(own, '渠道不存在')

  answer('/api', {
    'POST user.Channel/lists': call => {
      const { keyword = '' } = call.data
      const found = channelsOf(call.me).filter(({ content, channel_number }) => (content + channel_number).includes(keyword))
      return done(found.map(channel => shown(channel, call)))
    },
    'GET user.Channel/detail': withChannel((channel, call) => done(shown(channel, call))),
    'GET user.Channel/getSupplierList': () => done(suppliers),
    'GET user.channel/getSupplierList': () => done(suppliers),
    'GET user.Channel/uuid': () => done({ channel_number: newNumber() }),
    'POST user.Channel/getSetting': () => done({ radio: commissions }),
    'POST user.Channel/edit': withChannel((channel, { data }) => void (channel.status = Number(data.status))),
    'POST user.Channel/add': call => {
      // All numbers are checked before anything is stored, so a bad one leaves no half-made set.
      // An empty field gives no numbers, which passes.
      const { me, data } = call
      const phones = (data.phone ?? '').split(',').filter(Boolean)
      if (!phones.every(isMobile)) return refused('手机号码不正确')
      if (phones.some(phone => !people.withMobile(phone))) return refused('下级手机号尚未在平台注册')
      const channel = own(call)
      // Only the form's fields are replaced; id, number, status, owner and trade stay.
      if (channel) Object.assign(channel, read(data))
      else {
        // One for each who shares in the commission, or for nobody. The number that the form shows is the first one's.
        const [first = '', ...others] = phones
        // Since add puts each in front, going backwards keeps the typed order: for A, B and C it
        // adds C, then B, then A, and the list shows A, B, C. The others get fresh numbers, as the
        // one in data belongs to the first.
        for (const phone of others.toReversed()) add(me, { ...data, phone, channel_number: newNumber() })
        add(me, { ...data, phone: first })
      }
      return done(null, channel ? '修改成功' : '添加成功')
    },
    'POST user.channel/statistics': call => {
      // The seven shares sum to 1 and spread the trade over the last seven days, today last. With
      // 3680.5 the first day gets 294 and the last 847; each point is rounded, so the points
      // needn't sum to the exact trade.
      const trade = own(call)?.trade ?? 0
      const shares = [0.08, 0.11, 0.1, 0.14, 0.18, 0.16, 0.23]
      const line = (rate: number) => shares.map(share => Math.round(trade * share * rate))
      return done({
        header: {
          num: Math.round(trade / 68),
          tatal_money: yuan(trade),
          actual_money: yuan(trade * 0.92),
          expect_money: yuan(trade * 1.1),
        },
        statis: {
          xaxis: shares.map((_, at) => dateOf(daysAgo(6 - at)).slice(5)),
          yaxis_tatal_money: line(1),
          yaxis_actual_money: line(0.92),
          yaxis_expect_money: line(1.1),
        },
      })
    },
  })
}
