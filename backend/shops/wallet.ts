/*
 * Shows the ledger's accounts to members and moves money between them: commission to the balance
 * or out to a payout account, and top-ups into the balance. Each movement is an entry made with
 * `enter`, and what is available is asked from `held` just before. Payout accounts and withdrawals
 * are kept per member for as long as the shop object lives. A top-up is only an order at first;
 * its `whenPaid` does the crediting.
 */
import { need, needOne, paged, stampOf, yuan } from '../kit.ts'
import { delays, now } from '../world/clock.ts'
import { enter, entriesOf, held, sumOf, type Account } from '../world/ledger.ts'
import { listed, ok, refused, time, type Answers, type Shop } from './kit.ts'
import { perPerson } from '../world/people.ts'
import { shownOrder, type Order } from './orderBook.ts'

/** The accounts of the ledger by what the shops call them. */
const accounts: Record<string, Account> = { money: 'balance', score: 'points', commission: 'commission' }

/**
 * Sent to the page as they are; `pay.withdraw.apply` checks amounts against the same minimum and
 * maximum, both of which are still allowed.
 */
const rules = {
  min_amount: 10,
  max_amount: 500,
  max_num: 3,
  num_unit: 'day',
  /** In percent. */
  charge_rate_format: 0.6,
  auto_arrival: false,
  methods: ['wechat', 'alipay', 'bank'],
}

const rechargeRules = {
  status: 1,
  custom_status: 1,
  gift_type: 'money',
  quick_amounts: Object.entries({ 50: '', 100: '5', 200: '12', 500: '40', 1000: '100', 2000: '260' }).map(([money, gift]) => ({
    money: `${money}.00`,
    gift,
  })),
}

/** An account to be paid to, as a form sends it. */
const read = ({ type = '', account_name = '', account_header = '', account_no = '' }: Record<string, string>) => ({
  type,
  account_name,
  account_header,
  account_no,
})
type PayoutAccount = ReturnType<typeof read>

interface Withdrawal extends PayoutAccount {
  id: number
  amount: number
  at: number
}

/**
 * Keeps the first three and last four characters: 1234567890 becomes 123****7890. The four stars
 * don't tell how long the number is.
 */
const masked = (number: string) => number.replace(/^(.{3}).*(.{4})$/, '$1****$2')
/**
 * Which of these two a withdrawal shows isn't stored: it follows from the time passed since it was
 * asked for.
 */
const asked = { status: 0, status_text: '待审核' }
const paidOut = { status: 2, status_text: '已到账' }

