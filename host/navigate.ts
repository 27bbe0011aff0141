import { writeAddress } from './address'
import { back, currentPage, push } from './stack'

type Values = Parameters<typeof writeAddress>[1]

/** Opens a page on top of the current one; it gets the values as texts. */
export const open = (path: string, query?: Values) => push(writeAddress(path, query))

/** Opens a page that lets the user choose something. Nothing comes back when it is closed without a choice. */
export function openFor<T>(path: string, query?: Values): Promise<T | undefined> {
  open(path, query)
  const page = currentPage.value!
  return new Promise(settle => (page.closed = () => settle(page.result as T | undefined)))
}

/** Closes the current page and gives its opener the value. */
export function handBack(value: unknown) {
  currentPage.value!.result = value
  back()
}
