import { reactive } from 'vue'
import type { OpenPage } from '../../../host/stack'

interface Destination {
  text: string
  /** The user has chosen it: where the phone is matters no more. */
  isChosen: boolean
}

const destinations = new WeakMap<OpenPage, Destination>()

/** Where the blocks of a page deliver to. Another design makes new blocks, which go on with it. */
export function destinationOf(page: OpenPage) {
  const known = destinations.get(page) ?? reactive({ text: '杭州市', isChosen: false })
  destinations.set(page, known)
  return known
}
