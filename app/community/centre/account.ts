import { computed, ref } from 'vue'
import { onPullDown, onShow } from '../../../host/page'
import { inYuan } from '../../../ui/amount'
import { useRecord } from '../../../ui/useRecord'
import { queryCloud } from '../../shell/cloud/cloud'
import { useUser } from '../../shell/login'
import { number, rows, text } from '../../shell/whole'

/** What the community earned the user; all amounts are in fen. */
export interface Account {
  /** The balance, and what of it can be withdrawn. */
  allcost: number
  cashcost: number
  /** Tips, and rewards of the system. */
  hbcost: number
  rewardcost: number
}

/** Money that came in or went out. */
export interface MoneyRecord {
  _id: string
  /** 0 a tip, 1 a recharge, 3 a withdrawal; anything else a reward. */
  tpye: number
  dsusername: string
  dsavatar: string
  /** In seconds or milliseconds. */
  richdate: number
  dstitle: string
  hbcost: number
}

/** The record of a tip says what its giver sent. */
export const readMoneyRecords = (sent?: object): MoneyRecord[] | undefined =>
  sent &&
  rows(sent).map(row => ({
    _id: text(row._id),
    tpye: number(row.tpye),
    dsusername: text(row.dsusername),
    dsavatar: text(row.dsavatar),
    richdate: number(row.richdate),
    dstitle: text(row.dstitle),
    hbcost: number(row.hbcost),
  }))

/** The grades, each with the balance that it begins at. */
export const grades = [
  { name: '至尊会员', from: 100_000 },
  { name: '超级会员', from: 50_000 },
  { name: '高级会员', from: 20_000 },
  { name: '初级会员', from: 10_000 },
  { name: '普通用户', from: -Infinity },
]
export const VIPgrade = (allcost: number) => grades.find(({ from }) => allcost >= from)!.name

/** With no more decimals than it needs. */
export const yuanOf = (fen: number) => String(fen / 100)

/** The user as the cloud knows them, and their account. */
export function useAccount() {
  const session = useUser()
  const user = session && { Uid: session.user_id, nickname: session.nickName, avatar: session.avatarUrl }
  const costinfo = ref<Account>({ allcost: 0, cashcost: 0, hbcost: 0, rewardcost: 0 })
  const isKnown = ref(false)

  /** Gives true once the figures are those of now. */
  async function getAllcost() {
    if (!user) return
    const rows = await queryCloud<Partial<Account>>('qx_account', { where: { _id: user.Uid } })
    if (!rows) return
    isKnown.value = true
    costinfo.value = { ...costinfo.value, ...rows[0] }
    return true
  }
  const { refresh } = useRecord(getAllcost)
  onShow(refresh)
  onPullDown(refresh)

  return {
    user,
    costinfo,
    getAllcost,
    isKnown,
    /** Nothing until the account could be read. */
    yuan: (part: keyof Account) => (isKnown.value ? inYuan(yuanOf(costinfo.value[part])) : undefined),
    grade: computed(() => (isKnown.value ? VIPgrade(costinfo.value.allcost) : undefined)),
  }
}
