import { createClient, type Data } from '../../host/client'
import { hideLoading, showLoading } from '../../host/say'
import { platform } from '../../host/system'
import { type CloudAccount, useCloudAccount } from './cloud/account'
import { storeInCloud } from './cloud/cloud'
import { config } from './config'
import type { ResponseEnvelope } from './replies'
import { token as currentToken } from './session'

/** The user's cloud account as the main back end knows it. */
interface ImUserinfo {
  newToken: string
  /** 1: this very request created the account. */
  is_reg: 0 | 1
  uid: string
  mobile: string
}

const client = createClient({ address: route => `${config.app_url}/api/${route}`, body: 'json' })

async function post<T>(route: string, token: string, fields?: Data) {
  const clientInfo = { platform: platform(), userAgent: navigator.userAgent, language: navigator.language }
  const { body } = await client('POST', route, { clientInfo, app_id: config.app_id, token, ...fields })
  return (body as ResponseEnvelope<T | undefined>).data
}

/** What the AI assistant grants a new account. */
const firstAllowances = { number: 20, openNum: 0, isvip: 0, inviteCode: 0, broadNumber: 0, endTime: null } as const

/**
 * Signs the user who has just logged in in to the cloud account. The app works on without it.
 * With a number just `bound` the cloud account learns of it.
 */
export async function login(token: string, avatarUrl: string, bound = false) {
  try {
    const account = await post<ImUserinfo>('user.Useropen/getImUserinfo', token)
    if (!account || token !== currentToken()) return
    await useCloudAccount().login(account.newToken)
    const mobile = String(account.mobile)
    if (bound) await useCloudAccount().save({ mobile })
    if (account.is_reg === 1) await updateAvatar(account, avatarUrl, { ...firstAllowances, mobile })
  } catch {
    // Refused or without an answer.
  }
}

/** Tells the main back end of a changed profile. */
export const update = (token: string, fields: Data) => void post('user.user/updateInfo', token, fields).catch(() => {})

/** Stores a picture as the avatar of the user's cloud account, and with it what else the record shall hold. */
export async function updateAvatar({ uid }: Pick<ImUserinfo, 'uid'>, address: string, more?: Partial<CloudAccount>) {
  const name = `${uid}${Date.now()}`
  showLoading('头像云存储更新中', { masks: true })
  const url = await storePicture(name, address).catch(() => undefined)
  hideLoading()
  // Another user may have signed in meanwhile.
  if (!url || useCloudAccount().record.uid !== uid) return
  const fields = { ...more, avatar_file: { extname: 'jpg', name, url } }
  await useCloudAccount().save(fields)
}

async function storePicture(name: string, address: string) {
  const answer = await fetch(address, { signal: AbortSignal.timeout(60_000) })
  const picture = await answer.blob()
  if (!picture.type.startsWith('image/')) return
  const reply = await storeInCloud(name, new File([picture], name, picture))
  if (reply.came === 'answer') return reply.envelope.data
}
