import { usePage } from '../../../host/page'
import { confirm, showLoading, toast, type Question } from '../../../host/say'
import { oneAtATime } from '../../../ui/useSubmit'
import { _post, commit } from '../../shell/requests'
import { kindOf } from './shopTask'

/** Asked before works go to the merchant. */
export const handingIn: Question = { title: '提示', text: '上传后无法修改，是否确认上传', confirm: '上传' }

/** Gives up the user's place in a task of this kind. */
export function giveUp(type: string | undefined, id: string | number) {
  showLoading('取消中...')
  return commit(_post, `${kindOf(type).family}/back`, { id })
}

/** The same for the task that the page is about. */
export function useCancel() {
  const page = usePage()
  const { type, order_id = '' } = page.query
  return oneAtATime(async () => {
    if (!(await confirm({ title: '提示', text: '是否取消报名任务' }))) return
    if (!(await giveUp(type, order_id))) return
    page.close()
    toast('取消成功')
  }).submit
}
