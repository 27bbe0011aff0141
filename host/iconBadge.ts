/** The number on the app's icon; 0 takes it away. Browsers draw one only for an app on the home screen. */
export const setIconBadge = (count: number) => void navigator.setAppBadge?.(count).catch(() => {})
