import { arrive } from './arrive'
import type { openApp } from './openApp'
import { login } from './signedIn'

/** Signs in on the login page that has opened, as the first seeded person or as another one. */
export async function signIn(screen: Awaited<ReturnType<typeof openApp>>['screen'], mobile = login.mobile) {
  await arrive('pages/login/openlogin')
  await screen.getByRole('checkbox').click()
  await screen.getByPlaceholder('请填写手机号').fill(mobile)
  await screen.getByPlaceholder('请填写验证码').fill(login.code)
  await screen.getByRole('button', { name: '登录', exact: true }).click()
}
