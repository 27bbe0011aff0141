/*
 * Follows the memberships around shops on Douyin from their sales chart through the purchase in
 * the cashier to the application as a supplier. The page is opened with a `type`, and answers
 * about payment and application are replaced where a test needs a certain state.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn } from '../../../test/openApp'

test('the chart follows the period and keeps what it shows under one without figures', async () => {
  const { screen } = await openApp('pages/reindex/gmv-details')
  const chart = screen.getByRole('img', { name: '抖店、商城' })
  const drawn = () => (chart.element() as HTMLCanvasElement).toDataURL()
  /** Charts move into place. */
  async function atRest(before?: string) {
    let last = ''
    // `last` on the left is read before the assignment on the right, so each poll compares the
    // previous picture with the present one. Two equal looks, 200 ms apart, count as rest. With
    // `before` given, the old picture is not mistaken for the new one at rest.
    await expect.poll(() => drawn() !== before && last === (last = drawn()), { interval: 200 }).toBe(true)
    return last
  }
  await expect.element(chart).toBeVisible()
  const blank = drawn()
  const day = await atRest(blank)
  await screen.getByRole('tab', { name: '7天' }).click()
  const week = await atRest(day)
  await screen.getByRole('tab', { name: '30天' }).click()
  await expect.element(screen.getByRole('tab', { name: '30天' })).toHaveAttribute('aria-selected', 'true')
  // No `before` here: the picture is expected to stay that of the week, and waiting for another
  // would never end. The selected tab shows that the tap has worked.
  expect(await atRest()).toBe(week)
})

test('a membership is bought in the cashier once, and asks for the business next', async () => {
  const { screen, sentTo } = await openApp('pages/reindex/my_doudian?type=1', { stored: signedIn })
  const tap = (name: string) => screen.getByRole('button', { name }).click()
  await tap('完善信息')
  await expect.element(screen.getByText('请先成为商户代运营')).toBeVisible()
  await tap('立即开通')
  await screen.getByLabelText('支付密码').fill('258036')

  await expect.element(screen.getByText('请补充完整您的供应商信息')).toBeVisible()
  await expect.element(screen.getByText(/到期时间: 20\d\d-\d\d-\d\d 到期/)).toBeVisible()
  await tap('立即续费')
  await expect.element(screen.getByText('请勿重复购买')).toBeVisible()
  // The tap on 立即续费 must not have created a second order.
  expect(sentTo('supplier.Apply/createOrder').map(({ data }) => data.pay_id)).toEqual(['13'])
  await tap('完善信息')
  await arrive('pages/live/supply/supplychain', { type: '3' })
})

test('who has paid buys nothing again while the back end has yet to hear of it', async () => {
  const { screen, sentTo } = await openApp('pages/reindex/my_doudian?type=1', {
    stored: signedIn,
    answers: { 'supplier.Apply/isPay': { code: 1, data: { is_pay: 0, end_time: '' } } },
  })
  await screen.getByRole('button', { name: '立即开通' }).click()
  await screen.getByLabelText('支付密码').fill('258036')
  await expect.element(screen.getByText('请补充完整您的供应商信息')).toBeVisible()
  // `isPay` still answers 0 after the payment, so the page has to remember by itself that it was
  // made.
  await screen.getByRole('button', { name: '立即开通' }).click()
  await expect.element(screen.getByText('请勿重复购买')).toBeVisible()
  expect(sentTo('supplier.Apply/createOrder')).toHaveLength(1)
})

test('nobody is said to be no member when that could not be read', async () => {
  const { screen } = await openApp('pages/reindex/my_doudian', { stored: signedIn, answers: { 'supplier.Apply/isPay': lost } })
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
  await expect.element(screen.getByText('未开通')).not.toBeInTheDocument()
})

const FORM = 'pages/live/supply/supplychain'
const DETAILS = 'pages/live/supply/mysupply'
// States 0 and 1 share a page and differ in the message. State 2 takes the reason along to the
// form, and state 3 stays where it is. An empty message is not checked.
test.each([
  [0, DETAILS, { type: '4' }, '商户审核中!'],
  [1, DETAILS, { type: '4' }, ''],
  [2, FORM, { type: '4', content: '执照不清晰' }, ''],
  [3, 'pages/reindex/my_doudian', { type: '2' }, '请联系客服'],
])('an application in state %i leads to %s', async (status, path, query, message) => {
  const { screen } = await openApp('pages/reindex/my_doudian?type=2', {
    stored: signedIn,
    answers: {
      'supplier.Apply/isPay': { code: 1, data: { is_pay: 1, end_time: '2027-01-01' } },
      'supplier.Apply/detail': { code: 1, data: { detail: { status, content: '执照不清晰' } } },
    },
  })
  await expect.element(screen.getByText('已开通')).toBeVisible()
  await screen.getByRole('button', { name: '完善信息' }).click()
  if (message) await expect.element(screen.getByText(message)).toBeVisible()
  await arrive(path, query)
})
