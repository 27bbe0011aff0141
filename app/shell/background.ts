import { whenIdle } from '../../host/system'
import { preloadVideos } from './cloud/handOver'
import { shopAddress } from './config'
import { followUser } from './followUser'
import { startMessaging } from './messaging/events'
import { im, imLogin } from './messaging/im'
import { useMessaging } from './messaging/store'
import { currentUser } from './session'

/** What runs behind the pages. The first of them doesn't wait for it, so it is a chunk of its own. */
export function startBackground() {
  startMessaging()
  followUser()
  // A page that waits for its chats may have signed in already, and what came then was heard by nobody.
  if (['syncing', 'ready'].includes(useMessaging().state)) im.logout()
  void imLogin(currentUser())
  void preloadVideos()
  if (import.meta.env.PROD) whenIdle(() => void fetchShop().catch(() => {}))
}

/** The first shop opens at once when the phone has what its page names. Hardly any file is one shop's own. */
async function fetchShop() {
  const address = new URL(shopAddress('shop'))
  // A browser keeps what another site sends for that site alone.
  if (address.origin !== location.origin) return
  const page = await (await fetch(address, { priority: 'low' })).text()
  const files = page.matchAll(/="([^"]+\.(?:js|css))"/g)
  await Promise.all([...files].map(([, file]) => fetch(new URL(file!, address), { priority: 'low' })))
}
