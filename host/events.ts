/** Carries named events with one value each between pages. */
export function createBus<Events extends object>() {
  const listeners = new Map<keyof Events, Set<(value: never) => void>>()
  return {
    /** Gives the way to stop listening. */
    on<Name extends keyof Events>(name: Name, listener: (value: Events[Name]) => void) {
      const heard = listeners.get(name) ?? new Set()
      listeners.set(name, heard.add(listener))
      return () => void heard.delete(listener)
    },
    emit<Name extends keyof Events>(name: Name, value: Events[Name]) {
      for (const listener of [...(listeners.get(name) ?? [])]) {
        try {
          listener(value as never)
        } catch (error) {
          reportError(error)
        }
      }
    },
  }
}
