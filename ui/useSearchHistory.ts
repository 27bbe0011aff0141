import { ref } from 'vue'
import type { createKept } from '../host/kept'

/** So many words are remembered. */
const MOST = 10

/** The words searched for last, the newest first, kept on the phone under a key. */
export function useSearchHistory(kept: ReturnType<typeof createKept>, key: string) {
  const before = kept.value<string[]>(key)
  const words = ref(Array.isArray(before) ? before : [])

  function add(word: string) {
    if (!word) return
    words.value = [word, ...words.value.filter(other => other !== word)].slice(0, MOST)
    kept.set(key, words.value)
  }

  function clear() {
    words.value = []
    kept.remove(key)
  }

  return { words, add, clear }
}
