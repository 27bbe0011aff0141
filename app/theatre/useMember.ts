import { shallowRef } from 'vue'
import { onShow } from '../../host/page'
import { confirm } from '../../host/say'
import { onUnconfirmed } from '../../ui/outcome'
import { doLogin, PROFILE_LOGIN } from '../shell/login'
import { kept, token } from '../shell/session'
import { $theatreLogin, theatreUser, theatreUserIn, type TheatreUser } from '../shell/theatreSession'
import { memberGet, type TheatreAnswer } from './server'

/** The user went to the app's login from here. */
let isExpected = false

/** Who the page's user is at the theatre, and the way in for somebody who isn't signed in there. */
export function useMember() {
  const user = shallowRef(theatreUser())

  async function enter() {
    isExpected = false
    user.value = (await $theatreLogin()) || undefined
  }
  onShow(() => {
    user.value = theatreUser()
    if (isExpected && token() && !user.value) void enter()
  })

  async function signIn() {
    if (token()) await enter()
    if (user.value) return
    isExpected = true
    doLogin(PROFILE_LOGIN)
  }

  /** Whether the user is signed in; anybody else is asked to. */
  function isMember() {
    if (user.value) return true
    void confirm({ title: '温馨提示', text: '请先登录', confirm: '登录' }).then(agreed => void (agreed && signIn()))
    return false
  }

  /**
   * Brings the record up to date, and gives it unless it couldn't be read. A session that the theatre has ended begins anew
   * with the app's; who has none there either is no longer signed in.
   */
  async function load() {
    const asker = theatreUser()?.token
    if (!asker) return
    const answer = await memberGet<TheatreAnswer<TheatreUser>>('user/index')
    // Who has left meanwhile leaves no session to the next user.
    if (!answer || theatreUser()?.token !== asker) return
    const known = answer.code === 1 && theatreUserIn(answer.data)
    if (known) kept.set('userinfo', known)
    const fresh = known || (token() ? await $theatreLogin() : false)
    if (fresh === false) kept.remove('userinfo')
    user.value = theatreUser()
    return fresh || undefined
  }
  onUnconfirmed(load)

  return { user, signIn, isMember, load }
}