/** Balances and their changes, topping up, and the way of commission to a bank. */
export function wallet({ recharges }: Shop): Answers {
  /** By type, the last used first. */
  const payouts = perPerson((): PayoutAccount[] => [])
  /** The newest first. */
  const withdrawals = perPerson((): Withdrawal[] => [])

  const shownRecharge = (order: Order) => {
    const { status, pay_fee, order_sn, paid_time, pay_types_text } = shownOrder(order)
    // Any status other than these two counts as waiting for payment.
    const [code, status_text] = { completed: [2, '已支付'], closed: [-1, '已关闭'] }[status] ?? [0, '待支付']
    return { id: order.id, pay_fee, order_sn, paid_time, status: code, status_text, platform_text: pay_types_text[0] ?? '-' }
  }

  return {
    'user.wallet.log': ({ me, data }) => {
      // Both ends are included. They are compared as text with what `time` gives, so they have to
      // come in its format.
      const [from, to] = JSON.parse(data.date!) as [string, string]
      const inRange = entriesOf(me, accounts[data.type!]!).filter(({ at }) => time(at) >= from && time(at) <= to)
      const income = inRange.filter(({ amount }) => amount > 0)
      const expense = inRange.filter(({ amount }) => amount < 0)
      // A tab other than these two lists everything in the range. The totals below cover the whole
      // range, whatever the tab or page.
      const list = paged({ income, expense }[data.tab!] ?? inRange, data, entry => ({
        id: me.entries.indexOf(entry),
        event_text: entry.text,
        memo: entry.memo ?? '',
        amount: yuan(entry.amount),
        create_time: time(entry.at),
      }))
      return ok({ list, income: sumOf(income), expense: sumOf(expense) })
    },
    'commission.transfer': ({ me, data }) => {
      const amount = Number(data.amount)
      // Written as a negation so that NaN, from an amount that isn't a number, is refused too.
      if (!(amount > 0 && amount <= held(me, 'commission'))) return refused('可转佣金不足')
      // The two entries belong together: the same amount leaves one account and enters the other.
      enter(me, 'commission', 'withdrawal', -amount, '佣金转余额')
      enter(me, 'balance', 'commission', amount, '佣金转入')
      return ok(null, '已转入余额')
    },

    'user.account.info': ({ me, data: { type } }) =>
      ok(needOne(payouts(me), account => !type || account.type === type, '暂无提现账户')),
    'user.account.save': ({ me, data }) => {
      const account = read(data)
      const others = payouts(me).filter(({ type }) => type !== account.type)
      // Replaces the contents in place, because `payouts` hands out the stored array. `others` is
      // filtered into a new array beforehand, which leaves one account per type with the saved one
      // in front.
      payouts(me).splice(0, Infinity, account, ...others)
      return ok(account, '保存成功')
    },
    'pay.withdraw.rules': () => ok(rules),
    'pay.withdraw.apply': ({ me, data }) => {
      const amount = Number(data.money)
      // The negated form also catches NaN, which the two comparisons after it would let through.
      if (!(amount >= rules.min_amount)) return refused(`单次最少提现${rules.min_amount}元`)
      if (amount > rules.max_amount) return refused(`单次最多提现${rules.max_amount}元`)
      if (amount > held(me, 'commission')) return refused('可提现佣金不足')
      // The commission goes down on application, so a second request can't draw on the same money.
      enter(me, 'commission', 'withdrawal', -amount, '佣金提现')
      // The id is taken from the length before the new one is added, which stays unique as long as
      // withdrawals are never removed.
      withdrawals(me).unshift({ ...read(data), id: withdrawals(me).length + 1, amount, at: now() })
      return ok(null, '提交成功')
    },
    'pay.withdraw.list': ({ me, data }) =>
      listed(withdrawals(me), data, ({ id, type, amount, at, account_header, account_no }) => ({
        id,
        withdraw_type: type,
        amount: yuan(amount),
        charge_fee: yuan(amount * (rules.charge_rate_format / 100)),
        ...(now() < at + delays.handling ? asked : paidOut),
        withdraw_sn: `W${stampOf(at)}${id}`,
        create_time: time(at),
        withdraw_info_hidden: { 开户行: account_header, 银行卡号: masked(account_no), 支付宝账户: masked(account_no) },
      })),

    'trade.rechargeRules': () => ok(rechargeRules),
    'trade.recharge': ({ me, data }) => {
      const amount = Number(data.recharge_money)
      if (!(amount > 0)) return refused('请输入正确的充值金额')
      // Only an exact quick amount earns a gift: 100 brings 5, while 150 matches nothing and
      // brings 0.
      const gift = Number(rechargeRules.quick_amounts.find(({ money }) => Number(money) === amount)?.gift ?? 0)
      const { order_sn } = recharges.add(me, {
        type: 'recharge',
        items: [],
        goods_amount: amount,
        // The balance changes in here and not when the order is added. The gift is entered
        // separately, so the log shows it as a line of its own.
        whenPaid() {
          enter(me, 'balance', 'topUp', amount, '余额充值')
          if (gift) enter(me, 'balance', 'prize', gift, '余额充值', { memo: '充值赠送' })
          return 'completed'
        },
      })
      return ok({ order_sn })
    },
    'trade.order': ({ me, data }) => ok(shownOrder(need(recharges.find(me, data.id), '订单不存在'))),
    'trade.orderLog': ({ me, data }) => listed(recharges.of(me), data, shownRecharge),
  }
}
