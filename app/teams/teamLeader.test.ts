/*
 * Opens the team leader page in a real browser with prepared answers and follows the purchase of a
 * membership up to the cashier. The type in the page's query decides which membership is shown and
 * ordered. What counts throughout is the number of requests to createOrder, since a second order
 * could mean a second payment.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { openApp, signedIn } from '../../test/openApp'
import { watchOutside } from '../../test/outside'

// The date stands in qvjx_title alone, so seeing it proves that type=2 reads the qvjx fields.
test("each library's team leaders buy their own membership, once per tap", async () => {
  const { screen, sentTo } = await openApp('pages/reindex/team_leader?type=2', {
    stored: signedIn,
    answers: {
      'team.team/getUserTeamStatus': { code: 1, data: { fyra: 0, fyra_title: '', qvjx: 1, qvjx_title: '2027-01-01' } },
    },
  })
  await expect.element(screen.getByText('2027-01-01到期')).toBeVisible()
  await expect.element(screen.getByText('添加100位团员')).toBeVisible()
  // The bare element is clicked twice in the same turn, before any answer can come. Awaited clicks
  // would leave the page time to move on in between.
  const renew = screen.getByRole('button', { name: '立即续费' }).element() as HTMLElement
  renew.click()
  renew.click()
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/order/member-payment')
  expect(currentPage.value!.query).toMatchObject({ paylisttype: '16', pay_price: '999.00' })
  // One entry shows that the second click ordered nothing, and its value that the order carries
  // the type of the query.
  expect(sentTo('supplier.leader/createOrder').map(({ data }) => data.type)).toEqual(['2'])
})

test('who is no team leader yet reads the price before the cashier asks for it', async () => {
  const { screen } = await openApp('pages/reindex/team_leader?type=1', { stored: signedIn })
  await expect.element(screen.getByRole('button', { name: /¥999\/年.*立即开通/ })).toBeVisible()
})

// Both ways leave the outcome open: one hands over to something outside the page, the other gets
// no usable answer.
test.each(['微信支付', '余额'])('who may have paid for the membership by %s is asked before it is ordered again', async way => {
  const opened = watchOutside()
  // A 504 doesn't tell whether the balance was charged, so the page can't take it for a refusal.
  const answers = { 'supplier.leader/balancePay': () => new Response('', { status: 504 }) }
  const { screen, sentTo } = await openApp('pages/reindex/team_leader?type=1', { stored: signedIn, answers })
  const buy = screen.getByRole('button', { name: /立即开通/ })
  const back = async () => {
    history.back()
    await arrive('pages/reindex/team_leader')
  }
  await buy.click()
  await screen.getByRole('radio', { name: way }).click()
  if (way === '余额') {
    await screen.getByLabelText('支付密码').fill('258036')
    await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
    // Back waits until it has been looked for what came of it.
    await expect.element(screen.getByRole('button', { name: '立即支付' })).not.toHaveClass('van-button--loading')
  } else {
    await screen.getByRole('button', { name: '立即支付' }).click()
    await expect.poll(() => opened).toHaveBeenCalled()
  }
  await back()
  await buy.click()
  // Who says they have paid gets a notice and no new order, so the count stays at 1. Only the
  // answer that they haven't, further down, raises it to 2.
  await screen.getByRole('button', { name: '已完成付款' }).click()
  await expect.element(screen.getByText('付款到账后自动生效，请稍后再看')).toBeVisible()
  expect(sentTo('supplier.leader/createOrder')).toHaveLength(1)
  await buy.click()
  await screen.getByRole('button', { name: '还没有，去付款' }).click()
  await arrive('pages/order/member-payment')
  expect(sentTo('supplier.leader/createOrder')).toHaveLength(2)
})

// The query has no type here. The benefits are awaited first, as the button would also be missing
// from a page that isn't drawn yet.
test('without a library there is no membership to buy', async () => {
  const { screen } = await openApp('pages/reindex/team_leader', { stored: signedIn })
  await expect.element(screen.getByText('我是团队长权益')).toBeVisible()
  await expect.element(screen.getByText('立即开通')).not.toBeInTheDocument()
})
