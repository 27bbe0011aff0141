import { confirm, showLoading, toast } from '../../host/say'
import type { Outcome } from '../../ui/outcome'
import { useSubmit } from '../../ui/useSubmit'

/** Nothing where nobody confirmed the change. */
export type Ending = 'declined' | 'changed' | undefined

/**
 * Changes orders once the user has confirmed it, and says how that ended: in the back end's words without `done`. Gives
 * what came of it.
 */
export function useOrderChange() {
  const { submit } = useSubmit(
    async (question: string, send: () => Promise<Outcome<{ msg: string }>>, done?: string): Promise<Ending> => {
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
