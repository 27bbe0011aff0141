import { onBackPress, usePage } from '../../host/page'
import { confirm } from '../../host/say'
import { useHindrance } from '../useSubmit'

/**
 * Who goes back from a form is asked first, because nothing of it is kept. With what the form holds, nobody is asked
 * who has changed nothing; a picture that is still to be stored is a change, too.
 */
export function useLeaveQuestion(held?: () => unknown) {
  const { close } = usePage()
  const hindrance = useHindrance()
  const now = () => JSON.stringify(held?.())
  let stored = now()
  async function ask() {
    if (await confirm({ title: '警告', text: '返回后不保存已填写内容' })) close()
  }
  onBackPress(() => {
    if (held && now() === stored && !hindrance()) return false
    void ask()
    return true
  })
  /** What the form was just filled with is no loss. */
  return { settle: () => void (stored = now()) }
}
