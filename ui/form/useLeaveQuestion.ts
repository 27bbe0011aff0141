import { onBackPress, usePage } from '../../host/page'
import { confirm } from '../../host/say'

/** Who goes back from a form is asked first, because nothing of it is kept. Nobody is asked where there is nothing to lose. */
export function useLeaveQuestion(isFilled = () => true) {
  const { close } = usePage()
  async function ask() {
    if (await confirm({ title: '警告', text: '返回后不保存已填写内容' })) close()
  }
  onBackPress(() => {
    if (!isFilled()) return false
    void ask()
    return true
  })
}
