import { confirm, toast } from '../../../host/say'
import { im } from '../../shell/messaging/im'
import type { Message } from '../../shell/messaging/records'

/** So long after it was sent a message can be taken back, in seconds. */
export const REVOCABLE = 120

export async function revoke(message: Message) {
  if (Date.now() / 1000 - message.time >= REVOCABLE) return toast('已超过撤回时间')
  if (!(await confirm({ title: '提示', text: '确定要撤回本消息吗？' }))) return
  if (await im.revoke(message)) toast('撤回成功', { ms: 500 })
}
