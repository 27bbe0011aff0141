import { $platform } from './platform'
import { error } from './router'
import { useAppStore } from './stores/app'
import { useUserStore } from './stores/user'

/** Fills the stores: as the shop starts, and when the user tries again after that failed. */
export async function kelpInit() {
  void useUserStore().updateUserData()
  const answer = await useAppStore().init()
  if (!answer) error('NetworkError')
  else if (answer.error !== 0) error('InitError', answer.msg)
  else if (!answer.data?.template?.home) error('TemplateError')
  else if ($platform.name === 'WechatOfficialAccount') (await import('./providers')).startOfficialAccount()
}
