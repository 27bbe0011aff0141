/*
 * Shows a person's balance moves, points and withdrawals, and lets them bind a bank card, withdraw
 * money and turn points into balance. Moves come from payments, with a made-up earlier history
 * added for one person, and summed filters, totals and pages them for two uses: a route here and
 * the returned lines. Cards and withdrawals are kept here in memory, while changes of balance and
 * points go through payments and points.
 */
import type { Hono } from 'hono'
import { answer, done, isMobile, paged, refused, timeOf, yuan } from './kit.ts'
import type { BalanceMove, Payments } from './payments.ts'
import type { People, Person } from './people.ts'
import type { Points } from './points.ts'

const pageOf = <T>(rows: T[], { page = '1', list_rows = '10' }: Record<string, string>) =>
  paged(rows, { page, rows: list_rows })

const card = { name: '林小满', mobile: '13800000001', bank_account: '6222021202041701283' }
const reasons = ['探店任务奖励', '好友下单返佣', '余额充值', '商城购物', '提现到银行卡', '话费充值']

/** What people hold, how it came and went, and what they had paid out. */
export function createWallet(app: Hono, people: People, payments: Payments, points: Points) {
  const xiaoman = people.withMobile('13800000001')!
  const earlier = Array.from({ length: 34 }, (_, at): BalanceMove => {
    const reason = reasons[at % reasons.length]!
    // The sign follows the order of reasons: the first three bring money in, the last three take
    // it out. Entry 1 gives 18.5 + 37 = 55.5, and entry 3 gives -(18.5 + 111) = -129.5. Reordering
    // reasons would break this match.
    const amount = (at % 6 < 3 ? 1 : -1) * (18.5 + ((at * 37) % 160))
    return { me: xiaoman, reason, amount, number: `${20261201300001 + at}`, at: new Date(Date.UTC(2026, 11, 29 - at / 2, 3, at)) }
  })
  const movesOf = (me: Person) => [...payments.moves, ...earlier].filter(move => move.me === me)

  const cards = new Map<Person, object>([[xiaoman, card]])
  // Only status 2 has an actual amount, one yuan below the amount asked for: the second record has
  // 150 and 149.
  const withdrawals = new Map<Person, object[]>([
    [
      xiaoman,
      [4, 2, 1, ...Array.from({ length: 11 }, () => 2)].map((status, at) => ({
        amount: yuan(100 + at * 50),
        actual_amount: status === 2 ? yuan(99 + at * 50) : null,
        type: (at % 3) + 1,
        status,
        refuse_reason: status === 4 ? '持卡人姓名与实名信息不一致，请修改银行卡后重新提交' : '',
        alipay_name: card.name,
        alipay_mobile: card.mobile,
        creat_time: Date.UTC(2026, 11, 28 - at * 2, 2, 15) / 1000,
      })),
    ],
  ])

  /** Lines of a time and a way, with what they come to. */
  function summed(moves: BalanceMove[], data: Record<string, string>, signed: boolean) {
    // Dates are compared as text, which needs timeOf to give text that sorts by time. The defaults
    // leave the range open, since '' sorts before everything and '9' after a year such as 2026.
    const { start_date = '', end_date = '9', pay_type } = data
    const chosen = moves.filter(({ at }) => timeOf(at) >= start_date && timeOf(at) <= end_date)
    // Adds up one direction and drops the sign: moves of 18.5, 55.5 and -129.5 give 74 for sum(1)
    // and 129.5 for sum(-1).
    const sum = (sign: number) =>
      yuan(Math.abs(chosen.reduce((all, { amount }) => all + (amount * sign > 0 ? amount : 0), 0)))
    // '0' shows all lines, '1' income, and anything else, even a missing value, spending. The sums
    // use chosen, so this filter doesn't change them.
    const shown = chosen.filter(({ amount }) => pay_type === '0' || amount > 0 === (pay_type === '1'))
    const lines = shown.map(({ me, reason, amount, at }) => ({
      avatarUrl: me.avatarUrl,
      describe: reason,
      scene: amount < 0 ? 20 : 10,
      scene_desc: { title: reason },
      money: yuan(signed ? amount : Math.abs(amount)),
      create_time: timeOf(at),
    }))
    // The totals cover the whole time range, not just the page returned.
    return { ...pageOf(lines, data), recome: sum(1), pay_out: sum(-1) }
  }

  answer(app, '/api', people, {
    'GET user.withdraw/bankInfo': ({ me }) => done(cards.get(me) ?? null),
    'POST user.withdraw/addBank': ({ me, data: { name, bank_account, idcard, mobile } }) => {
      // idcard must be filled in but isn't stored with the card.
      if (!name || !idcard) return refused('请完善持卡人信息')
      if (!/^\d{16,19}$/.test(bank_account ?? '')) return refused('银行卡号有误')
      if (!isMobile(mobile)) return refused('手机号格式错误')
      cards.set(me, { name, bank_account, mobile })
      return done(null, '保存成功')
    },
    'POST user.withdraw/withdraw': ({ me, data }) => {
      const money = Number(data.money)
      const bound = cards.get(me) as typeof card | undefined
      if (!bound) return refused('请先绑定银行卡')
      if (money < 10) return refused('最低提现10元')
      if (money > me.balance) return refused('可提现余额不足')
      // Follows the refusals above, so a refused request moves no money.
      payments.give(me, -money, '提现到银行卡')
      // Copies the holder's name and number, so binding another card later leaves old records as
      // they were.
      const record = {
        amount: yuan(money),
        actual_amount: null,
        type: 3,
        status: 3,
        refuse_reason: '',
        alipay_name: bound.name,
        alipay_mobile: bound.mobile,
        creat_time: Math.round(Date.now() / 1000),
      }
      withdrawals.set(me, [record, ...(withdrawals.get(me) ?? [])])
      return done(null, '申请成功')
    },
    'GET user.user/withdrawLog': ({ me, data }) => done(paged(withdrawals.get(me) ?? [], data)),
    'GET balance.log/lists': ({ me, data }) => {
      // The ids given below are places in this list, not lasting ones: a new top-up comes before
      // the earlier history and shifts it.
      const topUps = movesOf(me).filter(({ reason }) => reason === '余额充值')
      const entries = topUps.map(({ reason, amount, number, at }, id) => ({
        id: id + 1,
        scene: { text: reason },
        money: yuan(amount),
        describe: `订单编号:${number}`,
        createtime: Math.round(at.getTime() / 1000),
      }))
      return done({ list: pageOf(entries, data) })
    },
    'POST user.user/myPreOrderList': ({ me, data }) =>
      done(summed(movesOf(me).filter(({ reason }) => /返佣|奖励|提现/.test(reason)), data, true)),

    'GET points.log/index': ({ me, data }) =>
      done({
        points: points.of(me),
        discount_ratio: '0.01',
        is_open: false,
        is_trans_balance: points.of(me) > 0,
        list: pageOf(points.log(me), data),
      }),
    'POST points.log/transBalance': ({ me, data }) => {
      const count = Number(data.points)
      // The negated test also refuses NaN.
      if (!(count > 0 && count <= points.of(me))) return refused('积分不足')
      points.spend(me, count, '转入余额')
      // 100 points make one yuan, in line with the discount_ratio of 0.01, so 250 points add 2.5.
      payments.give(me, count / 100, '积分转入余额')
      return done()
    },
  })

  // Amounts come without a sign here; scene tells the direction, 20 for spending and 10 otherwise.
  return { lines: (me: Person, data: Record<string, string>) => summed(movesOf(me), data, false) }
}

export type Wallet = ReturnType<typeof createWallet>
