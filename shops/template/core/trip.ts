import { useEventListener } from '@vueuse/core'
import { parseJson } from '../../../host/text'

/** A way to WeChat's page and back, for a code that proves the user's account there. */
interface Trip {
  purpose: 'login' | 'bind'
  /** Where the user left. */
  returnUrl: string
  until: number
}
export type Purpose = Trip['purpose']

/** How long WeChat's page may take to bring the user back. */
const LONGEST = 10 * 60_000

/** Only this window knows of it: what a link opens in another is no way back. */
export function beginTrip(purpose: Purpose) {
  const trip: Trip = { purpose, returnUrl: location.href, until: Date.now() + LONGEST }
  sessionStorage.setItem('trip', JSON.stringify(trip))
}

/** Gives the trip that the user was on, once. */
export function endTrip() {
  const trip = parseJson<Trip>(sessionStorage.getItem('trip') ?? '')
  sessionStorage.removeItem('trip')
  return trip && Date.now() < trip.until ? trip : undefined
}

/** Who is here again without a code has given the trip up, also where the browser still had the page. */
export function giveUpTrips() {
  if (!location.hash.startsWith('#/pages/index/login')) endTrip()
  useEventListener(window, 'pageshow', ({ persisted }) => persisted && endTrip())
}
