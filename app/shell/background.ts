import { preloadVideos } from './cloud/videos'
import { followUser } from './followUser'
import { startMessaging } from './messaging/events'
import { imLogin } from './messaging/im'
import { currentUser } from './session'

/** What runs behind the pages. The first of them doesn't wait for it, so it is a chunk of its own. */
export function startBackground() {
  startMessaging()
  followUser()
  void imLogin(currentUser())
  void preloadVideos()
}
