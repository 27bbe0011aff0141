import { promiseTimeout } from '@vueuse/core'
import { showLoading, toast } from '../../../host/say'
import type { OpenPage } from '../../../host/stack'
import { im } from '../../shell/messaging/im'

/** Changes a group's name or notice and goes back. What is typed stays when that fails. */
export async function saveGroup(groupID: string, change: Parameters<typeof im.setGroup>[1], page: OpenPage) {
  showLoading('正在修改...')
  if (!(await im.setGroup(groupID, change))) return
  toast('修改成功')
  await promiseTimeout(300)
  page.close()
}
