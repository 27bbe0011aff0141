import { createKept } from '../../../host/kept'
import { build } from './build'

const all = createKept('')

/** What the shops keep, under bare names. Names with a colon are the phone app's, which may live at the same origin. */
export const kept = { ...all, keys: () => all.keys().filter(key => !key.includes(':')) }

export const sessionToken = () => kept.text(build.tokenKey)
/** Under which name the phone keeps whose login it is. Tokens don't tell: they are renewed. */
export const memberKey = () => `${build.tokenKey}Of`
/** The number of that member as a text; empty until it is known. */
export const memberId = () => kept.text(memberKey())

/** What each shop keeps for itself, though all do so under the same names. */
const ownNames = ['shareLog', 'searchHistory', 'modal-store']

function move(from: string, to: string) {
  kept.set(to, kept.text(from) || undefined)
  kept.remove(from)
}

/** Puts aside what another shop has kept that was open last, and takes back what is this one's. */
export function takeBack() {
  const last = kept.text('lastShop')
  kept.set('lastShop', build.tokenKey)
  if (!last || last === build.tokenKey) return
  for (const name of ownNames) {
    move(name, `${last}.${name}`)
    move(`${build.tokenKey}.${name}`, name)
  }
}
