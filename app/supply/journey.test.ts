/*
 * Follows two users through whole journeys against the simulated back end, which remembers what
 * earlier steps did. The first is refused a publication, has an account reviewed and then
 * publishes; the second is refused a selection twice, for different reasons, before it succeeds.
 * The steps build on one another and can't be reordered, and the wait for the review is skipped by
 * moving the back end's clock.
 */
import { expect, test } from 'vitest'
import { delays, pass } from '../../backend/world/clock'
import { open } from '../../host/navigate'
import { arrive } from '../../test/arrive'
import { openAsNewUser } from '../../test/newUser'
import { openApp, signedIn } from '../../test/openApp'
import { kept } from '../shell/session'

const picture = new File(['<svg xmlns="http://www.w3.org/2000/svg"/>'], 'account.svg', { type: 'image/svg+xml' })

test('an influencer finds goods, has an account reviewed and publishes the goods’ video with it', async () => {
  const { screen } = await openApp('pages/live/supply/productSupply', { stored: signedIn })
  // Exact, because 发布视频 is also part of 已发布视频.
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  // Needed twice: the first run meets the demand for an account, the second publishes.
  const publish = async () => {
    await tap('发布视频')
    await screen.getByRole('radio', { name: '快手' }).click()
    await tap('我已知晓，去发布')
  }
  await screen.getByRole('article').filter({ hasText: '桂花乌龙茶包' }).getByRole('button', { name: '发布视频' }).click()
  await publish()

  await expect.element(screen.getByText('需要成为电商达人才可以参与任务')).toBeVisible()
  // Each round waits for its own preview, the first and then the second, so that one upload is
  // done before the next begins.
  for (const at of [0, 1]) {
    await screen.getByLabelText('上传图片').first().upload(picture)
    await expect.element(screen.getByRole('button', { name: '查看图片' }).nth(at)).toBeVisible()
  }
  for (const field of ['快手绑定手机号', '快手id', '快手号'])
    await screen.getByPlaceholder(`请输入${field}`, { exact: true }).fill('13800000001')
  await tap('提交')
  await tap('我已知晓')
  // Without this jump the application would still be under review and the second publish would be
  // refused.
  pass(delays.review)

  await publish()
  await expect.element(screen.getByText('发布成功，由于快手平台有延迟')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '已发布视频' })).toBeDisabled()
  await tap('返回')
  await expect.element(screen.getByRole('article').filter({ hasText: '桂花乌龙茶包' })).toBeVisible()
})

test('who runs shops for merchants selects goods, once they have told of the business', async () => {
  const { screen, press, fill } = await openAsNewUser()
  open('pages/live/supply/productSupply')
  const select = () => screen.getByRole('button', { name: '加选品车' }).first().click()
  await select()
  await expect.element(screen.getByText('首页 → 开通店铺')).toBeVisible()
  // Pays through the back end directly, as the payment pages aren't the matter here. The token
  // ties the order to the user who is signed in, and its number is what the second request pays.
  const paid = await fetch(`/api/supplier.Apply/createOrder?pay_id=13&token=${kept.text('token')}`, { method: 'POST' })
  const { data } = (await paid.json()) as { data: { out_trade_no: string } }
  await fetch(`/api/pay/page?order_no=${data.out_trade_no}`, { method: 'POST' })

  // The question from the first try is still open and has to be closed before the button can be
  // tapped again.
  await press('我再想想')
  await select()
  // Now that the user has paid, the refusal is a different one: only state -2 in selection.ts
  // leads to this form.
  await press('完善商家资料')
  await fill('请填商户名称', '晚风代运营')
  // Exact, or the placeholder 请填联系人电话 would match too.
  await screen.getByPlaceholder('请填联系人', { exact: true }).fill('小青')
  await fill('请填联系人电话', '13666668888')
  await press('保存')
  await arrive('pages/live/supply/productSupply')
  // Here the selection works as soon as the form is saved; no time has to pass.
  await select()
  await expect.element(screen.getByText('成功加入选品车!')).toBeVisible()
})
