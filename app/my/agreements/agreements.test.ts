/*
 * Checks that the privacy policy's text is shown to somebody signed out, and that the partner form
 * survives both its own check and a refusal by the back end.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { HOME } from '../../shell/tabs'

test('the privacy policy comes from the back end', async () => {
  const { screen } = await openApp('pages/sever/sever1')
  await expect.element(screen.getByText('我们只收集提供服务所必需的信息')).toBeVisible()
})

test('a city partner applies once everything is filled in; a refusal keeps the form', async () => {
  // Handed out in order, one for each request. The incomplete form must not use one up, or the
  // refusal would be gone before it is looked for.
  const answers = [
    { code: 2, msg: '该城市名额已满' },
    { code: 1, msg: '提交成功' },
  ]
  const { screen } = await openApp('pakagePages/pages/zhao', {
    stored: signedIn,
    answers: { 'user.partner/add': () => answers.shift()! },
  })
  const send = screen.getByRole('button', { name: '提交' })
  await screen.getByPlaceholder('请输入姓名').fill('林小满')
  await screen.getByPlaceholder('请输入年龄').fill('31')
  await screen.getByPlaceholder('请填写手机').fill('13800000001')
  await send.click()
  await expect.element(screen.getByText('请完善信息')).toBeVisible()
  await screen.getByPlaceholder('请填写从事行业').fill('餐饮')
  await send.click()
  await expect.element(screen.getByText('该城市名额已满')).toBeVisible()
  // Nothing is filled in again: the refused form still holds every field.
  await send.click()
  await expect.element(screen.getByText('添加成功')).toBeVisible()
  await expect.poll(() => currentPage.value!.entry.path).toBe(HOME)
})
