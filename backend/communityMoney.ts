import { done } from './kit.ts'
import type { People, Person } from './people.ts'

/** What the community earned somebody, in fen. */
interface Account {
  /** Whose it is. */
  _id: number
  allcost: number
  cashcost: number
  hbcost: number
  rewardcost: number
}

interface MoneyRecord {
  _id: string
  receiveUID: number
  /** 0 a tip, 1 a recharge, 3 a withdrawal; anything else a reward. */
  tpye: number
  dsusername: string
  dsavatar: string
  richdate: number
  dstitle: string
  hbcost: number
}

const HOUR = 3_600_000
const seeded: [from: string, tpye: number, hoursAgo: number, dstitle: string, hbcost: number][] = [
  ['13800000002', 0, 2, '火锅探店拍得真香', 1250],
  ['13800000005', 0, 26, '谢谢教我剪辑', 660],
  ['13800000004', 0, 75, '一起去菜市场！', 2000],
  ['13800000001', 1, 170, '余额充值', 10_000],
  ['13800000001', 2, 400, '邀请好友奖励', 500],
  ['13800000001', 3, 1100, '提现到银行卡', 5000],
]

/** The community's accounts and what has gone in and out of them. */
export function createMoney(people: People) {
  const owner = people.withMobile('13800000001')!
  const qx_account: Account[] = [{ _id: owner.user_id, allcost: 23_650, cashcost: 15_820, hbcost: 3910, rewardcost: 500 }]
  const qx_record: MoneyRecord[] = []
  /** The latest first. */
  function enter(receiveUID: number, tpye: number, from: Person, dstitle: string, hbcost: number, richdate = Date.now()) {
    const { nickName: dsusername, avatarUrl: dsavatar } = from
    qx_record.unshift({ _id: `money${qx_record.length}`, receiveUID, tpye, dsusername, dsavatar, richdate, dstitle, hbcost })
  }
  for (const [from, tpye, hoursAgo, dstitle, hbcost] of seeded.toReversed())
    enter(owner.user_id, tpye, people.withMobile(from)!, dstitle, hbcost, Date.now() - hoursAgo * HOUR)

  /** Somebody has tipped the author of a video. */
  function tip(from: Person, author: number, title: string, fen: number) {
    let account = qx_account.find(({ _id }) => _id === author)
    if (!account) qx_account.push((account = { _id: author, allcost: 0, cashcost: 0, hbcost: 0, rewardcost: 0 }))
    for (const sum of ['allcost', 'cashcost', 'hbcost'] as const) account[sum] += fen
    enter(author, 0, from, title, fen)
  }

  /** The fee is a tenth of what is asked for; rewards of 100 yuan pay it. What was sent must say the same. */
  function withdraw(me: Person, { bancard = '', bank = '', ...data }: Record<string, unknown>) {
    const refuse = (msg: string) => done({ code: 0, msg })
    const account = qx_account.find(({ _id }) => _id === me.user_id)
    const [applycost, servcost] = [Number(data.applycost), Number(data.servcost)]
    if ((data.userInfo as { Uid?: number } | undefined)?.Uid !== me.user_id) return refuse('用户不符')
    if (!String(bancard).trim() || !String(bank).trim()) return refuse('请填写银行卡信息')
    if (!account || !Number.isInteger(applycost) || applycost < 1000) return refuse('最低提现10元')
    if (applycost > account.cashcost) return refuse('超出可提现金额')
    if (servcost !== (account.rewardcost >= 10_000 ? 0 : Math.round(applycost / 10))) return refuse('手续费有变化，请重新提交')
    account.cashcost -= applycost
    account.allcost -= applycost
    enter(me.user_id, 3, me, `提现到${String(bank)}`, applycost)
    return done({ code: 1, msg: '申请已提交，请留意到账通知' })
  }

  return { collections: { qx_account, qx_record }, withdraw, tip }
}

export type CommunityMoney = ReturnType<typeof createMoney>
