import { toast } from '../../../host/say'
import { _post, commit } from '../../shell/requests'

const STORE = 10

/** Follows a store, or no longer. Tells whether it was done. */
export async function toggleFollow(pid: number | string, isFollowed: boolean) {
  const done = !!(await commit(_post, 'user.favorite/add', { type: STORE, pid }))
  if (done) toast(isFollowed ? '取消关注' : '成功关注店铺', { icon: 'success', ms: 850 })
  return done
}
