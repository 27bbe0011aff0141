import { writeAddress } from './address'
import { currentPage, push } from './stack'

type Values = Parameters<typeof writeAddress>[1]

/** Opens a page on top of the current one; it gets the values as texts. */
export const open = (path: string, query?: Values) => push(writeAddress(path, query))

/** Opens a page that lets the user choose something and hands it back. Nothing comes back when it is closed without a choice. */
export function openFor<T>(path: string, query?: Values): Promise<T | undefined> {
  open(path, query)
  const page = currentPage.value!
  return new Promise(settle => (page.answer = value => settle(value as T | undefined)))
}
