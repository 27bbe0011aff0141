import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { getCurrentScope, onMounted } from 'vue'
import { readAddress } from '../../host/address'
import { launchQuery, takeLaunchText } from '../../host/launch'
import { toast } from '../../host/say'
import { push, switchTab } from '../../host/stack'
import { platform, whenIdle } from '../../host/system'
import { config, edition } from './config'
import { getPlain } from './direct'
import { getSceneData, parmsToObj } from './parameters'
import { startPush } from './push'
import { kept } from './session'
import { useStore } from './store'
import { BottomComponent } from './tabs'

/** How a launch link names the app, in front of what it opens. */
const SCHEME_LENGTH = 12

/** What the app does as it starts and each time it comes to the front. */
export function useLifecycle() {
  const store = useStore()
  const scope = getCurrentScope()!
  const later = (run: () => void, ms: number) => {
    if (scope.active) scope.run(() => useTimeoutFn(run, ms))
  }

  async function askPaySwitch() {
    const answer = await getPlain<boolean>('settings/openPayStatus')
    const on = answer?.data ?? false
    kept.set('ios_config', on)
    store.isIosStatus(!!on)
  }

  async function askReview() {
    const answer = await getPlain('settings/checkIosUpdate', { app_id: config.app_id, edition_number1: edition.code })
    if (answer) store.isIosShowStatus(store.isIos && answer.code !== 0)
  }

  /** The review's answer counts only together with the pay switch of the same start. */
  let reviewed: Promise<void> | undefined
  async function show() {
    later(() => followLink(takeLaunchText()), 50)
    const asked = askPaySwitch()
    if (platform() === 'ios') {
      await asked
      await (reviewed ??= askReview())
    }
    const { checkForUpdate } = await import('./updates')
    await checkForUpdate(later)
  }

  if (platform() !== 'ios') store.isIosShowStatus(false)
  BottomComponent()
  startPush()
  kept.remove('user_code_string')
  // Phones of old kept the videos of everybody who was looked at, until not even a login found room.
  if (!kept.text('copies')) kept.clear(kept.keys().filter(name => !/:\d+video_/.test(name)))
  keepReferrer(launchQuery())

  onMounted(() => {
    whenIdle(async () => {
      if (!scope.active) return
      void show()
      const { startBackground } = await import('./background')
      if (scope.active) scope.run(startBackground)
    })
  })
  useEventListener(document, 'visibilitychange', () => {
    if (document.visibilityState === 'visible') void show()
  })
  // Without a word a tap on what still has to be fetched would seem to do nothing.
  useEventListener(window, 'vite:preloadError', () => toast('网络异常，请稍后重试'))
}

/** A link that brought the app up names a page, or carries what a page waits for. */
function followLink(text: string) {
  const target = text.slice(SCHEME_LENGTH)
  if (!target) return
  if (target.includes('data?')) {
    kept.set('schemesData', parmsToObj(target))
    // The page that waits lies in the window that opened this one.
    return window.close()
  }
  const ways = readAddress(target).path.includes('reindex') ? [switchTab, push] : [push, switchTab]
  for (const open of ways) {
    try {
      return open(target)
    } catch {
      // The other way may fit; a link that names no page opens nothing.
    }
  }
}

/** The first referrer stays for good. */
export function keepReferrer(query: Record<string, string>) {
  const referrer = [query.referee_id, getSceneData(query).uid].find(id => Number(id) > 0)
  if (referrer && !kept.text('referee_id')) kept.set('referee_id', referrer)
}
