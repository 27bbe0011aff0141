/*
 * One test follows a sub-account from its creation by a merchant, through its first sign-in, to a
 * voucher that it writes off and the status that the merchant then sees. Both people use the same
 * browser session, and the token in kept decides who is acting.
 */
import { expect, test } from 'vitest'
import { open } from '../../../host/navigate'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { login } from '../../../test/signedIn'
import { kept } from '../../shell/session'

test('a sub-account belongs to one of the shops, and takes its vouchers once its owner has signed in', async () => {
  const { screen } = await openApp('methes/pages/my/zzhgl/zzhgl', { stored: { ...signedIn, identity: '商家' } })
  const press = (name: string) => screen.getByRole('button', { name }).last().click()
  await press('绑定新账号')
  await screen.getByPlaceholder('请填写姓名').fill('陈可')
  await screen.getByPlaceholder('请填写手机号').fill('13957120418')
  await press('发送激活短信')
  // A shop is required. The name and phone number stay in the form, so choosing one is all that is
  // missing.
  await expect.element(screen.getByText('请选择店铺')).toBeVisible()
  await screen.getByRole('button', { name: '选择店铺' }).click()
  await press('确定')
  await press('发送激活短信')
  await arrive('methes/pages/my/zzhgl/zzhgl')
  // The head shop has no branch name, so branchText puts 总店 in the brackets.
  await expect.element(screen.getByRole('listitem')).toHaveTextContent('小满生活馆(总店)待激活')

  const body = new URLSearchParams({ mobile: '13957120418', code: login.code })
  // Signing in by text message is what activates the sub-account. It is done outside the pages, so
  // the token has to be set by hand below.
  await fetch('/api/user.useropen/smslogin', { method: 'POST', body })
  kept.set('token', 'token-13957120418')
  open('pages/remy/inputwriteoff')
  await screen.getByPlaceholder('请输入核销码或订单号').fill('883757')
  await press('确定')
  await expect.element(screen.getByText('核销成功')).toBeVisible()
  // The merchant's token is put back before the list is opened, since the list is the merchant's.
  kept.set('token', signedIn.token)
  open('methes/pages/my/zzhgl/zzhgl')
  await expect.element(screen.getByRole('listitem').last()).toHaveTextContent('已激活')
})
