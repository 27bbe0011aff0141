import { openWithText } from '../host/launch'
import { push } from '../host/push'
import { startApp } from './start'

startApp(document.querySelector('#app')!)

/** What only a phone does can be tried from the console. */
if (import.meta.env.DEV) Object.assign(window, { phone: { tap: push.tap, openWithText } })
