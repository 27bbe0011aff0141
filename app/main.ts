import { openWithText } from '../host/launch'
import { push } from '../host/push'
import { askedAhead } from './shell/mainClient'
import { startApp } from './start'

void askedAhead().then(() => startApp(document.querySelector('#app')!))

/** What only a phone does can be tried from the console. */
if (import.meta.env.DEV) {
  void import('../host/signIn').then(({ sim }) => Object.assign(window, { phone: { tap: push.tap, openWithText, sim } }))
}
