/*
 * Leaves a group after a confirmation, or dissolves it if dismisses says so; the button's text and
 * the call both follow that one rule.
 */
import { promiseTimeout } from '@vueuse/core'
import { confirm, toast } from '../../../host/say'
import type { OpenPage } from '../../../host/stack'
import { im } from '../../shell/messaging/im'
import type { Group } from '../../shell/messaging/records'
import { MESSAGES_TAB, tabs } from '../../shell/tabs'

/** The owner takes the group along, except one of colleagues. */
const dismisses = ({ type, selfInfo }: Group) => type !== 'work' && selfInfo?.role === 'owner'

export const leaveText = (group: Group) => (dismisses(group) ? '退出并解散群聊' : '退出群聊')

export async function leaveGroup(group: Group, page: OpenPage) {
  if (!(await confirm({ title: '提示', text: '是否确定退出群聊？' }))) return
  const ends = dismisses(group)
  try {
    // The chosen method is called apart from im, so it gets no this from it.
    await (ends ? im.dismissGroup : im.quitGroup)(group.groupID)
  } catch (reason) {
    return toast((reason as Error).message)
  }
  toast(ends ? '解散成功' : '退群成功', { ms: 800 })
  // Keeps the page until the toast has run its 800 ms.
  await promiseTimeout(800)
  page.replace(tabs[MESSAGES_TAB]!.pagePath)
}
