import { writeAddress } from './address'
import { currentPage, isTab, push, switchTab } from './stack'

type Values = Parameters<typeof writeAddress>[1]

/** Opens a page on top of the current one, or switches to it where it is a tab; it gets the values as texts. */
export function open(path: string, query?: Values) {
  const show = isTab(path) ? switchTab : push
  show(writeAddress(path, query))
}

/** Opens a page that lets the user choose something and hands it back. Nothing comes back when it is closed without a choice. */
export function openFor<T>(path: string, query?: Values): Promise<T | undefined> {
  open(path, query)
  const page = currentPage.value!
  return new Promise(settle => (page.answer = value => settle(value as T | undefined)))
}
