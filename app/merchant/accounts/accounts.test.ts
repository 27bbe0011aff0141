/*
 * Binds a sub-account from start to finish: the form refuses to send the activation message until
 * a shop is chosen, then leads back to the list, where the new entry waits for activation.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

test('a sub-account belongs to one of the shops and is listed with it', async () => {
  const { screen } = await openApp('methes/pages/my/zzhgl/zzhgl', { stored: { ...signedIn, identity: '商家' } })
  const press = (name: string) => screen.getByRole('button', { name }).last().click()
  await press('绑定新账号')
  await screen.getByPlaceholder('请填写姓名').fill('陈可')
  await screen.getByPlaceholder('请填写手机号').fill('13957120418')
  await press('发送激活短信')
  await expect.element(screen.getByText('请选择店铺')).toBeVisible()
  await screen.getByPlaceholder('选择店铺').click()
  // Confirms the shop the picker offers first.
  await press('确定')
  await press('发送激活短信')
  await arrive('methes/pages/my/zzhgl/zzhgl')
  await expect.element(screen.getByRole('listitem')).toHaveTextContent('小满生活馆(总店)待激活')
})
