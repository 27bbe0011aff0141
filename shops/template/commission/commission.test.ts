/*
 * Drives the commission pages in a browser, from a first application to the earnings, team and
 * orders of an agent. `openShop` starts the shop on a given page with a stored login, which
 * decides as whom the test looks at it. `answers` puts other replies in place of the usual ones,
 * as plain values or as functions that can change their mind during a test. Checks go by what the
 * screen shows and, through `sentTo`, by what was asked of the back end.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { back, currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'
import { pageShare } from '../core/share'
import { useUserStore } from '../core/stores/user'

const CENTRE = 'pages/commission/index'
/**
 * Someone who isn't an agent yet, unlike the login of `signedInAtShops`.
 */
const signedInAsApplicant = { shopToken: 'shop-1002' }

test('who still has to tell about themselves applies and is under review then', async () => {
  const { screen, sentTo } = await openShop('shop', CENTRE, { stored: signedInAsApplicant })
  await expect.element(screen.getByRole('dialog')).toHaveTextContent('请补充您的信息后提交审核')
  expect(useUserStore().agentInfo.total_income).toBe('0.00')
  await screen.getByRole('button', { name: '完善信息' }).click()

  // Submitted again and again with one more thing filled in, so that each click meets the next
  // missing one: agreement, name, card.
  const submit = screen.getByRole('button', { name: '提交审核' })
  await submit.click()
  await expect.element(screen.getByText('请同意申请协议')).toBeVisible()
  await screen.getByRole('checkbox').click()
  await screen.getByPlaceholder('请填写联系电话').fill('13800000002')
  await submit.click()
  await expect.element(screen.getByText('请填写真实姓名', { exact: true })).toBeVisible()
  await screen.getByPlaceholder('请填写真实姓名').fill('周野')
  await submit.click()
  await expect.element(screen.getByText('请上传身份证正面')).toBeVisible()
  const card = new File(['x'], 'card.png', { type: 'image/png' })
  await userEvent.upload(document.querySelector<HTMLElement>('input[type=file]')!, card)
  // Waits for the upload to start first: before that, "上传中" would be missing too, and the next
  // check would pass too early.
  await expect.poll(() => sentTo('file/api/upload')).toHaveLength(1)
  await expect.element(screen.getByText('上传中')).not.toBeInTheDocument()
  await submit.click()

  await expect.element(screen.getByRole('dialog', { name: '正在审核中' })).toBeVisible()
  // The first request already holds all three fields, so none of the incomplete attempts reached
  // the back end.
  expect(sentTo('commission.apply')[0]!.data.data).toMatchObject([
    { name: '真实姓名', value: '周野' },
    { name: '联系电话', value: '13800000002' },
    { name: '身份证正面', value: '/storage/1' },
  ])
})

