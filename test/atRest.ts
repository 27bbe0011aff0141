import { expect } from 'vitest'
import { currentPage, openPages } from '../host/stack'

/** What a test opens by itself enters the browser's history as if the user had asked for it. */
export const touch = () => window.dispatchEvent(new Event('pointerup'))

/** Travelling takes the browser a moment. A test that starts meanwhile would be taken along. */
export async function atRest() {
  const page = currentPage.value
  if (!page) return
  touch()
  await expect.poll(() => history.state?.depth).toBe(openPages().length + page.covers.length)
}
