import { shallowRef } from 'vue'
import { open } from '../../host/navigate'
import { onShow } from '../../host/page'
import { confirm } from '../../host/say'
import { kept, token } from '../shell/session'
import { $theatreLogin, theatreUser, type TheatreUser } from '../shell/theatreSession'
import { memberGet, toastUnlessOk, type TheatreAnswer } from './server'

/** The user went to the app's login from here. */
let isExpected = false

/** Who the page's user is at the theatre, and the way in for somebody who isn't signed in there. */
export function useMember() {
  const user = shallowRef(theatreUser())

  async function enter() {
    isExpected = false
    user.value = await $theatreLogin()
  }
  onShow(() => {
    user.value = theatreUser()
    if (isExpected && token() && !user.value) void enter()
  })

  async function signIn() {
    if (token()) await enter()
    if (user.value) return
    isExpected = true
    open('pages/login/login')
  }

  /** Whether the user is signed in; anybody else is asked to. */
  function isMember() {
    if (user.value) return true
    void confirm({ title: '温馨提示', text: '请先登录', confirm: '登录' }).then(agreed => void (agreed && signIn()))
    return false
  }

  /** Brings the record up to date, and gives it unless it couldn't be read. A session that the theatre has ended begins anew with the app's. */
  async function load() {
    const asker = theatreUser()?.token
    if (!asker) return
    const asked = memberGet<TheatreAnswer<TheatreUser>>('user/index')
    const answer = await asked
    // Who has left meanwhile leaves no session to the next user.
    if (!answer || theatreUser()?.token !== asker) return
    const isKnown = answer.code === 1 && !!answer.data
    if (isKnown) kept.set('userinfo', answer.data)
    const isFresh = isKnown || (!!token() && !!(await $theatreLogin()))
    if (!isFresh) await toastUnlessOk(asked)
    user.value = theatreUser()
    return isFresh ? user.value : undefined
  }

  return { user, signIn, isMember, load }
}
