/*
 * Covers how a voucher's text is read and how a merchant redeems it. A customer's page shows the
 * code, the token is then swapped for the merchant's in the same app, and the voucher is scanned
 * or typed. One run gets its answers, the other loses the first, which decides whether a repeat is
 * sent at once or asked about.
 */
import { expect, test } from 'vitest'
import { open } from '../../../host/navigate'
import { codeOn } from '../../../test/codeOn'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { kept } from '../../shell/session'
import { readVoucher } from './writeOffs'

// Each value needs a "#" on both sides of its own. In the third text #8601# uses up the middle
// one, so TG1 has no opening "#" and nothing is read. In the second the marker stands last, and
// #more# is a third match that is ignored. The fourth has both values but not the marker.
test.each([
  ['omtp://verify_code#8601##TG1#', { verify_code: '8601', order_no: 'TG1' }],
  ['#8601#and#TG1##more#omtp://verify_code', { verify_code: '8601', order_no: 'TG1' }],
  ['omtp://verify_code#8601#TG1#', undefined],
  ['https://example.com/#8601##TG1#', undefined],
])('the code %s stands for %o', (text, voucher) => expect(readVoucher(text)).toEqual(voucher))

test("a customer's voucher is scanned, and listed with its number masked; it can't be used again", async () => {
  const { screen, sentTo } = await openApp('vote/pages/order/pay/pay?meal_order_id=7007&type=1', { stored: signedIn })
  const voucher = await codeOn(screen.getByAltText('核销二维码'))
  expect(sentTo('douyin.User/getOrder')).toHaveLength(1)
  // From here on the merchant acts; the customer's token was needed only to show the voucher.
  kept.set('token', 'token-13800000002')
  open('pages/remy/writeoff')
  await expect.element(screen.getByText('还没有核销记录')).toBeVisible()
  for (const message of ['核销成功', '该券已核销，请勿重复核销']) {
    await screen.getByRole('button', { name: '扫码核销' }).click()
    await screen.getByLabelText('二维码内容').fill(voucher)
    await screen.getByRole('button', { name: '确定' }).click()
    await expect.element(screen.getByText(message)).toBeVisible()
    await expect.element(screen.getByText('138****0001 使用了')).toBeVisible()
  }
  // By its code it is the same voucher.
  open('pages/remy/inputwriteoff')
  await screen.getByPlaceholder('请输入核销码或订单号').fill(sentTo('omtp.order/verify')[0]!.data.verify_code!)
  await screen.getByRole('button', { name: '确定' }).click()
  // The typed code is sent too, though it was refused before: a clear answer leaves nothing to ask
  // about.
  await expect.poll(() => sentTo('omtp.order/verify')).toHaveLength(3)
  await expect.element(screen.getByText('该券已核销，请勿重复核销')).toBeVisible()
})

test('a voucher whose answer got lost is asked about, not refused, when it is scanned again or its code is typed', async () => {
  // The first call pops lost, later ones get undefined, so just one answer is withheld.
  const answers = [lost]
  const { screen, sentTo } = await openApp('vote/pages/order/pay/pay?meal_order_id=7007&type=1', {
    stored: signedIn,
    answers: { 'omtp.order/verify': () => answers.pop() },
  })
  const voucher = await codeOn(screen.getByAltText('核销二维码'))
  kept.set('token', 'token-13800000002')
  open('pages/remy/writeoff')
  async function scan() {
    await screen.getByRole('button', { name: '扫码核销' }).click()
    await screen.getByLabelText('二维码内容').fill(voucher)
    await screen.getByRole('button', { name: '确定' }).click()
  }
  await scan()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  // The voucher is listed although its answer never came: the back end had taken it.
  await expect.element(screen.getByText('138****0001 使用了')).toBeVisible()
  await scan()
  await screen.getByRole('button', { name: '再次提交' }).click()
  await expect.element(screen.getByText('刚才可能已经成功：该券已核销，请勿重复核销')).toBeVisible()
  // The second scan sent nothing until 再次提交 was pressed, so there are two requests, not three.
  expect(sentTo('omtp.order/verify')).toHaveLength(2)
  open('pages/remy/inputwriteoff')
  await screen.getByPlaceholder('请输入核销码或订单号').fill(sentTo('omtp.order/verify')[0]!.data.verify_code!)
  await screen.getByRole('button', { name: '确定' }).click()
  // Typed, the voucher lacks its order number, but writeOff tells repeats by the code alone and
  // asks all the same.
  await expect.element(screen.getByRole('button', { name: '再次提交' })).toBeVisible()
})
