/*
 * Turns a point and its name into a map address that suits the platform, and passes on what
 * `openOutside` tells.
 */
import { openOutside } from './outside'
import { platform } from './system'

interface Location {
  latitude: number
  longitude: number
  name: string
}

/** Shows a place in the phone's own map. */
export function openLocation({ latitude, longitude, name }: Location) {
  const place = `${latitude},${longitude}`
  // An `&` or `#` in a name would otherwise end it early.
  const query = encodeURIComponent(name)
  return openOutside(platform() === 'ios' ? `maps://?ll=${place}&q=${query}` : `geo:${place}?q=${place}(${query})`)
}
