import { open } from '../../../host/navigate'
import { confirm } from '../../../host/say'
import { toastUnlessDone, type TheatreAnswer } from '../server'

const TOO_FEW = 'Zubo币不足'

/** What came of a purchase for coins; nothing when it wasn't made. Who has too few is led to where they are sold. */
export async function spend(purchase: Promise<TheatreAnswer | undefined>) {
  const answer = await purchase
  if (answer?.msg !== TOO_FEW) return toastUnlessDone(purchase)
  if (await confirm({ title: '提示', text: TOO_FEW, confirm: '充值' })) open('pages/client/vipcard/recharge')
}
