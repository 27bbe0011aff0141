import { expect, test } from 'vitest'
import type { BrowserPage } from 'vitest/browser'
import {
  commissionedOrders,
  commissionLeft,
  earned,
  enter,
  enterCommission,
  held,
  withdrawable,
  type Entry,
} from '../../../backend/world/ledger'
import type { Person } from '../../../backend/world/people'
import { openApp, signedIn } from '../../../test/openApp'
import { maskCard } from './bankCard'

test.each([
  ['6222021202041701', '622202****1701'],
  ['1234567890', '1234567890'],
  ['6222 0212 0204', '6222 0212 0204'],
])('the card "%s" shows as "%s"', (account, shown) => expect(maskCard(account)).toBe(shown))

test('topped-up money is spent first, comes back as such with a refund, and is never paid out', () => {
  const me = { entries: [] }
  const afterwards = (...[kind, amount, number]: [kind: Entry['kind'], amount: number, number?: string]) => {
    enter(me, 'balance', kind, amount, '', { number })
    return withdrawable(me)
  }
  expect(afterwards('task', 50)).toBe(50)
  expect(afterwards('topUp', 100, 'T1')).toBe(50)
  expect(afterwards('purchase', -120, 'A1')).toBe(30)
  expect(afterwards('refund', 110, 'A1')).toBe(40)
  expect(afterwards('refund', 10, 'A1')).toBe(50)
})

test('commission that was spent stays spent, and comes back with a refund alone', () => {
  const me = { entries: [] }
  const afterwards = (...[kind, amount]: [kind: Entry['kind'], amount: number]) => {
    enter(me, 'balance', kind, amount, '', { number: 'A1' })
    return commissionLeft(me)
  }
  expect(afterwards('commission', 128)).toBe(128)
  expect(afterwards('task', 20)).toBe(128)
  expect(afterwards('purchase', -148)).toBe(0)
  expect(afterwards('task', 1500)).toBe(0)
  expect(afterwards('refund', 148)).toBe(128)
  expect(afterwards('withdrawal', -1600)).toBe(48)
})

test("a friend's order counts once, less what was refunded; wholly refunded it doesn't", () => {
  const referee = { entries: [] as Entry[] } as Person
  const friend = { referee } as Person
  const counted = () => commissionedOrders(referee).map(({ number, price, amount }) => [number, price, amount])
  enterCommission(friend, 100, '', { number: 'A1' })
  enterCommission(friend, 128, '', { number: 'A2' })
  enterCommission(friend, -28, '', { number: 'A2' })
  expect(counted()).toEqual([
    ['A2', 100, 5],
    ['A1', 100, 5],
  ])
  enterCommission(friend, -100, '', { number: 'A2' })
  expect(counted()).toEqual([['A1', 100, 5]])
})

test('an order that comes back piece by piece leaves no commission, and no debt with whoever has spent it', () => {
  const referee = { entries: [] as Entry[] } as Person
  const friend = { referee } as Person
  enterCommission(friend, 89.3, '', { number: 'A1' })
  enter(referee, 'balance', 'withdrawal', -4, '')
  expect(held(referee, 'balance')).toBe(0.47)
  for (const [price, before] of [
    [-45, 89.3],
    [-18.5, 44.3],
    [-25.8, 25.8],
  ] as const)
    enterCommission(friend, price, '', { number: 'A1' }, before)
  expect(earned(referee, 'balance')).toBeCloseTo(0)
  expect(held(referee, 'balance')).toBe(0)
})

