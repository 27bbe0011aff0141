/** Bytes that the app's files take on the phone. */
export const cacheSize = async () => (await navigator.storage?.estimate())?.usage ?? 0

export async function clearCache() {
  if (!('caches' in window)) return
  await Promise.all((await caches.keys()).map(name => caches.delete(name)))
}
