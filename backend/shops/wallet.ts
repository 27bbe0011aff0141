import dayjs from 'dayjs'
import { yuan } from '../kit.ts'
import { listed, ok, refused, time, type Answers, type Shop } from './kit.ts'
import { isNew } from '../people.ts'
import { perMember, type Member } from './members.ts'
import { shownOrder, type Order } from './orderBook.ts'

export type Account = 'money' | 'commission' | 'score'

interface Movement {
  id: number
  account: Account
  event_text: string
  memo: string
  amount: number
  /** In milliseconds. */
  time: number
}

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE

/** What led to the balances that members begin with, and how many minutes ago. */
const past: [Account, string, string, number, number][] = [
  ['money', '充值到账', '', 200, 8 * 24 * 60],
  ['money', '订单支付', '桂花乌龙茶包', -39.9, 3 * 24 * 60],
  ['money', '余额充值', '充值赠送', 20, 40],
  ['money', '订单退款', '手工牛轧糖', 25.8, 25],
  ['money', '订单支付', '', -12.5, 12],
  ['commission', '分销佣金', '周野下单', 12.6, 6 * 24 * 60],
  ['commission', '分销佣金', '许知夏下单', 8.4, 50],
  ['commission', '佣金扣除', '订单退款', -3.2, 18],
  ['score', '每日签到', '', 10, 26 * 60],
  ['score', '消费获得', '', 39, 55],
  ['score', '积分兑换', '帆布袋', -200, 30],
]

/** What members have with a shop, and every change of it. */
export function createWallets() {
  const movements = perMember(({ money }) =>
    money ? past.map(([account, event_text, memo, amount, ago], id) => ({ id, account, event_text, memo, amount, time: Date.now() - ago * MINUTE })) : [],
  )
  return {
    of: (me: Member): Movement[] => movements(me),
    move(me: Member, account: Account, amount: number, event_text: string, memo = '') {
      me[account] = Number((me[account] + amount).toFixed(2))
      const known = movements(me)
      known.push({ id: known.length, account, event_text, memo, amount, time: Date.now() })
    },
  }
}

const rules = {
  min_amount: 10,
  max_amount: 500,
  max_num: 3,
  num_unit: 'day',
  charge_rate: 0.006,
  charge_rate_format: 0.6,
  auto_arrival: false,
  methods: ['wechat', 'alipay', 'bank'],
}

const rechargeRules = {
  status: 1,
  custom_status: 1,
  gift_type: 'money',
  quick_amounts: [
    { money: '50.00', gift: '' },
    { money: '100.00', gift: '5' },
    { money: '200.00', gift: '12' },
    { money: '500.00', gift: '40' },
    { money: '1000.00', gift: '100' },
    { money: '2000.00', gift: '260' },
  ],
}

interface PayoutAccount {
  type: string
  account_name: string
  account_header: string
  account_no: string
}

interface Withdrawal extends PayoutAccount {
  id: number
  amount: number
  status: number
  time: number
}

const masked = (number: string) => number.replace(/^(.{3}).*(.{4})$/, '$1****$2')
const withdrawStates: Record<string, string> = { '-1': '已拒绝', 0: '待审核', 2: '已到账' }

