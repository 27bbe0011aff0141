import { toast } from '../../host/say'
import type { OpenPage } from '../../host/stack'
import type { commit } from './requests'

/** Closes a form's page once its change is stored, and shows what the back end says to it. */
export async function closeOnceDone(page: OpenPage, change: ReturnType<typeof commit>) {
  const answer = await change
  if (!answer) return
  page.close()
  toast(answer.msg)
}
