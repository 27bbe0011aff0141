import { inYuan } from '../../ui/amount'
import { _get, askQuietly, askRecord } from './requests'
import { kept, type User } from './session'

/** The signed-in user as the main back end knows them. Amounts are in yuan. */
export interface UserInfoRecord extends User {
  /** 0 female, 1 male. */
  gender?: number | string
  balance: string
  /** What of it can be paid out, where the back end tells. */
  withdraw_money?: string
  /** What is still to be credited, and what has been in all. */
  pre_income: string
  recorded_balance: string
  /** Holds the code by which others join, and the picture behind a merchant's name. */
  profile?: { code: string; shop_backgroup?: string }
  /** The grades of the four memberships. */
  level?: Record<`level_${1 | 2 | 3 | 4}`, unknown>
  /** How many of the user's orders wait for what. */
  order_num?: Record<'wait' | 'delivery' | 'received' | 'refund', number>
  /** 1 for who answers customers, and while they are online. */
  is_customer_service?: number
  customer_service_status?: number
  /** 1 once a merchant has told of the shop, its licences, and where withdrawals go. */
  is_bind_shop?: number
  is_bind_credentials?: number
  is_bind_bank?: number
}

const ROUTE = 'user.user/userInfo'

function keep(user: UserInfoRecord) {
  kept.set('curUserInfo', user)
  kept.set('code', user.profile?.code ?? '')
  return user
}

/** The user as of now, for `useRecord`; the phone keeps the record. */
export async function loadUserInfo() {
  const user = await askRecord<UserInfoRecord>(_get, ROUTE)
  return user && keep(user)
}

/** The same where nobody waits for it: silently. */
export async function readUserInfo() {
  const user = await askQuietly<UserInfoRecord>(_get, ROUTE)
  return user && keep(user)
}

/** Their balance, to tell whether a sum has been taken off it. */
export async function readBalance() {
  const user = await readUserInfo()
  return user && Number(user.balance)
}

/** Their money in words, to say that it goes with a deleted account. */
export async function moneyToLose() {
  const balance = await readBalance()
  const apart = '打赏收入和金币'
  if (balance === 0) return apart
  return `${balance === undefined ? '余额' : `余额${inYuan(balance.toFixed(2))}`}、${apart}`
}
