import { readAddress } from './address'

/** The text that the app was opened with from outside; empty when it was started by itself, or loaded again. */
let text = (!history.state && new URLSearchParams(location.search).get('open')) || ''

/** Gives the text once, so that no link is followed twice. */
export function takeLaunchText() {
  const taken = text
  text = ''
  return taken
}

/** Hands the running app such a text, as the phone does when a link brings it to the front. */
export function openWithText(link: string) {
  text = link
  document.dispatchEvent(new Event('visibilitychange'))
}

/** What the start address says beside its page, which may be none of the app's. Asked before the first page opens. */
export const launchQuery = () => readAddress(location.hash.slice(1)).query
