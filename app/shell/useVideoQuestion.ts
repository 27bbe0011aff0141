import { onBackPress, usePage } from '../../host/page'
import { confirm } from '../../host/say'

/**
 * Asks who goes back while a video is being sent: what was just filmed may lie nowhere else. Gives the way to hear whether
 * they leave; nothing is made of the video before they have said.
 */
export function useVideoQuestion(isSending: () => boolean) {
  const page = usePage()
  let answer: Promise<boolean> | undefined
  async function ask() {
    const leaves = await confirm({ text: '视频还在上传，确定离开吗？', confirm: '离开' })
    if (leaves) page.close()
    return leaves
  }
  onBackPress(() => {
    const asks = isSending()
    if (asks) answer = ask()
    return asks
  })
  return async () => !!(await answer)
}
