import { toast } from '../../../host/say'
import { apple, phoneCode, phoneNumber, weChat } from '../../../host/signIn'
import { weChatKit } from '../../../host/weChatKit'
import { $api, ask, commit } from './api'
import { kept, own } from './kept'
import { $platform, type Container } from './platform'
import { useAppStore } from './stores/app'
import { useUserStore } from './stores/user'
import { planTrip, type Purpose } from './trip'

const { third } = $api

/** What the back end gets about an outside account: under whose name, and JSON text that is encoded once more. */
const about = (platform: string, payload: object) => ({ platform, payload: encodeURIComponent(JSON.stringify(payload)) })

/** The user's WeChat account. `ask` gets a code that proves whose it is, unless the caller has one. */
const weChatAs = (platform: string, ask: (purpose: Purpose) => Promise<string | void>) => ({
  async login(given?: string) {
    const code = given || (await ask('login'))
    const shareInfo = kept.value(own('shareLog')) ?? {}
    if (!code || !(await commit(third.wechat.login({ ...about(platform, { code }), shareInfo })))) return false
    kept.remove(own('shareLog'))
    return true
  },
  async bind(given?: string) {
    const code = given || (await ask('bind'))
    return !!code && commit(third.wechat.bind(about(platform, { code })))
  },
  unbind: () => commit(third.wechat.unbind({ platform })),
  /** Binds the phone number that WeChat knows. */
  async bindUserPhoneNumber() {
    const code = await phoneNumber()
    return !!code && commit(third.wechat.bindUserPhoneNumber(about(platform, { code })))
  },
})

const OFFICIAL_ACCOUNT = 'officialAccount'

/** WeChat's browser asks on a page of WeChat's, which brings the code to the shop's login page. */
async function leaveFor(event: Purpose) {
  const { back: page, leave } = planTrip(event)
  const answered = await ask(third.wechat.oauthLogin<{ login_url?: string }>(about(OFFICIAL_ACCOUNT, { page, event })))
  if (!answered?.login_url) return
  leave()
  location.assign(answered.login_url)
}

const weChatIn: Record<Container, ReturnType<typeof weChatAs>> = {
  WechatOfficialAccount: weChatAs(OFFICIAL_ACCOUNT, leaveFor),
  WechatMiniProgram: weChatAs('miniProgram', async purpose => (purpose === 'login' ? phoneNumber() : phoneCode())),
  App: weChatAs('openPlatform', async () => {
    const { code, failure } = await weChat()
    if (failure) toast(failure.message)
    return code
  }),
  // A plain browser can't ask.
  H5: weChatAs('h5', async () => toast('请使用微信网页浏览器打开')),
}

const providers = {
  get wechat() {
    return weChatIn[$platform.name]
  },
  apple: {
    async login() {
      const token = await apple()
      return !!token && commit(third.apple.login(about('openPlatform', { token })))
    },
  },
}

export type ProviderName = keyof typeof providers

/** An account elsewhere that can sign in here. What it is asked to do resolves true once it is done. */
export const useProvider = <Name extends ProviderName = 'wechat'>(name = 'wechat' as Name) => providers[name]

/** What WeChat's browser needs as the shop starts: a login, where the operator wants one, and a signature. */
export function startOfficialAccount() {
  // Whom WeChat has just brought back isn't sent there again: their code may have been refused.
  const isReturning = $platform.landingPage.includes('pages/index/login')
  if (useAppStore().platform.auto_login && !useUserStore().isLogin && !isReturning) void useProvider().login()
  weChatKit.signBy(() => ask(third.wechat.jssdk(about(OFFICIAL_ACCOUNT, { url: location.href.split('#')[0] }))))
}
