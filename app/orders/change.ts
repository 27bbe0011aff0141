import { until } from '@vueuse/core'
import { confirm, showLoading, toast } from '../../host/say'
import type { Outcome } from '../../ui/outcome'
import type { PageRecord } from '../../ui/useRecord'
import { useSubmit } from '../../ui/useSubmit'
import type { ResponseEnvelope } from '../shell/replies'

/**
 * For a change that nobody confirmed, after which its page reads its record again: whether that can't be had any more, as it
 * is when the change was done.
 */
export async function hasGone(record: PageRecord) {
  await until(() => record.isCurrent || record.failed).toBe(true)
  return !!record.refusal
}

/** Nothing where nobody confirmed the change. */
export type Ending = 'declined' | 'changed' | undefined

/**
 * Changes orders once the user has confirmed it, and says how that ended: in the back end's words without `done`. Gives
 * what came of it.
 */
export function useOrderChange() {
  const { submit } = useSubmit(
    async (question: string, send: () => Promise<Outcome<ResponseEnvelope>>, done?: string): Promise<Ending> => {
      if (!(await confirm({ title: '提示', text: question }))) return 'declined'
      showLoading('正在处理', { masks: true })
      const answer = await send()
      if (!answer) return
      toast(done ?? answer.msg, { icon: 'success' })
      return 'changed'
    },
  )
  return submit
}
