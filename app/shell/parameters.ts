import { readAddress, writeAddress } from '../../host/address'
import { kept } from './session'

/** The query of an address as it stands, nothing decoded. A text without "?" is all query. */
export function parmsToObj(url: string) {
  const pairs = url.slice(url.indexOf('?') + 1).split('&')
  return Object.fromEntries(pairs.map(pair => pair.split('=') as [string, string | undefined]))
}

/** What a shared link or its QR code carries under `scene`: the sharer's `uid`, the goods' `gid`. */
export const getSceneData = ({ scene = '' }: Record<string, string>) => readAddress(`?${scene}`).query

/** The query of a share link. */
export const getShareUrlParams = (fields: Parameters<typeof writeAddress>[1]) => writeAddress('', fields).slice(2)

/** What stands for this phone, drawn once for each purpose: a browser tells no number of its own. */
export function idOfPhone(name: string) {
  if (!kept.text(name)) kept.set(name, Array.from(crypto.getRandomValues(new Uint8Array(16)), hexadecimal).join(''))
  return kept.text(name)
}
const hexadecimal = (byte: number) => byte.toString(16).padStart(2, '0')

/** By this, visits of goods are counted. */
export const getVisitcode = () => idOfPhone('visitcode')
