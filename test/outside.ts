import { vi } from 'vitest'

/** Keeps what the app opens outside from opening. A browser allows it only right after a tap; else the user is asked. */
export function watchOutside({ tapped = true } = {}) {
  vi.spyOn(navigator, 'userActivation', 'get').mockReturnValue({ isActive: tapped, hasBeenActive: true })
  return vi.spyOn(window, 'open').mockClear().mockReturnValue(null)
}
