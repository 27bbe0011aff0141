import { toast } from '../../host/say'

/** Whether a change was made. Why it wasn't, the user has read by then. */
export const isDone = (change: Promise<unknown>) =>
  change.then(
    () => true,
    (reason: Error) => {
      toast(reason.message || '操作失败')
      return false
    },
  )
