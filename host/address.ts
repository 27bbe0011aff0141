/** What a page gets from its address: decoded texts by name. */
export type Query = Record<string, string>

/** A stray "%" is taken as it stands: addresses also come from back ends and scanned codes. */
function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/**
 * Splits an address into the page's path, without a leading "/", and its query. Who adds a value from outside may take the
 * document's own query for the page's, and begin with "&".
 */
export function readAddress(address: string): { path: string; query: Query } {
  const cut = address.search(/[?&]/)
  const path = (cut < 0 ? address : address.slice(0, cut)).replace(/^\/+/, '')
  const query: Query = {}
  for (const piece of cut < 0 ? [] : address.slice(cut + 1).split('&')) {
    const equals = piece.indexOf('=')
    const name = decode(equals < 0 ? piece : piece.slice(0, equals))
    if (name) query[name] = equals < 0 ? '' : decode(piece.slice(equals + 1))
  }
  return { path, query }
}

/** The address of a page with each value encoded once; absent values are left out. */
export function writeAddress(path: string, query: Record<string, string | number | boolean | null | undefined> = {}) {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
  const whole = `/${path.replace(/^\/+/, '')}`
  return pairs.length ? `${whole}?${pairs.join('&')}` : whole
}
