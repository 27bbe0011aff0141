import { oneOf, standIn } from './standIn'

/*
 * Ways to sign in that a phone has and a browser lacks. A build for users says so; while developing, a list of all that
 * can come of it stands in for the phone.
 */

export const NOT_INSTALLED = -1002

/** Asks WeChat for a code that the back end exchanges for the user. */
export const weChat = () =>
  oneOf<{ code?: string; failure?: { code: number; message: string } }>('微信授权', [
    { name: '允许，微信已绑定手机号', code: 'wechat-bound' },
    { name: '允许，微信未绑定手机号', code: 'wechat-new' },
    { name: '拒绝', failure: { code: -2, message: '您已取消微信授权' } },
    { name: '未安装微信', failure: { code: NOT_INSTALLED, message: '未安装微信客户端' } },
  ])

/** Asks Douyin for a code that a back end exchanges for the user; without one `msg` may tell why. */
export async function douyin(): Promise<{ authCode?: string; msg: string }> {
  // Only an answer that brings it back belongs to this request.
  const state = String(1000 + (crypto.getRandomValues(new Uint16Array(1))[0]! % 9000))
  const answer = await oneOf<{ state: string; authCode?: string; msg: string }>('抖音授权', [
    { name: '允许', state, authCode: 'douyin', msg: '' },
    { name: '允许，但回应的不是这次请求', state: '0', authCode: 'douyin', msg: '授权已失效，请重试' },
    { name: '拒绝', state, msg: '未获得抖音授权' },
  ])
  return answer.state === state ? answer : { msg: answer.msg }
}

/** Asks Apple for a token that a back end exchanges for the user. */
export const apple = async () =>
  (await oneOf<{ token?: string }>('Apple 登录', [{ name: '继续', token: 'apple' }, { name: '取消' }])).token

/** Asks WeChat for the user's phone number; a back end reads it from the code. */
export const phoneNumber = async () =>
  (await oneOf<{ code?: string }>('微信手机号', [{ name: '允许', code: 'wechat-bound' }, { name: '拒绝' }])).code

interface Profile {
  rawData: string
  encryptedData: string
  iv: string
  signature: string
}

/** Asks the user for their profile, which a back end can verify. */
export const userProfile = (purpose: string) =>
  oneOf<{ profile?: Profile }>(`获取你的昵称、头像，${purpose}`, [
    {
      name: '允许',
      profile: { rawData: '{"nickName":"周野"}', encryptedData: 'cHJvZmlsZQ==', iv: 'aXY=', signature: 'signature' },
    },
    { name: '拒绝' },
  ])

export interface OneClickTexts {
  confirm: string
  /** Around the terms that the user agrees to. */
  before: string
  after: string
}

/** Proves the phone's number to a back end; the app passes it on unread. */
export type Grant = Record<string, string>

/** What a phone has while developing, and a browser hasn't. */
export const sim = {
  /** WeChat and Douyin, which can be asked who the user is. */
  apps: import.meta.env.DEV,
  /** The phone's own number. Without one, nothing offers to sign in with it. */
  number: '',
  /** Tells a back end who uses the phone. */
  code: 'wechat-bound',
}

export const phoneCode = () => (import.meta.env.DEV ? sim.code : '')

/** Opens the phone's own screen for signing in with its number; it stays until the grant has been used. */
export async function oneClick(texts: OneClickTexts, untickedPress: () => void, use: (grant: Grant) => Promise<unknown>) {
  if (!import.meta.env.DEV || !sim.number) return
  const { default: OneClickScreen } = await import('./OneClickScreen.vue')
  await standIn(OneClickScreen, { number: sim.number, texts, untickedPress, use })
}
