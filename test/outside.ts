import { expect, vi, type MockInstance } from 'vitest'

/**
 * Keeps what the app opens outside from opening: it gets a window as if it had. A browser allows it only right after a tap;
 * else the user is asked. The tests' own frame is nobody's, so that no page takes its place.
 */
export function watchOutside({ tapped = true } = {}) {
  vi.spyOn(window, 'frameElement', 'get').mockReturnValue(null)
  vi.spyOn(navigator, 'userActivation', 'get').mockReturnValue({ isActive: tapped, hasBeenActive: true })
  return vi
    .spyOn(window, 'open')
    .mockClear()
    .mockImplementation(() => ({ opener: window }) as Window)
}

/** The user comes back to the app from what it opened outside, which had hidden it. */
export function comeBack() {
  for (const value of ['hidden', 'visible']) {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }
}

/** Pays on the payment page that was opened last, and comes back. */
export async function payOutside(opened: MockInstance<typeof window.open>) {
  await expect.poll(() => opened.mock.calls).not.toEqual([])
  const paid = await fetch(String(opened.mock.lastCall![0]), { method: 'POST' })
  expect(await paid.text()).toContain('支付成功')
  comeBack()
}
