import { confirm, showLoading, toast } from '../../host/say'
import type { ResponseEnvelope } from '../shell/requests'

export type Ending = 'declined' | 'refused' | 'changed'

/**
 * Changes an order once the user has confirmed it, and says how that ended: in the back end's words without `done`.
 * Gives what they answered to the question, and whether the order changed.
 */
export async function changeOrder(
  question: string,
  send: () => Promise<ResponseEnvelope | undefined>,
  done?: string,
): Promise<Ending> {
  if (!(await confirm({ title: '提示', text: question }))) return 'declined'
  showLoading('正在处理', { masks: true })
  const answer = await send()
  if (!answer) return 'refused'
  toast(done ?? answer.msg, { icon: 'success' })
  return 'changed'
}
