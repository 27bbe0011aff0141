/*
 * Opens the app on its login page, fills in a number and a code, and agrees to what the first
 * press of 登录 brings up, so that the second press signs in. The stored identity decides which page
 * must then arrive.
 */
import { arrive } from './arrive'
import { openApp, type Start } from './openApp'

/** Signs somebody in who has never been here, as they would by themselves. */
export async function openAsNewUser(start: Start = {}) {
  const app = await openApp('pages/login/openlogin', start)
  const { screen } = app
  const press = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).last().click()
  const fill = (placeholder: string, text: string) => screen.getByPlaceholder(placeholder).fill(text)
  await fill('请填写手机号', '13666668888')
  await fill('请填写验证码', '123456')
  await press('登录')
  await press('同意')
  await press('登录')
  await arrive(start.stored?.identity === '商家' ? 'pages/pages/index/index' : 'pages/reindex/reindex')
  return { ...app, press, fill }
}
