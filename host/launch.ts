import { currentPage } from './stack'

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

/** What the start address says beside its page. */
export const launchQuery = () => currentPage.value?.query ?? {}
