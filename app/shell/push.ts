/*
 * Connects the phone's push service with the app's pages. `startPush` registers the phone and
 * stores its token, and on a tap parses the custom content, looks its type up in `targets` and
 * hands the resulting address to `gotoPage`.
 */
import { writeAddress } from '../../host/address'
import { push } from '../../host/push'
import { parseJson } from '../../host/text'
import { gotoPage } from './navigate'
import { kept } from './session'
import { HOME, MESSAGES_TAB, tabs } from './tabs'

/** The custom content of a notification. */
interface PushPayload {
  type: string
  params?: { task_id?: number | string }
}

const delivery = 'pages/remy/delivery/delivery_details'

/** The page that a notification opens, by its type. */
const targets = new Map<string, (params: PushPayload['params']) => string>([
  ['home', () => HOME],
  ['liveTask', params => writeAddress('pages/live/taskDetails', { id: params?.task_id })],
  ['takeaway_outlets', () => writeAddress(delivery, { type: 3 })],
  ['takeaway_shop', () => writeAddress(delivery, { type: 4 })],
  ['takeaway_company', () => writeAddress(delivery, { type: 1, name: 'takeaway_company' })],
  ['takeaway_delivery', () => writeAddress(delivery, { type: 2, name: 'takeaway_delivery' })],
  ['takeaway_entrance', () => 'pages/remy/delivery_settlement'],
])

/** Registers the phone and opens what a tapped notification is about. */
export function startPush() {
  // A failed registration is swallowed on purpose of the second handler: nothing is stored and no
  // rejection is left unhandled.
  push.register().then(
    token => kept.set('pushToken', token),
    () => {},
  )
  push.onTapped(({ custom }) => {
    // Only missing content leads to the messages; content that can't be used leaves the page as it
    // is.
    if (!custom) return gotoPage(tabs[MESSAGES_TAB]!.pagePath)
    const payload = parseJson<PushPayload | null>(custom)
    // The payload may be null, and '' is no key of the map, so both end without a target.
    const target = targets.get(payload?.type ?? '')
    if (target) gotoPage(target(payload?.params))
  })
}
