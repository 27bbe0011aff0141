import { done } from '../../kit.ts'
import { daysAgo } from '../../world/clock.ts'
import { enter, entriesOf, sumOf, type Entry } from '../../world/ledger.ts'
import type { People, Person } from '../../world/people.ts'

/** How the cloud numbers what comes and goes; anything else is a reward. */
const types: Partial<Record<Entry['kind'], number>> = { tip: 0, topUp: 1, withdrawal: 3 }
const REWARD = 2

const seeded: [from: string, kind: Entry['kind'], daysAgo: number, text: string, amount: number][] = [
  ['13800000002', 'tip', 0.1, '火锅探店拍得真香', 12.5],
  ['13800000005', 'tip', 1, '谢谢教我剪辑', 6.6],
  ['13800000004', 'tip', 3, '一起去菜市场！', 20],
  ['13800000001', 'topUp', 7, '余额充值', 100],
  ['13800000001', 'prize', 17, '邀请好友奖励', 5],
  ['13800000001', 'withdrawal', 46, '提现到银行卡', -50],
  ['13800000003', 'tip', 60, '直播课太值了', 164.1],
]

/** The cloud tells amounts in fen. */
const fenOf = (amount: number) => Math.round(amount * 100)

/** What the community earned somebody. */
function accountOf(me: Person) {
  const sum = (wanted: Entry['kind']) => fenOf(sumOf(entriesOf(me, 'community').filter(({ kind }) => kind === wanted)))
  const [hbcost, rewardcost] = [sum('tip'), sum('prize')]
  // What was paid in is there to be spent, and rewards are for fees.
  const cashcost = hbcost + sum('withdrawal')
  return { _id: me.user_id, hbcost, rewardcost, cashcost, allcost: cashcost + rewardcost + sum('topUp') }
}

const recordsOf = (me: Person) =>
  entriesOf(me, 'community').map(({ kind, text, amount, at, from = me }, place, all) => ({
    _id: `money${all.length - place}`,
    receiveUID: me.user_id,
    tpye: types[kind] ?? REWARD,
    dsusername: from.nickName,
    dsavatar: from.avatarUrl,
    richdate: at,
    dstitle: text,
    hbcost: Math.abs(fenOf(amount)),
  }))

/** The community's accounts and what has gone in and out of them. */
export function createMoney(people: People) {
  for (const [from, kind, days, text, amount] of seeded)
    enter(people.regular, 'community', kind, amount, text, { at: daysAgo(days), from: people.withMobile(from) })

  /** The fee is a tenth of what is asked for; rewards of 100 yuan pay it. What was sent must say the same. */
  function withdraw(me: Person, { bancard = '', bank = '', ...data }: Record<string, unknown>) {
    const refuse = (msg: string) => done({ code: 0, msg })
    const { cashcost, rewardcost } = accountOf(me)
    const [applycost, servcost] = [Number(data.applycost), Number(data.servcost)]
    if ((data.userInfo as { Uid?: number } | undefined)?.Uid !== me.user_id) return refuse('用户不符')
    if (!String(bancard).trim() || !String(bank).trim()) return refuse('请填写银行卡信息')
    if (!Number.isInteger(applycost) || applycost < 1000) return refuse('最低提现10元')
    if (applycost > cashcost) return refuse('超出可提现金额')
    if (servcost !== (rewardcost >= 10_000 ? 0 : Math.round(applycost / 10))) return refuse('手续费有变化，请重新提交')
    enter(me, 'community', 'withdrawal', -applycost / 100, `提现到${String(bank)}`)
    return done({ code: 1, msg: '申请已提交，请留意到账通知' })
  }

  /** What is each one's own in the collections of the cloud, and the field that says whose. */
  const collections = {
    qx_account: { field: '_id', of: (me: Person): object[] => [accountOf(me)] },
    qx_record: { field: 'receiveUID', of: recordsOf },
  }
  return { collections, withdraw }
}
