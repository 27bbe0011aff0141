/*
 * Signs in with the phone's own number. The grant from the phone goes to the cloud, which turns it
 * into a number; that number goes to the back end, and the user who comes back gets a session.
 */
import { toast } from '../../../host/say'
import { oneClick, type Grant } from '../../../host/signIn'
import { cloudSend } from '../../shell/cloud/cloud'
import { askQuietly, loginPost } from '../../shell/requests'
import { kept } from '../../shell/session'
import { login, openSession } from './openSession'

const texts = { confirm: '本机号码一键登录', before: '我已阅读并同意', after: '并使用本机号码登录' }

async function useGrant(authResult: Grant) {
  const answer = await askQuietly<{ phoneNumber: string }>(cloudSend, 'use_strict', authResult)
  if (!answer) return toast('获取手机号失败')
  // With no referee kept the text is empty, and undefined leaves the field out.
  const sent = { mobile: answer.phoneNumber, appid: 10002, authResult, referee_id: kept.text('referee_id') || undefined }
  const user = await login(loginPost, 'user.useropen/noPasswordLogin', sent)
  if (user) openSession(user, 'oneClick')
}

/** The phone offers its own number for signing in with one tap. */
export const autoLogin = () => oneClick(texts, () => toast('请同意服务条款'), useGrant)
