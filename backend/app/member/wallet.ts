/*
 * Keeps people's balance, points and bank cards in view, and handles paying out and turning points
 * into money. The ledger holds the entries, and the lists here are shaped from them at each
 * request. Creating the wallet first fills the ledger with a past for one seeded person. The
 * function that lists and sums balance lines is also handed out, so that other pages can show the
 * same lines.
 */
import { done, inSeconds, isMobile, need, paged, refused, stampOf, timeOf, yuan } from '../../kit.ts'
import { daysAgo, delays, now } from '../../world/clock.ts'
import {
  enter,
  enterCommission,
  entriesOf,
  held,
  isOfChannel,
  openWith,
  sumOf,
  withdrawable,
  type Entry,
} from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

const card = { name: '林小满', mobile: '13800000001', bank_account: '6222021202041701283' }

/** What the first of the seeded people has behind them, over and over: the latest first. */
const past: [Entry['kind'], text: string, sign: number][] = [
  ['task', '阿强海鲜大排档', 1],
  ['commission', '好友下单返佣', 1],
  ['topUp', '余额充值', 1],
  ['purchase', '商城购物', -1],
  ['withdrawal', '提现到银行卡', -1],
  ['purchase', '话费充值', -1],
]
/**
 * Picked by the same index as the three amounts in seed, so both must have equally many.
 */
const pastPoints = ['每日签到', '完成探店任务', '分享商品']

/**
 * Needs at least one friend, as commissions are entered through the friend who bought.
 */
function seed(me: Person, friends: Person[]) {
  for (let index = 0; index < 34; index++) {
    const [kind, text, sign] = past[index % past.length]!
    // Spreads the amounts between 18.5 and 177.5. Index 0 gives 18.5; index 5 gives 185 % 160 =
    // 25, so 43.5, and as a purchase it becomes -43.5.
    const amount = sign * (18.5 + ((index * 37) % 160))
    // Entries lie half a day apart, going back from yesterday. The running number after the day's
    // eight digits keeps the order numbers distinct.
    const more = { at: daysAgo(1 + index / 2), number: `${stampOf(daysAgo(1 + index / 2)).slice(0, 8)}${300001 + index}` }
    const buyer = friends[index % friends.length]!
    // A commission is entered by its buyer with twenty times the amount: index 1 has 55.5 and
    // passes 1110.
    if (kind === 'commission') enterCommission(buyer, amount * 20, text, more)
    else enter(me, 'balance', kind, amount, text, more)
  }
  // Entered as void with the reason in memo, which the lists show as the cause of refusal.
  const refusals: [Entry['kind'], number, string, memo: string][] = [
    ['task', 36, '南巷咖啡', '视频没有露出门头，请补拍后重新提交'],
    ['withdrawal', -100, '提现到银行卡', '持卡人姓名与实名信息不一致，请修改银行卡后重新提交'],
  ]
  for (const [kind, amount, text, memo] of refusals)
    enter(me, 'balance', kind, amount, text, { state: 'void', at: daysAgo(6), memo })
  openWith(me, 'balance', 6820.5, 9260)

  for (let index = 0; index < 46; index++) {
    const more = { at: daysAgo(1 + index / 2) }
    // Six of the 46 entries, from index 5 to 40, spend 200 points each, and the other 40 earn 1050
    // together.
    if (index % 7 === 5) enter(me, 'points', 'purchase', -200, '兑换优惠券', more)
    else enter(me, 'points', 'prize', [10, 50, 20][index % 3]!, pastPoints[index % 3]!, more)
  }
  // Older than the loop's oldest entry, which is 23.5 days back. It brings the sum of these
  // entries to 1050 - 1200 + 1010 = 860.
  enter(me, 'points', 'prize', 1010, '新人礼包', { at: daysAgo(30) })
}

/** An entry as lists of money show it. */
export const moneyLine = ({ text, amount, at }: Entry) => ({
  describe: text,
  scene: amount < 0 ? 20 : 10,
  scene_desc: { title: text },
  money: yuan(Math.abs(amount)),
  create_time: timeOf(at),
})

