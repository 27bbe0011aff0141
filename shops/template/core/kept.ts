import { createKept } from '../../../host/kept'
import { build } from './build'

/** What the shops keep, under bare names. */
export const kept = createKept('')

const ownNames = ['member', 'shareLog', 'searchHistory', 'modal-store', 'socketUserToken', 'socketSessionId'] as const
/** Under which name the phone keeps what is this shop's alone: another may be open beside it. */
export const own = (name: (typeof ownNames)[number]) => `${build.tokenKey}.${name}`

export const sessionToken = () => kept.text(build.tokenKey)
/** The number of who signed in last, as a text; empty until it is known. Tokens don't tell: they are renewed. */
export const memberId = () => kept.text(own('member'))

/** These had common names once. */
export function renameKept() {
  for (const name of ownNames) if (kept.text(name)) kept.set(own(name), kept.text(name))
  kept.remove(...ownNames)
}