/** Balances and their changes, topping up, and the way of commission to a bank. */
export function wallet({ wallets, recharges }: Shop): Answers {
  const { move } = wallets
  /** By type, the last used first. */
  const accounts = perMember(({ nickname, mobile }) => [
    { type: 'alipay', account_name: nickname, account_header: '', account_no: mobile },
  ] as PayoutAccount[])
  const withdrawals = perMember((me): Withdrawal[] => {
    if (isNew({ user_id: me.id })) return []
    const [account] = accounts(me) as [PayoutAccount]
    const bank = { type: 'bank', account_name: me.nickname, account_header: '招商银行', account_no: '6225880212345678' }
    return [
      { ...account, id: 2, amount: 50, status: 2, time: Date.now() - 12 * DAY },
      { ...bank, id: 1, amount: 30, status: -1, time: Date.now() - 20 * DAY },
    ]
  })

  const shownRecharge = (order: Order) => {
    const { status, pay_fee, order_sn, paid_time, pay_types_text } = shownOrder(order)
    const [code, status_text] = { paid: [2, '已支付'], closed: [-1, '已关闭'] }[status] ?? [0, '待支付']
    return { id: order.id, pay_fee, order_sn, paid_time, status: code, status_text, platform_text: pay_types_text[0] ?? '-' }
  }

  return {
    'user.wallet.log': ({ me, data }) => {
      const [from, to] = (JSON.parse(data.date!) as string[]).map(day => dayjs(day).valueOf())
      const inRange = wallets.of(me).filter(entry => entry.account === data.type && entry.time >= from! && entry.time <= to!)
      const sum = (sign: 1 | -1) =>
        Number(inRange.reduce((total, { amount }) => total + (amount * sign > 0 ? amount : 0), 0).toFixed(2))
      const rows = inRange
        .filter(({ amount }) => data.tab === 'all' || amount > 0 === (data.tab === 'income'))
        .sort((a, b) => b.time - a.time)
        .map(({ account, amount, time: at, ...entry }) => ({ ...entry, type: account, amount: yuan(amount), create_time: time(at) }))
      return ok({ list: listed(rows, data).data, income: sum(1), expense: sum(-1) })
    },
    'commission.transfer': ({ me, data }) => {
      const amount = Number(data.amount)
      if (!(amount > 0) || amount > me.commission) return refused('可转佣金不足')
      move(me, 'commission', -amount, '佣金转余额')
      move(me, 'money', amount, '佣金转入')
      return ok(null, '已转入余额')
    },

    'user.account.info': ({ me, data: { type } }) => {
      const found = accounts(me).find(account => !type || account.type === type)
      return found ? ok(found) : refused('暂无提现账户')
    },
    'user.account.save': ({ me, data }) => {
      const { type = '', account_name = '', account_header = '', account_no = '' } = data
      const account = { type, account_name, account_header, account_no }
      const others = accounts(me).filter(other => other.type !== type)
      accounts(me).splice(0, Infinity, account, ...others)
      return ok(account, '保存成功')
    },
    'pay.withdraw.rules': () => ok(rules),
    'pay.withdraw.apply': ({ me, data }) => {
      const amount = Number(data.money)
      if (amount < rules.min_amount) return refused(`单次最少提现${rules.min_amount}元`)
      if (amount > rules.max_amount) return refused(`单次最多提现${rules.max_amount}元`)
      if (amount > me.commission) return refused('可提现佣金不足')
      move(me, 'commission', -amount, '佣金提现')
      const { type, account_name, account_header, account_no } = data as unknown as PayoutAccount
      const account = { type, account_name, account_header, account_no }
      withdrawals(me).unshift({ ...account, id: withdrawals(me).length + 1, amount, status: 0, time: Date.now() })
      return ok(null, '提交成功')
    },
    'pay.withdraw.list': ({ me, data }) =>
      listed(
        withdrawals(me).map(({ id, type, amount, status, time: at, account_header, account_no }) => ({
          id,
          withdraw_type: type,
          amount: yuan(amount),
          charge_fee: yuan(amount * rules.charge_rate),
          status,
          status_text: withdrawStates[status],
          withdraw_sn: `W${dayjs(at).format('YYYYMMDDHHmmss')}${id}`,
          create_time: time(at),
          withdraw_info_hidden: { 开户行: account_header, 银行卡号: masked(account_no), 支付宝账户: masked(account_no) },
        })),
        data,
      ),

    'trade.rechargeRules': () => ok(rechargeRules),
    'trade.recharge': ({ me, data }) => {
      const amount = Number(data.recharge_money)
      if (!(amount > 0)) return refused('请输入正确的充值金额')
      const gift = Number(rechargeRules.quick_amounts.find(({ money }) => Number(money) === amount)?.gift ?? 0)
      const { order_sn } = recharges.add(me, {
        type: 'recharge',
        items: [],
        goods_amount: amount,
        whenPaid() {
          move(me, 'money', amount, '余额充值')
          if (gift) move(me, 'money', gift, '余额充值', '充值赠送')
        },
      })
      return ok({ order_sn })
    },
    'trade.order': ({ me, data }) => {
      const order = recharges.find(data.id)
      return order?.me === me ? ok(shownOrder(order)) : refused('订单不存在')
    },
    'trade.orderLog': ({ me, data }) => listed(recharges.of(me).map(shownRecharge), data),
  }
}
