/** No other site's page can have them sent. */
const GUARD = `; samesite=strict${location.protocol === 'https:' ? '; secure' : ''}`

/** Cookies of the app's own origin; a back end's reach it through the same origin. */
export const cookies = {
  /** Each text is one cookie as a server would set it. */
  set(texts: string[]) {
    for (const text of texts) document.cookie = text + GUARD
  },
  clear() {
    for (const pair of document.cookie.split('; ')) {
      document.cookie = `${pair.split('=')[0]}=; path=/; max-age=0`
    }
  },
}
