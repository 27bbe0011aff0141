import { $platform } from './platform'
import { error } from './router'
import { useAppStore } from './stores/app'
import { useUserStore } from './stores/user'

/** Fills the stores: as the shop starts, and when the user tries again after that failed. One start at a time. */
export async function kelpInit() {
  const app = useAppStore()
  if (app.isStarting) return
  app.isStarting = true
  void useUserStore().updateUserData()
  const answer = await app.init()
  app.isStarting = false
  if (!answer) error('NetworkError')
  else if (answer.error !== 0) error('InitError', answer.msg)
  else if (!answer.data?.template?.home) error('TemplateError')
  else if ($platform.name === 'WechatOfficialAccount') (await import('./providers')).startOfficialAccount()
}
