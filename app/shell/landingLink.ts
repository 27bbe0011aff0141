import { writeAddress } from '../../host/address'
import { config } from './config'

/** A link to the web site, which opens the app on this page. */
export function landingLink(path: string, query: Parameters<typeof writeAddress>[1]) {
  const pages_path = writeAddress(path, query).slice(1)
  return `${config.webSite}/#${writeAddress('pages/urlscheme/urlscheme', { pages_path })}`
}
