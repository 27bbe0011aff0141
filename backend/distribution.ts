/*
 * Serves the pages of a referral scheme: summary, team, orders, withdrawals and share poster.
 * Orders and withdrawals are computed once, when the routes are set up, while team members are
 * built for each request from the same index formulas, so repeated calls agree. The list routes
 * choose the caller's rows, narrow them by the query and only then cut a page. One account, looked
 * up at the start, owns all these rows; anyone else gets the same shapes with empty lists and zero
 * counts.
 */
import type { Hono } from 'hono'
import { answer, done, paged, yuan } from './kit.ts'
import type { People } from './people.ts'
import { picture, qrPicture } from './pictures.ts'

const words = {
  index: {
    words: {
      referee: { value: '推荐人' },
      money: { value: '可提现佣金' },
      freeze_money: { value: '待结算佣金' },
      total_money: { value: '累计佣金' },
      cash: { value: '去提现' },
      not_agent: { value: '您还不是分销商，请先提交申请' },
      apply_now: { value: '立即加入' },
    },
  },
  cash_list: { title: { value: '提现明细' } },
  order: { title: { value: '分销订单' } },
  team: {
    title: { value: '我的团队' },
    words: { first: { value: '一级团队' }, second: { value: '二级团队' }, third: { value: '三级团队' } },
  },
  qrcode: { title: { value: '推广二维码' } },
}
const names = ['陈一诺', '吴清欢', '小鱼探店', '沈南星', '阿May吃杭州', '顾盼', '宋知行', '云朵妈妈']
const userOf = (at: number) => {
  const nickName = names[at % names.length]!
  return { nickName, avatarUrl: picture(nickName.slice(-1), 'face'), expend_money: yuan(128 + ((at * 73) % 900)) }
}
/**
 * Counts days backwards from the 29th and starts again after 28 steps, so the day stays between 02
 * and 29. The minute stays between 10 and 59 and needs no padding: 3 gives the 26th at 14:13.
 */
const dayOf = (at: number) => `2026-12-${String(29 - (at % 28)).padStart(2, '0')} 14:${String(10 + (at % 50))}`
/**
 * Turns the query's list_rows into the rows that paged takes, with 15 as the default.
 */
const rowsOf = ({ page = '1', list_rows = '15' }: Record<string, string>) => ({ page, rows: list_rows })

const states = { 10: '审核中', 20: '审核通过', 30: '驳回' }

/** Those who earn by the orders of the people whom they brought in. */
export function distribution(app: Hono, people: People) {
  // Routes compare the caller with this very object, not by id, so people must hand out one object
  // per person.
  const xiaoman = people.withMobile('13800000001')!
  // The order of the keys matters: the team route takes the count by position, so level 1 must
  // come first.
  const counts = { first_num: 23, second_num: 9, third_num: 2 }
  const orders = Array.from({ length: 32 }, (_, at) => ({
    order_master: { order_no: `${20261201700001 + at}` },
    is_settled: at % 3 ? 1 : 0,
    user: userOf(at),
    first_user_id: at % 4 === 3 ? 1003 : xiaoman.user_id,
    second_user_id: at % 4 === 3 ? xiaoman.user_id : 1002,
    third_user_id: 0,
    first_money: yuan(6.8 + at),
    second_money: yuan(2.4 + at / 2),
    third_money: '0.00',
    order_price: yuan(68 + at * 10),
    create_time: dayOf(at),
  }))
  const cashOuts = Array.from({ length: 12 }, (_, at) => ({
    create_time: dayOf(at * 2),
    status: at === 0 ? 10 : at % 5 === 4 ? 30 : 20,
    money: yuan(50 * (at + 1)),
  }))

  answer(app, '/api', people, {
    'GET plus.agent.agent/index': ({ me }) =>
      done({
        is_agent: me === xiaoman,
        banner: picture('分销', 'scene', '750x300'),
        words,
        referee: '',
        user: { nickName: me.nickName },
        agent: { money: '386.20', freeze_money: '52.80', total_money: '1268.00' },
      }),
    'GET plus.agent.team/lists': ({ me, data }) => {
      const own = me === xiaoman ? counts : { first_num: 0, second_num: 0, third_num: 0 }
      // Level 2 reads index 1, which is 9 for the owner. A missing or unknown level finds nothing
      // and counts as 0, giving an empty list.
      const count = Object.values(own)[Number(data.level) - 1] ?? 0
      const members = Array.from({ length: count }, (_, at) => ({
        user: userOf(at + Number(data.level)),
        create_time: dayOf(at),
        agent: at % 3 ? null : { first_num: 3 + at, second_num: 1, third_num: 0 },
      }))
      return done({ agent: own, setting: { level: 3 }, words, list: paged(members, rowsOf(data)) })
    },
    'GET plus.agent.order/lists': ({ me, data }) => {
      // The query holds text, so '-1' stands for both kinds and '0' or '1' is turned into a number
      // before comparing.
      const own = orders.filter(order => me === xiaoman && (data.settled === '-1' || order.is_settled === Number(data.settled)))
      return done({ list: paged(own, rowsOf(data)) })
    },
    'GET plus.agent.cash/lists': ({ me, data }) => {
      // Filtering has to come before the mapping, which takes the numeric status out of the row
      // and puts its label in.
      const own = cashOuts
        .filter(({ status }) => me === xiaoman && (data.status === '-1' || status === Number(data.status)))
        .map(({ status, ...row }) => ({ ...row, apply_status: { text: states[status as keyof typeof states] } }))
      return done({ list: paged(own, rowsOf(data)) })
    },
    'GET user.team/getShareData': ({ me }) =>
      done({
        background: picture('下载流量Zubo', 'scene', '750x1200'),
        url: qrPicture(`https://www.example.com/#/pages/promotion/promotion?code=ZB${me.user_id}`),
      }),
  })
}