test('money goes from the wallet to a newly bound card; wallet and log tell of it', async () => {
  const { screen, sentTo } = await openApp('pages/remy/remy', { stored: signedIn })
  await expect.element(screen.getByRole('button', { name: /可用余额/ })).toHaveTextContent(/6820.50.*可提现¥6728.00/)
  await screen.getByRole('button', { name: '全部', exact: true }).last().click()
  const wallet = screen.getByRole('main', { name: '我的钱包' })
  await expect.element(wallet.getByText('¥186.00')).toBeVisible()
  await wallet.getByText('转到自己的银行卡').click()

  const withdraw = screen.getByRole('button', { name: '提现', exact: true })
  await withdraw.click()
  await expect.element(screen.getByText('请选择提现方式')).toBeVisible()
  await screen.getByText('提现方式', { exact: true }).click()
  await screen.getByText('银行卡转账').click()
  await screen.getByRole('button', { name: '修改' }).click()
  // What was typed and left isn't the card that is bound.
  const account = screen.getByPlaceholder('请输入银行卡号')
  await account.fill('6217')
  history.back()
  await expect.element(account).not.toBeVisible()
  await screen.getByRole('button', { name: '修改' }).click()
  await expect.element(account).toHaveValue('')
  for (const [hint, text] of [
    ['请输入持卡人姓名', '林小满'],
    ['请输入银行卡号', '123'],
    ['请输入持卡人身份证号', '330106199503210028'],
    ['请输入银行预留手机号', '13800000001'],
  ] as const)
    await screen.getByPlaceholder(hint).fill(text)
  const save = screen.getByRole('button', { name: '保存' })
  await save.click()
  await expect.element(screen.getByText('银行卡号有误')).toBeVisible()
  // What a refusal left is mended, not typed again.
  await account.fill('6217001210024455667')
  await save.click()
  await expect.element(screen.getByText('银行卡 621700****5667')).toBeVisible()

  await screen.getByPlaceholder('请输入整数金额').fill('6800')
  await withdraw.click()
  await expect.element(screen.getByText('充值金额只能消费，最多可提现6728.00元')).toBeVisible()
  await screen.getByPlaceholder('请输入整数金额').fill('0200')
  await withdraw.click()
  await screen.getByRole('button', { name: '查看记录' }).click()
  await expect.element(screen.getByText('200.00 元')).toBeVisible()
  await expect.element(screen.getByText('处理中')).toBeVisible()
  expect(sentTo('user.withdraw/withdraw').at(-1)!.data).toMatchObject({ money: '200', type: '3' })
  const senseless = await fetch(`/api/user.withdraw/withdraw?money=abc&token=${signedIn.token}`, { method: 'POST' })
  expect(await senseless.json()).toMatchObject({ code: 0 })
  await expect.element(screen.getByPlaceholder('请输入整数金额')).toHaveValue('')
  history.go(-2)
  await expect.element(wallet.getByText('¥6620.50').first()).toBeVisible()
})

async function withdraw120(screen: BrowserPage) {
  await screen.getByText('提现方式', { exact: true }).click()
  await screen.getByText('银行卡转账').click()
  await screen.getByPlaceholder('请输入整数金额').fill('120')
  await screen.getByRole('button', { name: '提现', exact: true }).click()
}

test('who asks again for their card also gets the balance that did not come', async () => {
  let isOnline = false
  const down = () => (isOnline ? undefined : new Response('', { status: 502 }))
  const { screen } = await openApp('pages/user/withdraw', {
    stored: signedIn,
    answers: { 'user.user/userInfo': down, 'user.withdraw/bankInfo': down },
  })
  await screen.getByText('提现方式', { exact: true }).click()
  await screen.getByText('银行卡转账').click()
  await expect.element(screen.getByText('银行卡没有加载出来')).toBeVisible()
  isOnline = true
  await screen.getByText('点击重试').click()
  await expect.element(screen.getByText('可用余额')).toHaveTextContent(/¥\d/)
})

test('a withdrawal whose answer was lost is not offered again', async () => {
  let balance = '300.00'
  const { screen } = await openApp('pages/user/withdraw', {
    stored: signedIn,
    answers: {
      'user.user/userInfo': () => ({ code: 1, data: { balance } }),
      'user.withdraw/withdraw': () => ((balance = '180.00'), new Response('', { status: 504 })),
    },
  })
  await expect.element(screen.getByText('¥300.00')).toBeVisible()
  await withdraw120(screen)
  await expect.element(screen.getByText('提现申请已提交')).toBeVisible()
})

