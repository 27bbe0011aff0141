import { toast } from '../../host/say'
import type { OpenPage } from '../../host/stack'
import type { commit } from './requests'

/** Closes a form's page once its change is stored, with what the back end says to it or other `words`. Tells whether it is. */
export async function closeOnceDone(page: OpenPage, change: ReturnType<typeof commit>, words?: string) {
  const answer = await change
  if (!answer) return false
  page.close()
  toast(words ?? answer.msg, { icon: 'success' })
  return true
}
