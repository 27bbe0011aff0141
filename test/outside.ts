import { vi } from 'vitest'

/**
 * Keeps what the app opens outside from opening: it gets a window as if it had. A browser allows it only right after a tap;
 * else the user is asked.
 */
export function watchOutside({ tapped = true } = {}) {
  vi.spyOn(navigator, 'userActivation', 'get').mockReturnValue({ isActive: tapped, hasBeenActive: true })
  return vi
    .spyOn(window, 'open')
    .mockClear()
    .mockImplementation(() => ({ opener: window }) as Window)
}