test('a refused applicant applies again and reads what became of it', async () => {
  // Read anew by each request for the agent: 106 at first, 107 once an application has come in, 0
  // when the test sets it below.
  let error = 106
  const { screen } = await openShop('shop', CENTRE, {
    stored: signedInAtShops,
    answers: {
      'commission.agent': () => ({ error, msg: '', data: { total_income: '0.00' } }),
      'commission.apply': () => ((error = 107), { error: 0, msg: '', data: null }),
    },
  })
  await screen.getByRole('button', { name: '重新申请' }).click()
  await screen.getByRole('button', { name: '联系客服' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/chat/index')
  // Changes while the chat lies on top. The dialog goes away only if the centre asks again on
  // return.
  error = 0
  back()
  await expect.element(screen.getByRole('dialog')).not.toBeInTheDocument()
})

// Rounded down: 499.9 of 500 is 99.98 percent and shows as 99, so the bar isn't full before the
// condition is met.
test.each([
  [20, 4],
  [499.9, 99],
])('who has spent %s of 500 yuan is %s percent on the way', async (total_consume, progress) => {
  // Error 100 is `CONDITION`: its data is what has to be fulfilled, not an agent.
  const { screen } = await openShop('shop', CENTRE, {
    stored: signedInAtShops,
    answers: {
      'commission.agent': { error: 100, msg: '', data: { type: 'consume', value: 500 } },
      'user.profile': { error: 0, data: { total_consume } },
    },
  })
  const popup = screen.getByRole('dialog')
  await expect.element(popup).toHaveTextContent('满足累计消费即可成为分销商')
  await expect.element(popup.getByRole('progressbar')).toHaveAttribute('aria-valuenow', String(progress))
})

test('an agent shows what there is to earn, and shares a goods', async () => {
  const { screen } = await openShop('shop', CENTRE, { stored: signedInAtShops })
  const account = screen.getByRole('region', { name: '账户信息' })
  // The sums are hidden at first; without this check, finding 26.28 later wouldn't show that the
  // button did anything.
  await expect.element(account).not.toHaveTextContent('26.28')
  await screen.getByRole('button', { name: '显示金额' }).click()
  await expect.element(account).toHaveTextContent('26.28')
  await screen.getByRole('button', { name: '推广商品' }).click()
  await screen.getByRole('region', { name: '每日坚果' }).getByRole('button', { name: '分享赚' }).click()
  await expect.element(screen.getByRole('button', { name: '生成海报' })).toBeVisible()
  // Read at once, without retrying, so the wait for the poster button has to come before it.
  expect(pageShare.value).toMatchObject({ title: '每日坚果', query: '1001.2.104.1.1', poster: { type: 'goods', price: '69.90' } })
  expect(currentPage.value!.entry.path).toBe('pages/commission/goods')
})

test('the centre stays whole when nothing is known of the agent', async () => {
  // A success without data: the name still shows, and the income becomes "-".
  const { screen } = await openShop('shop', CENTRE, {
    stored: signedInAtShops,
    answers: { 'commission.agent': { error: 0, msg: '', data: null } },
  })
  await expect.element(screen.getByText('林小满', { exact: true })).toBeVisible()
  await screen.getByRole('button', { name: '显示金额' }).click()
  await expect.element(screen.getByRole('region', { name: '账户信息' })).toHaveTextContent('总收益(元)-')
})

test('a link to the team tells how many belong to it', async () => {
  const { screen } = await openShop('shop', 'pages/commission/team', { stored: signedInAtShops })
  await expect.element(screen.getByText('11', { exact: true })).toBeVisible()
  await expect.element(screen.getByRole('heading', { name: '周野' })).toBeVisible()
})

test('who has yet to become an agent reads how many are listed, and nothing untrue about them', async () => {
  const { screen } = await openShop('shop', 'pages/commission/team', { stored: signedInAsApplicant })
  // The total of 4 is known, but the split by level isn't, so both levels show "-" and no number.
  await expect
    .element(screen.getByRole('region', { name: '团队总人数（人）' }))
    .toHaveTextContent('团队总人数（人）4一级成员-二级成员-')
})

test('orders are told apart by what became of their commission', async () => {
  const { screen, sentTo } = await openShop('shop', 'pages/commission/order', { stored: signedInAtShops })
  await expect.element(screen.getByRole('region', { name: '团队订单金额（元）' })).toHaveTextContent('319.60')
  await screen.getByRole('tab', { name: '已扣除' }).click()
  await expect.poll(() => sentTo('commission.order').at(-1)!.data).toMatchObject({ type: 'back', page: '1', list_rows: '5' })
  // The `^` keeps out the region "团队订单金额（元）", which has the same word further in.
  await expect.poll(() => screen.getByRole('region', { name: /^订单/ }).elements().length).toBe(2)
})

test('who tries again also gets their own name, which had failed too', async () => {
  let isOnline = false
  // Fails with 502 while offline; afterwards `undefined` leaves the request to its usual answer.
  const down = () => (isOnline ? undefined : new Response('', { status: 502 }))
  const { screen } = await openShop('shop', CENTRE, {
    stored: signedInAtShops,
    answers: { 'user.profile': down, 'commission.log': down },
  })
  const again = screen.getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  isOnline = true
  // One tap has to repeat the profile request as well as the log, or the name would stay away.
  await again.click()
  await expect.element(screen.getByText('林小满', { exact: true })).toBeVisible()
})
