import { shallowRef } from 'vue'
import { onShow } from '../../host/page'
import { confirm, toast } from '../../host/say'
import { onUnconfirmed, readAgain } from '../../ui/outcome'
import { doLogin, PROFILE_LOGIN } from '../shell/login'
import { REFUSED } from '../shell/replies'
import { kept, token } from '../shell/session'
import { $theatreLogin, theatreUser, theatreUserIn, type TheatreUser } from '../shell/theatreSession'
import { facePicture, memberGet } from './server'

/** Their records are counted as they are asked for: an older one that comes late isn't shown in place of a newer. */
let asked = 0
let shown = 0

/** Who the page's user is at the theatre, and the way in for somebody who isn't signed in there. */
export function useMember() {
  const user = shallowRef(theatreUser())
  onShow(() => (user.value = theatreUser()))

  /** Goes by the app's login, which others get to first. The page then reads what is theirs. */
  async function signIn() {
    if (!token()) return doLogin(PROFILE_LOGIN)
    user.value = await $theatreLogin()
    if (user.value) readAgain()
  }

  /** Whether the user is signed in; anybody else is asked to. */
  function isMember() {
    // The app's login may have ended meanwhile.
    if ((user.value = theatreUser())) return true
    void confirm({ title: '温馨提示', text: '请先登录', confirm: '登录' }).then(agreed => void (agreed && signIn()))
    return false
  }

  /** Brings the record up to date, and gives it unless it couldn't be read. Only a refusal has words: nobody waits for it. */
  async function load() {
    const mine = ++asked
    const reply = theatreUser() && (await memberGet<TheatreUser>('user/index'))
    if (reply?.came === 'refusal') toast(reply.envelope.msg || REFUSED)
    const known = reply?.came === 'answer' ? theatreUserIn(reply.envelope.data) : undefined
    if (known && mine > shown) {
      shown = mine
      kept.set('userinfo', { ...known, isLogin: true })
      kept.set('avatar', facePicture(known.avatar))
    }
    user.value = theatreUser()
    return known
  }
  // Who has been to the app's login gets on from there.
  onUnconfirmed(() => (token() && !theatreUser() ? signIn() : load()))

  return { user, signIn, isMember, load }
}