test('a withdrawal during which the phone has ended the app is not made again unasked', async () => {
  const held = await openApp('pages/user/withdraw', {
    stored: signedIn,
    answers: { 'user.withdraw/withdraw': () => new Promise(() => {}) },
  })
  await withdraw120(held.screen)
  await expect.poll(() => held.sentTo('user.withdraw/withdraw')).toHaveLength(1)

  const { screen, sentTo } = await openApp('pages/user/withdraw', { restarts: true, stored: signedIn })
  await withdraw120(screen)
  await expect.element(screen.getByText('刚才没有收到答复，可能已经提现。要再提现一次吗？')).toBeVisible()
  expect(sentTo('user.withdraw/withdraw')).toEqual([])
})

test('income is listed by way and time, each with its sums', async () => {
  const { screen, sentTo } = await openApp('pages/user/InandexDetails', { stored: signedIn })
  await expect.element(screen.getByText('+18.50')).toBeVisible()
  await screen.getByRole('tab', { name: '支出' }).click()
  await expect.element(screen.getByText('-129.50')).toBeVisible()
  await expect.element(screen.getByText('+18.50')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: /^\d{4}\.\d+\.\d+$/ }).click()
  await screen.getByRole('button', { name: '确认' }).click()
  await expect.element(screen.getByText('暂无数据~')).toBeVisible()
  const asked = sentTo('user.user/myOrderList').map(({ data }) => data)
  expect(asked[0]).not.toHaveProperty('start_date')
  expect(asked.at(-1)).toMatchObject({ pay_type: '2', type: '2', start_date: expect.stringMatching(/ 00:00:00$/) })
})

test('sums are those of the way that is chosen, however late others come', async () => {
  let late = () => {}
  const sums = (recome: string) => ({ code: 1, data: { data: [], total: 0, last_page: 1, recome, pay_out: '0.00' } })
  const { screen } = await openApp('pages/user/InandexDetails', {
    stored: signedIn,
    answers: {
      'user.user/myOrderList': ({ data }) =>
        data.pay_type === '0' ? new Promise(done => (late = () => done(sums('99.00')))) : sums('5.00'),
    },
  })
  await screen.getByRole('tab', { name: '收入' }).click()
  await expect.element(screen.getByText('收入¥5.00')).toBeVisible()
  late()
  await new Promise(done => setTimeout(done, 50))
  await expect.element(screen.getByText('收入¥5.00')).toBeVisible()
})

test('points become money, and the total follows', async () => {
  const { screen } = await openApp('pages/user/points/points', { stored: signedIn })
  await screen.getByRole('button', { name: '提现' }).click()
  await screen.getByPlaceholder(/最多\d+积分/).fill('100')
  await expect.element(screen.getByText('¥1.00')).toBeVisible()
  await screen.getByRole('button', { name: '确认转入' }).click()
  await expect.element(screen.getByText('转入余额').last()).toBeVisible()
  await expect.element(screen.getByText('-100')).toBeVisible()
})

test('all points are moved once though the answer came too late', async () => {
  let points = 500
  const { screen, sentTo } = await openApp('pages/user/points/points', {
    stored: signedIn,
    answers: {
      'points.log/index': () => ({
        code: 1,
        data: { points, discount_ratio: '0.01', is_trans_balance: true, list: { data: [], last_page: 1 } },
      }),
      'points.log/transBalance': () => ((points = 0), new Response('', { status: 504 })),
    },
  })
  await screen.getByRole('button', { name: '提现' }).click()
  await screen.getByRole('button', { name: '全部', exact: true }).click()
  await screen.getByRole('button', { name: '确认转入' }).click()
  await expect.element(screen.getByText('已转入余额')).toBeVisible()
  expect(sentTo('points.log/transBalance').map(({ data }) => data.points)).toEqual(['500'])
})
