import { parseJson } from '../../../host/text'

/** A way to WeChat's page and back, for a code that proves the user's account there. */
interface Trip {
  purpose: 'login' | 'bind'
  /** Stands in the address that leads back, so that no link that somebody sends can pass for it. */
  secret: string
  /** Where the user left. */
  returnUrl: string
}
export type Purpose = Trip['purpose']

/** The address that leads back from a trip, and what notes that the user leaves on it. */
export function planTrip(purpose: Purpose) {
  const secret = crypto.getRandomValues(new Uint32Array(4)).join('')
  const back = new URL(location.href)
  back.searchParams.set('trip', secret)
  back.hash = '/pages/index/login'
  const leave = () => sessionStorage.setItem('trip', JSON.stringify({ purpose, secret, returnUrl: location.href } satisfies Trip))
  return { back: back.href, leave }
}

/**
 * Gives the trip that has led here, once. Its secret is worth nothing then, and stays in the address: WeChat on iOS knows a
 * document by the one that it was opened at.
 */
export function endTrip() {
  const trip = parseJson<Trip>(sessionStorage.getItem('trip') ?? '')
  if (!trip || trip.secret !== new URLSearchParams(location.search).get('trip')) return
  sessionStorage.removeItem('trip')
  return trip
}
