/** iPhones and iPads are "ios", everything else counts as "android". */
export const platform = (): 'ios' | 'android' => (/iPhone|iPad/.test(navigator.userAgent) ? 'ios' : 'android')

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
