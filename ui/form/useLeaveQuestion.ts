import { onBackPress, usePage } from '../../host/page'
import { confirm } from '../../host/say'

/** Who goes back from a form is asked first, because nothing of it is kept. */
export function useLeaveQuestion(leave = usePage().close) {
  async function ask() {
    if (await confirm({ title: '警告', text: '返回后不保存已填写内容' })) leave()
  }
  onBackPress(() => {
    void ask()
    return true
  })
}
