import { open } from '../../../host/navigate'
import { confirm, toast } from '../../../host/say'
import { withdrawalsFrom } from '../../../ui/changes'
import { NO_ANSWER } from '../../shell/requests'
import { toastUnlessDone, type TheatreAnswer } from '../server'
import type { useMember } from '../useMember'

const TOO_FEW = 'Zubo币不足'

/** Takes sums off the user's coins, or their points, none of them twice. */
export const spendingFrom = ({ load, isMember }: ReturnType<typeof useMember>, what: 'money' | 'score' = 'money') =>
  withdrawalsFrom(async () => {
    const user = await load()
    // Who turns out not to be signed in any more is asked to.
    if (!user && isMember()) toast(NO_ANSWER)
    return user && Number(user[what])
  })

/** What came of a purchase for coins. Who has too few is led to where they are sold. */
export async function spend(purchase: Promise<TheatreAnswer | undefined>) {
  const answer = await purchase
  if (answer?.msg !== TOO_FEW) return toastUnlessDone(purchase)
  if (await confirm({ title: '提示', text: TOO_FEW, confirm: '充值' })) open('pages/client/vipcard/recharge')
  return false
}