/** What people hold, how it came and went, and what they had paid out. */
export function createWallet({ answer, people }: World) {
  seed(people.regular, people.invitedBy(people.regular))

  const cards = new Map([[people.regular, card]])
  /** The money leaves the balance at once and arrives a little later; what was refused has never left it. */
  const withdrawals = (me: Person) =>
    [...entriesOf(me, 'balance'), ...entriesOf(me, 'balance', 'void')]
      .filter(({ kind }) => kind === 'withdrawal')
      .sort((one, other) => other.at - one.at)
      .map(({ amount, at, state, memo = '' }) => {
        // Worked out from the clock at each request, so nothing has to update a withdrawal: 4 is
        // refused, 3 still on its way and 2 arrived once the handling delay is over.
        const status = state === 'void' ? 4 : at + delays.handling > now() ? 3 : 2
        return {
          amount: yuan(-amount),
          actual_amount: status === 2 ? yuan(-amount) : null,
          type: 3,
          status,
          refuse_reason: memo,
          alipay_name: cards.get(me)?.name,
          alipay_mobile: cards.get(me)?.mobile,
          creat_time: inSeconds(at),
        }
      })

  /** Lines of a time and a way, with what they come to. */
  function summed(me: Person, data: Record<string, string>, isChannel = false) {
    // Times are compared as text. Without dates, '' comes before every time and '9' after every
    // year that starts with a lower digit.
    const { start_date = '', end_date = '9', pay_type } = data
    const chosen = entriesOf(me, 'balance')
      .filter(entry => !isChannel || isOfChannel(entry))
      .filter(({ at }) => timeOf(at) >= start_date && timeOf(at) <= end_date)
    // Adds up the chosen lines before pay_type narrows them, so both totals stay the same
    // whichever way is shown.
    const sum = (sign: number) => yuan(Math.abs(sumOf(chosen.filter(({ amount }) => amount * sign > 0))))
    // '0' shows both ways, '1' what came in and anything else what went out. The comparison with 0
    // binds tighter than ===.
    const shown = chosen.filter(({ amount }) => pay_type === '0' || amount > 0 === (pay_type === '1'))
    const { avatarUrl } = me
    // Channel lines replace the unsigned money of moneyLine with the signed amount.
    const lines = shown.map(entry => ({ ...moneyLine(entry), avatarUrl, ...(isChannel && { money: yuan(entry.amount) }) }))
    // Only the lines are paged; the totals cover all pages.
    return { ...paged(lines, data), recome: sum(1), pay_out: sum(-1) }
  }

  answer('/api', {
    'GET user.withdraw/bankInfo': ({ me }) => done(cards.get(me) ?? null),
    'POST user.withdraw/addBank': ({ me, data: { name, bank_account = '', idcard, mobile = '' } }) => {
      if (!name || !idcard) return refused('请完善持卡人信息')
      if (!/^\d{16,19}$/.test(bank_account)) return refused('银行卡号有误')
      if (!isMobile(mobile)) return refused('手机号格式错误')
      // A new card takes the place of the old one. The idcard is required above but isn't kept.
      cards.set(me, { name, bank_account, mobile })
      return done(null, '保存成功')
    },
    'POST user.withdraw/withdraw': ({ me, data }) => {
      const money = Number(data.money)
      need(cards.get(me), '请先绑定银行卡')
      // Written as a negation so that text that isn't a number is refused too, since NaN fails
      // every comparison.
      if (!(money >= 10)) return refused('最低提现10元')
      if (money > me.balance) return refused('可提现余额不足')
      // Can be lower than the balance, because topped-up money may only be spent. The balance is
      // checked first to give the plainer message.
      const most = withdrawable(me)
      if (money > most) return refused(`充值金额只能消费，最多可提现${yuan(most)}元`)
      enter(me, 'balance', 'withdrawal', -money, '提现到银行卡')
      return done(null, '申请成功')
    },
    'GET user.user/withdrawLog': ({ me, data }) => done(paged(withdrawals(me), data)),
    'GET balance.log/lists': ({ me, data }) => {
      const topUps = entriesOf(me, 'balance').filter(({ kind }) => kind === 'topUp')
      // Numbered before paging, so ids run on from page to page.
      const entries = topUps.map(({ text, amount, number, at }, id) => ({
        id: id + 1,
        scene: { text },
        money: yuan(amount),
        describe: `订单编号:${number}`,
        createtime: inSeconds(at),
      }))
      return done({ list: paged(entries, data) })
    },
    'POST user.user/myPreOrderList': ({ me, data }) => done(summed(me, data, true)),

    'GET points.log/index': ({ me, data }) => {
      const points = held(me, 'points')
      const log = entriesOf(me, 'points').map(({ amount, text, at }) => ({
        value: amount,
        describe: text,
        create_time: timeOf(at).slice(0, 16),
      }))
      return done({ points, discount_ratio: '0.01', is_open: false, is_trans_balance: points > 0, list: paged(log, data) })
    },
    'POST points.log/transBalance': ({ me, data }) => {
      const count = Number(data.points)
      // Refuses zero, negative and unreadable counts as well as more than the person holds. It
      // must precede both entries below, which move the same value: 250 points leave and 2.5 yuan
      // arrive.
      if (!(count > 0 && count <= held(me, 'points'))) return refused('积分不足')
      enter(me, 'points', 'withdrawal', -count, '转入余额')
      enter(me, 'balance', 'prize', count / 100, '积分转入余额')
    },
  })

  // The earnings page calls it without isChannel and so gets the lines of every kind, with
  // unsigned amounts.
  return { lines: summed }
}

export type Wallet = ReturnType<typeof createWallet>
