import dayjs from 'dayjs'
import { yuan } from '../kit.ts'
import { picture } from '../pictures.ts'
import { listed, ok, refused, type Answers, type Shop } from './kit.ts'
import { perMember, type Member } from './members.ts'

interface Field {
  type: string
  name: string
  value?: string
}

/** What an agent tells of themselves. */
const form: Field[] = [
  { type: 'text', name: '真实姓名' },
  { type: 'tel', name: '联系电话' },
  { type: 'image', name: '身份证正面' },
]

/** The numbers stand for the states of somebody who isn't an agent, or not yet. */
const CONDITION = 100
const INCOMPLETE = 103
const PENDING = 104

const people = ['周野', '许知夏', '阿哲', '三月的风', 'momo', '周周', '陈一鸣', '青柠', '小鹿', '老何', '木木']
const face = (name: string) => picture(name[0]!, 'face')
const time = (hoursAgo: number) => dayjs().subtract(hoursAgo, 'hour').format('YYYY-MM-DD HH:mm:ss')
const silver = { name: '银牌分销商', image: picture('银', 'shop') }

/** Who sells the shop's goods for a commission: their state, team, orders and earnings. */
export function agents({ catalogue, members }: Shop): Answers {
  const first = members.withAccount('13800000001')
  const second = members.withAccount('13800000002')
  const states = perMember(me => ({
    code: me === first ? 0 : me === second ? INCOMPLETE : CONDITION,
    applyInfo: (me === first ? ['林小满', me.mobile, picture('证件', 'scene')] : []).map((value, at) => ({ ...form[at]!, value })),
  }))

  const condition = (me: Member) =>
    me.id % 2 ? { type: 'goods', value: catalogue.goods.slice(0, 3) } : { type: 'consume', value: 500 }

  const orders = catalogue.goods.slice(0, 9).map((goods, at) => {
    const [type, text] = ([['yes', '已计入'], ['yes', '已计入'], ['back', '已扣除'], ['cancel', '已取消']] as const)[at % 4]!
    const name = people[at % 4]!
    return {
      type,
      id: at + 1,
      order: { order_sn: `${dayjs().subtract(at, 'day').format('YYYYMMDD')}0917${String(at).padStart(4, '0')}` },
      order_item: {
        status_text: type === 'cancel' ? '已取消' : '已完成',
        goods_image: goods.image,
        goods_title: goods.title,
        goods_sku_text: goods.sku_prices[0]!.goods_sku_text,
        goods_price: goods.price[0]!,
        goods_num: 1 + (at % 2),
      },
      buyer: { avatar: face(name), nickname: name },
      create_time: time(at * 24 + 3),
      rewards: [{ commission: yuan(Number(goods.price[0]) * 0.08) }],
      commission_order_status_text: text,
    }
  })

  const team = people.map((nickname, at) => ({
    id: at + 1,
    nickname,
    avatar: face(nickname),
    create_time: time(at * 50 + 5),
    agent: at % 3 === 0 ? { child_user_count_1: at, level_info: at ? undefined : silver } : null,
  }))

  const log = orders.map(({ id, rewards, buyer }, at) => ({
    id,
    ...[
      { oper_type: 'user', oper: { avatar: buyer.avatar }, remark: `${buyer.nickname}下单，佣金 ${rewards[0]!.commission} 元已入账` },
      { oper_type: 'system', oper: null, remark: `恭喜您新增团队成员${buyer.nickname}` },
      { oper_type: 'admin', oper: null, remark: '管理员调整了您的分销商等级' },
    ][at % 3],
    create_time: time(at * 9 + 1),
  }))

  return {
    'commission.agent': ({ me }) => {
      const { code } = states(me)
      if (code) return { ...refused('', code), data: code === CONDITION ? condition(me) : null }
      return ok({
        level_info: silver,
        total_income: '286.40',
        pending_reward: '18.60',
        child_user_count_all: 11,
        child_user_count_1: 7,
        child_user_count_2: 4,
        child_agent_count_all: 4,
        child_agent_count_1: 3,
        child_agent_count_2: 1,
        child_order_count_all: 9,
        child_order_count_1: 6,
        child_order_count_2: 3,
        child_order_count_0: 2,
        child_order_money_all: '1086.20',
        child_order_money_1: '798.40',
        child_order_money_2: '287.80',
        child_order_money_0: '126.90',
      })
    },
    'commission.form': ({ me }) => {
      const { code, applyInfo } = states(me)
      return ok({
        status: code ? 'needinfo' : 'normal',
        background: picture('分享好物 轻松赚佣金', 'shop', '750x560'),
        form,
        applyInfo,
        protocol: { status: 1, id: 5, title: '分销商协议' },
      })
    },
    'commission.apply': ({ me, data }) => {
      const state = states(me)
      state.applyInfo = (data.data as unknown as typeof state.applyInfo) ?? state.applyInfo
      if (state.code) state.code = PENDING
      return ok(null, '提交成功')
    },
    'commission.goods': ({ data }) =>
      listed(catalogue.goods.map(goods => ({ ...goods, commission: yuan(Number(goods.price[0]) * 0.08) })), data),
    'commission.order': ({ data: { type, ...page } }) =>
      listed(orders.filter(order => type === 'all' || order.type === type), page),
    'commission.log': ({ data }) => listed(log, data),
    'commission.team': ({ data }) => listed(team, data),
    'user.share.list': ({ data }) =>
      listed(
        team.map(({ id, nickname, avatar }, at) => {
          const goods = catalogue.goods[at % catalogue.goods.length]!
          const ext = at % 3 === 2 ? {} : { image: at % 3 ? undefined : goods.image, memo: `通过您分享的${at % 3 ? '海报' : goods.title}进入商城` }
          return { id, user: { avatar, nickname }, ext, create_time: time(at * 7 + 2) }
        }),
        data,
      ),
  }
}
