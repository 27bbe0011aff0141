/*
 * Checks the dashboards of the roles: switching between them, the earnings they show, and the
 * deposit that a partner still owes. Where a test needs a course of events, its answers stand in
 * an array that `shift` empties request by request, so their order is the order of loading. The
 * `type` in a dashboard's address is the role's position on the entry list, not the type sent to
 * the back end.
 */
import { expect, test } from 'vitest'
import { openPages } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'

const dashboard = 'pages/remy/delivery/delivery_details'
/**
 * A successful answer with the fields common to the roles; `data` comes last and can override
 * them.
 */
const recordWith = (data: object) => ({ code: 1, data: { mobile: '13800000001', username: '林小满', ...data } })

test('the picker leads from role to role: to its dashboard in place, or to its form', async () => {
  // Position 1 is the company partner.
  const { screen } = await openApp(`${dashboard}?type=1`, { stored: signedIn })
  await expect.element(screen.getByText('68420.00')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '库存管理' })).toBeVisible()
  const choose = async (role: string, next: string) => {
    await screen.getByRole('button', { name: role, exact: true }).click()
    await screen.getByRole('dialog').getByText(next, { exact: true }).click()
    await screen.getByRole('button', { name: '确定' }).click()
  }
  // This user is a merchant already, so the dashboard changes without leaving the page.
  await choose('Velmar合伙人', '商家')
  await expect.element(screen.getByRole('button', { name: '分店管理' })).toBeVisible()
  await screen.getByRole('tab', { name: '小满生活馆（滨江店）' }).click()
  // One outlet's share, 27.00, against 90.00 for the outlets together.
  await expect.element(screen.getByText('今日收益：27.00')).toBeVisible()
  await screen.getByRole('tab', { name: '全部' }).click()
  await expect.element(screen.getByText('今日收益：90.00')).toBeVisible()
  // The user has not applied for this role, so the form opens instead.
  await choose('商家', '骑士合伙人')
  await arrive('pages/remy/subsidiary_settlement', { index: '2' })
})

test('earnings stand under the name of who earned them, or not at all', async () => {
  const earned = (today_money: string) => recordWith({ today_money, gmvList: { categories: [], series: { name: '', data: [] } } })
  // In turn: the first tab, the failed load of the second, and its retry.
  const answers = [earned('9.00'), new Response('', { status: 502 }), earned('70.00')]
  const { screen } = await openApp(`${dashboard}?type=3`, {
    stored: signedIn,
    answers: { 'takeaway.Salesman/getMydetail': () => answers.shift() },
  })
  await expect.element(screen.getByText('今日收益：9.00')).toBeVisible()
  await screen.getByRole('tab', { name: '团队收益' }).click()
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  // The amount of the first tab must not remain under the second tab's name after the failure.
  await expect.element(screen.getByText('今日收益：9.00')).not.toBeInTheDocument()
  await again.click()
  await expect.element(screen.getByText('今日收益：70.00')).toBeVisible()
})

test('what a pioneer has earned is what its lines come to', async () => {
  const { screen } = await openApp(`${dashboard}?type=3`, { stored: signedIn })
  await expect.element(screen.getByRole('region', { name: '我的收益' })).toHaveTextContent(/总收益（元） ?102.35/)
  await screen.getByRole('button', { name: '收益明细' }).click()
  // The first row holds the headings, and the last cell of the others holds the amount.
  const amounts = () =>
    screen
      .getByRole('row')
      .elements()
      .slice(1)
      .map(row => Number(row.lastElementChild!.textContent))
  // Polled because an empty table adds up to 0 until the lines arrive; compared loosely because
  // adding decimals leaves rounding errors.
  await expect.poll(() => amounts().reduce((sum, amount) => sum + amount, 0)).toBeCloseTo(102.35)
})

test('an unpaid deposit is asked for until it is paid', async () => {
  const unpaid = recordWith({ is_pay: 0, status: 1 })
  // The second record is for the load after coming back from the cashier.
  const records = [unpaid, recordWith({ is_pay: 1, status: 1 })]
  const { screen, sentTo } = await openApp(`${dashboard}?type=2`, {
    stored: signedIn,
    answers: {
      'takeaway.Company/getMyDetail': () => records.shift(),
      'takeaway.Shop/createOrder': { code: 1, data: { out_trade_no: 'T1', total_fee: '20000.00' } },
    },
  })
  const banner = screen.getByText('您还未支付押金，无法正常开展业务，请及时支付押金')
  await banner.click()
  await arrive('pages/order/member-payment', { from: 'channel', order_id: 'T1', pay_price: '20000.00' })
  // The dashboard's position 2 has become the role type 3.
  expect(sentTo('takeaway.Shop/createOrder')[0]!.data.type).toBe('3')
  history.back()
  await expect.element(banner).not.toBeInTheDocument()
})

// With the same record, takeaways go on to the cashier and hotels stay on the dashboard.
test.each([
  ['takeaway', dashboard, 'pages/order/member-payment'],
  ['hotel', 'pages/remy/hotel/delivery_details', 'pages/remy/hotel/delivery_details'],
])('a partner of the %s programme whose review waits for the deposit', async (kind, path, leadsTo) => {
  const { screen } = await openApp(`${path}?type=1`, {
    stored: signedIn,
    answers: {
      [`${kind}.Company/getMyDetail`]: recordWith({ is_pay: 0, status: 2 }),
      'takeaway.Shop/createOrder': { code: 1, data: { out_trade_no: 'T1', total_fee: '100000.00' } },
    },
  })
  // The hotel page is already the expected one, so `arrive` alone could pass before the record is
  // shown.
  if (kind === 'hotel') await expect.element(screen.getByText('营业额（元）')).toBeVisible()
  await arrive(leadsTo)
  // Two pages in both cases: the cashier takes the place of the dashboard instead of lying on top
  // of it, so going back does not lead into it again.
  expect(openPages()).toHaveLength(2)
})
