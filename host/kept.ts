import { parseJson } from './text'

/** Where a full or forbidden store would lose a value, it lives as long as the document. */
const spare = new Map<string, string>()

/** A browser may forbid it: there is none then, or reading it throws. */
function disk() {
  try {
    return window.localStorage as Storage | null
  } catch {
    return null
  }
}

/** The keys of the copies, the latest first, and how much the phone keeps of them: so many, with so many characters in all. */
const COPIES = 'copies'
const MOST = 200
const ROOM = 1_000_000

/** Values kept on the phone: texts as they are, everything else as JSON text. */
export function createKept(prefix: string) {
  const read = (key: string) => spare.get(prefix + key) ?? disk()?.getItem(prefix + key)
  return {
    /** As the browser knows it. */
    name: (key: string) => prefix + key,
    /** The empty text when nothing is kept. */
    text: (key: string) => read(key) ?? '',
    /** Nothing when none is kept or it can't be read. */
    value: <T>(key: string) => parseJson<T>(read(key) ?? ''),
    /** An absent value leaves nothing. */
    set(key: string, value: unknown) {
      if (value === undefined) return this.remove(key)
      const text = typeof value === 'string' ? value : JSON.stringify(value)
      try {
        disk()!.setItem(prefix + key, text)
        spare.delete(prefix + key)
      } catch {
        disk()?.removeItem(prefix + key)
        spare.set(prefix + key, text)
      }
    },
    /** For what a back end knows too: the oldest of them make way for the latest. */
    setCopy(key: string, value: unknown) {
      this.set(key, value)
      const others = (this.value<string[]>(COPIES) ?? []).filter(other => other !== key)
      let room = ROOM - this.text(key).length
      const staying = others.filter((other, at) => (room -= this.text(other).length) >= 0 && at < MOST - 1)
      this.remove(...others.filter(other => !staying.includes(other)))
      this.set(COPIES, [key, ...staying])
    },
    remove(...keys: string[]) {
      for (const key of keys) {
        spare.delete(prefix + key)
        disk()?.removeItem(prefix + key)
      }
    },
    keys: () => [...Object.keys(disk() ?? {}), ...spare.keys()].filter(key => key.startsWith(prefix)),
    /** Takes all but some names; without a prefix that is everything that lies at the origin. */
    clear(staying: string[]) {
      for (const key of this.keys()) if (!staying.includes(key)) this.remove(key.slice(prefix.length))
    },
  }
}
