import { toast } from '../../../host/say'
import { cloudSend } from '../../shell/cloud/cloud'
import { currentUser, kept, type User } from '../../shell/session'

/** A red packet whose payment page was opened. */
export interface Tip {
  outTradeNo: string
  /** In yuan. */
  rcost: number
  /** Whom it is for. */
  myUid: number | string
  /** What is said with it. */
  dstitle: string
  vdoc: string
}

export const payerOf = ({ user_id: Uid, nickName, avatarUrl: avatar }: User) => ({ Uid, nickName, avatar })

const KEY = 'open_tip'

/** The last tip, from before its payment page opens until the cloud has recorded it, or another one takes its place. */
export const openTip = {
  get: () => kept.value<Tip>(KEY),
  keep: (tip: Tip) => kept.set(KEY, tip),
  forget: () => kept.remove(KEY),
}

/** Has the last tip recorded, and gives it once that is done: the cloud refuses what isn't paid. */
export async function recordTip() {
  const tip = openTip.get()
  const user = currentUser()
  if (!tip || !user) return
  const reply = await cloudSend('orderSet', { ...tip, userInfo: payerOf(user), tpye: 0 })
  // It may have been sent twice at once.
  if (reply.came !== 'answer' || openTip.get()?.outTradeNo !== tip.outTradeNo) return
  openTip.forget()
  toast(reply.envelope.msg || '打赏成功')
  return tip
}
