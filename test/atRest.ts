import { expect } from 'vitest'
import { currentPage, openPages } from '../host/stack'

/** Going back takes the browser a moment. A test that starts meanwhile would be taken along. */
export async function atRest() {
  const page = currentPage.value
  if (page) await expect.poll(() => history.state?.depth).toBe(openPages().length + page.covers.length)
}
