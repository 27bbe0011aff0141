import { dateOf, done, isMobile, need, refused, stampOf, yuan } from '../../kit.ts'
import { daysAgo, now } from '../../world/clock.ts'
import type { Person } from '../../world/people.ts'
import { picture, qrPicture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

const suppliers = ['果然坚果', '梅家坞茶社', '知夏手作', '山间小院'].map((supplier_name, at) => ({
  supplier_id: 21 + at,
  supplier_name,
}))
const commissions = [5, 10, 15, 20].map(rate => ({ name: String(rate), value: rate }))

interface Channel {
  channel_id: number
  owner: Person
  channel_number: string
  supplier_ids: string
  phone: string
  radio: string
  content: string
  image: string
  status: number
  trade: number
}

/** Ways by which users promote suppliers' goods. */
export function promotionChannels({ answer, people }: World) {
  const channels: Channel[] = []
  let numbers = 0
  const newNumber = () => `QD${stampOf(now()).slice(0, 8)}${String(++numbers).padStart(4, '0')}${7 * numbers}A9F`
  function add(owner: Person, sent: Record<string, string>, trade = 0) {
    const { channel_number = newNumber(), supplier_ids = '', phone = '', radio = '', content = '', image = '' } = sent
    const ids = JSON.stringify(supplier_ids.split(',').filter(Boolean))
    const channel = { owner, channel_number, supplier_ids: ids, phone, radio, content, image, status: 1, trade }
    channels.unshift({ ...channel, channel_id: channels.length + 1 })
  }
  const seeds: [string, string, string, number][] = [
    ['每日坚果年货节，进群领 10 元券', '21', '10', 3680.5],
    ['明前龙井，茶农直发，进群有福利', '22,23', '15', 12_860],
  ]
  for (const [content, supplier_ids, radio, trade] of seeds) {
    add(people.regular, { content, supplier_ids, radio, image: picture(content.slice(0, 4), 'goods') }, trade)
  }

  const shown = ({ owner, trade, ...channel }: Channel) => ({
    ...channel,
    user_id: owner.user_id,
    trade_money: yuan(trade),
    type: 1,
    url: `https://www.example.com/group/${channel.channel_number}`,
    qrcode: qrPicture(`https://www.example.com/c/${channel.channel_number}`),
  })
  const own = (me: Person, id?: string) => channels.find(({ owner, channel_id }) => owner === me && channel_id === Number(id))

  answer('/api', {
    'POST user.Channel/lists': ({ me, data: { keyword = '' } }) =>
      done(
        channels
          .filter(({ owner, content, channel_number }) => owner === me && (content + channel_number).includes(keyword))
          .map(shown),
      ),
    'GET user.Channel/detail': ({ me, data }) => done(shown(need(own(me, data.channel_id), '渠道不存在'))),
    'GET user.Channel/getSupplierList': () => done(suppliers),
    'GET user.Channel/uuid': () => done({ channel_number: newNumber() }),
    'POST user.Channel/getSetting': () => done({ radio: commissions }),
    'POST user.Channel/edit': ({ me, data }) => {
      const channel = need(own(me, data.channel_id), '渠道不存在')
      channel.status = Number(data.status)
      return done()
    },
    'POST user.Channel/add': ({ me, data }) => {
      const phones = (data.phone ?? '').split(',').filter(Boolean)
      if (!phones.every(isMobile)) return refused('手机号码不正确')
      if (phones.some(phone => !people.withMobile(phone))) return refused('下级手机号尚未在平台注册')
      const channel = own(me, data.channel_id)
      if (!channel) {
        add(me, data)
        return done(null, '添加成功')
      }
      const { phone = '', radio = '', content = '', image = '', supplier_ids = '' } = data
      Object.assign(channel, { phone, radio, content, image, supplier_ids: JSON.stringify(supplier_ids.split(',')) })
      return done(null, '修改成功')
    },
    'POST user.channel/statistics': ({ me, data }) => {
      const trade = own(me, data.channel_id)?.trade ?? 0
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
