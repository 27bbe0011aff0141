/** iPhones and iPads are "ios", everything else counts as "android". */
export const platform = (): 'ios' | 'android' => (/iPhone|iPad/.test(navigator.userAgent) ? 'ios' : 'android')

/** WeChat's own browser. Its mini-programs show pages too, but let them ask nothing. */
export const isInWeChat = () => /micromessenger/i.test(navigator.userAgent) && !/miniprogram/i.test(navigator.userAgent)

/** Runs once the page has been drawn and nothing else is to be done. */
export const whenIdle = (run: () => void) =>
  'requestIdleCallback' in window ? requestIdleCallback(run, { timeout: 3000 }) : setTimeout(run, 500)

/** A desktop shows the phone as a column. */
export const screenWidth = () => document.querySelector('.host-phone')!.clientWidth

/**
 * Code that a tap needs; nothing where it can't be had. A browser may remember that, or a new version has taken its
 * place: who taps again gets a new start, which alone helps then.
 */
export function codeOnTap<Code>(load: () => Promise<Code>) {
  let hasFailed = false
  return async () => {
    try {
      return await load()
    } catch {
      if (hasFailed && navigator.onLine) location.reload()
      hasFailed = true
    }
  }
}

/** The number on the app's icon; 0 takes it away. Browsers draw one only for an app on the home screen. */
export const setIconBadge = (count: number) => void navigator.setAppBadge?.(count).catch(() => {})

/** Bytes that the app's files take on the phone. */
export const cacheSize = async () => (await navigator.storage?.estimate())?.usage ?? 0

export async function clearCache() {
  if (!('caches' in window)) return
  await Promise.all((await caches.keys()).map(name => caches.delete(name)))
}
