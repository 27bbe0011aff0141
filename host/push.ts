interface Notification {
  /** The custom content, on iOS the message's `custom` field. */
  custom?: string
}

let tapped: (notification: Notification) => void = () => {}

/** A browser is not registered for push; a notification's tap reaches the app through `tap`. */
export const push = {
  /** Gives the registration's token. */
  register: (): Promise<string> => Promise.reject(new Error('no push service')),
  onTapped: (listener: typeof tapped) => (tapped = listener),
  tap: (notification: Notification) => tapped(notification),
}
