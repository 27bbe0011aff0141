import { createKept } from '../../../host/kept'
import { build } from './build'

const all = createKept('')

/** What the shops keep, under bare names. Names with a colon are the phone app's, which may live at the same origin. */
export const kept = { ...all, keys: () => all.keys().filter(key => !key.includes(':')) }

export const sessionToken = () => kept.text(build.tokenKey)
/** Under which name the phone keeps whose login it is. Tokens don't tell: they are renewed. */
export const memberKey = () => `${build.tokenKey}Of`
/** Kept from a login until its member is known: it may not be that of the one before. */
export const newLoginKey = () => `${build.tokenKey}New`
/** The number of that member as a text; empty until it is known. */
export const memberId = () => (kept.text(newLoginKey()) ? '' : kept.text(memberKey()))

const ownNames = ['shareLog', 'searchHistory', 'modal-store', 'socketUserToken', 'socketSessionId'] as const
/** Under which name the phone keeps what is this shop's alone: another may be open beside it. */
export const own = (name: (typeof ownNames)[number]) => `${build.tokenKey}.${name}`

/** These had common names once, which held what is of the shop that was open last. */
export function renameKept() {
  const last = kept.text('lastShop') || build.tokenKey
  for (const name of ownNames) if (kept.text(name)) kept.set(`${last}.${name}`, kept.text(name))
  kept.remove('lastShop', ...ownNames)
}
