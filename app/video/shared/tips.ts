import { onDisk } from '../../../host/onDisk'
import { toast } from '../../../host/say'
import { cloudSend } from '../../shell/cloud/cloud'
import { currentUser, type User } from '../../shell/session'

/** A red packet whose payment page was opened. */
interface Tip {
  outTradeNo: string
  /** In yuan. */
  rcost: number
  /** Whom it is for. */
  myUid: number | string
  /** What is said with it. */
  dstitle: string
  vdoc: string
}

interface OpenTip {
  tip: Tip
  /** The user who pays it. */
  payer: number
  since: number
}

export const payerOf = ({ user_id: Uid, nickName, avatarUrl: avatar }: User) => ({ Uid, nickName, avatar })

/**
 * Tips by their numbers, from before their payment pages open until the cloud has recorded them: the phone may end the app
 * there, and somebody else sign in before their payer is back.
 */
const inStore = onDisk('tips', 'open')

/** Whether the phone has room for it. */
export const keepTip = (payer: User, tip: Tip) =>
  inStore('readwrite', tips => tips.put({ tip, payer: payer.user_id, since: Date.now() } satisfies OpenTip, tip.outTradeNo)).then(
    () => true,
    () => false,
  )

/** Takes it away. Only the first to do so gets it. */
export const takeTip = (number: string) =>
  inStore<OpenTip | undefined>('readwrite', tips => {
    const taken = tips.get(number) as IDBRequest<OpenTip | undefined>
    tips.delete(number)
    return taken
  })

export const openTips = async ({ user_id }: User) =>
  (await inStore<OpenTip[]>('readonly', tips => tips.getAll()).catch(() => [])).filter(({ payer }) => payer === user_id)

/** By then nobody pays on a payment page any more. */
const LASTING = 24 * 3_600_000

/** Has the user's tips recorded, and gives those for which that is done: the cloud refuses what isn't paid. */
export async function recordTips() {
  const user = currentUser()
  if (!user) return []
  const recorded = (await openTips(user)).map(async ({ tip, since }) => {
    const reply = await cloudSend('orderSet', { ...tip, userInfo: payerOf(user), tpye: 0 })
    if (reply.came === 'refusal' && Date.now() - since > LASTING) void takeTip(tip.outTradeNo)
    // It may have been sent twice at once.
    if (reply.came !== 'answer' || !(await takeTip(tip.outTradeNo))) return []
    toast(reply.envelope.msg || '打赏成功')
    return tip
  })
  return (await Promise.all(recorded)).flat()
}
