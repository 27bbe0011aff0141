import { open } from '../../host/navigate'
import { openOutside } from '../../host/outside'
import { confirm, said } from '../../host/say'
import { openPages } from '../../host/stack'
import { platform } from '../../host/system'
import { config, edition } from './config'
import { getPlain } from './direct'
import { useStore } from './store'

export interface AppUpdateInfo {
  edition_number: number | string
  /** With `edition_silence` 1 a package that an installed app takes over by itself; a browser has nothing to do. */
  package_type: number
  edition_silence: number
  edition_url: string
  describe: string
}

const UPDATE_PAGE = 'pages/update/update'
/** Each return to the app asks again, but not over an open question. */
const isOpen = () => openPages().some(({ entry }) => entry.path === UPDATE_PAGE) || said.questions.length > 0

/** Asks for a newer edition. An iPhone's user is sent to the store, an Android's sees the update page. */
export async function checkForUpdate(later: (run: () => void, ms: number) => void) {
  const answer = await getPlain<AppUpdateInfo | null>('settings/checkAppUpdate', {
    process: 'production',
    edition_type: edition.appId,
    version_type: platform(),
    edition_number: edition.code,
  })
  const update = Number(answer?.code) === 1 ? answer!.data : null
  if (!update || !(Number(update.edition_number) > edition.code)) return
  if (Number(update.package_type) === 1 && Number(update.edition_silence) === 1) return
  useStore().update = update
  if (platform() === 'android') {
    later(() => isOpen() || open(UPDATE_PAGE, { obj: JSON.stringify(update) }), 3000)
  } else if (!useStore().isIosShow && !isOpen()) {
    const wanted = await confirm({
      title: '升级提示',
      text: update.describe || 'App有新版本更新，请前往APPstore进行升级更新！！！',
      confirm: '立即升级',
      confirmColour: '#EC8C3C',
      cancelColour: '#000000',
    })
    if (wanted) openOutside(config.appStoreUrl)
  }
}
