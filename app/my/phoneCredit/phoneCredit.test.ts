/*
 * Covers buying phone credit: how packages are split into columns, the way from a number to the
 * paid order in the list, and which answers about packages may still be shown. The first test
 * calls plain functions; the others open a page with openApp, replace single routes through
 * answers and read what was sent with sentTo. The order of taps and answers is the point of
 * several steps, so they can't be swapped freely.
 */
import { promiseTimeout } from '@vueuse/core'
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { open } from '../../../host/navigate'
import { back, currentPage, pressBack } from '../../../host/stack'
import { openApp, signedIn } from '../../../test/openApp'
import { inColumns, readPackage } from './packages'

const path = 'pages/mobile/mobileRecharge'

test('packages stand in two columns of about the same height', () => {
  const lengths = { A: [5, 20], B: [8], C: [30], D: [] }
  const packages = Object.entries(lengths).map(([name, lines]) =>
    readPackage({ id: name, name, details: JSON.stringify(lines.map(length => '话'.repeat(length))) }),
  )
  // Heights are lengths of JSON text, with short lines counted as ten letters: A is 37, B 14, C 34
  // and D 2. A goes left, B and C go right and make 48, then D goes left because 37 is less than
  // 48.
  expect(inColumns(packages).map(column => column.map(({ name }) => name))).toEqual([
    ['A', 'D'],
    ['B', 'C'],
  ])
  expect(readPackage({ id: 1, name: '', details: '即时到账' }).details).toEqual([])
})

test('credit is bought for a number, and the paid order stands in the list', async () => {
  const { screen, sentTo } = await openApp(path, { stored: signedIn })
  const button = (name: string) => screen.getByRole('button', { name }).last()
  await button('¥50立即充值').click()
  await expect.element(screen.getByText('请输入手机号')).toBeVisible()
  await screen.getByPlaceholder('请输入充值手机号').fill('13900000007')
  await button('100元').click()
  await button('¥100立即充值').click()
  await expect.element(screen.getByText('浙江移动')).toBeVisible()
  // The tap before only fetched the packages. Now they are there but none is chosen, so the page
  // asks for a choice and no order may be sent.
  await button('¥100立即充值').click()
  await expect.element(screen.getByText('请先选择充值套餐')).toBeVisible()
  expect(sentTo('yrApi/createOrder')).toHaveLength(0)
  await button('100元慢充特惠').click()
  await button('¥100立即充值').click()
  await expect.element(screen.getByText('¥95.00')).toBeVisible()
  expect(currentPage.value!.query).toMatchObject({ pay_price: '95.00', from: 'mobile', paylisttype: '3' })
  await back()
  // What was ordered is no longer offered.
  await expect.element(screen.getByPlaceholder('请输入充值手机号')).toBeVisible()
  await expect.element(button('100元慢充特惠')).not.toBeInTheDocument()

  // The offer is gone, so three taps are needed again: one fetches the packages, one chooses, one
  // orders.
  await button('¥100立即充值').click()
  await button('100元慢充特惠').click()
  await button('¥100立即充值').click()
  await screen.getByLabelText('支付密码').fill('258036')
  await expect.poll(() => currentPage.value!.entry.path).toBe('pages/remy/remy')
  open('pages/mobile/mobileOrder')
  await screen.getByRole('tab', { name: '已支付' }).click()
  await expect.element(screen.getByRole('article').filter({ hasText: '慢充特惠' }).last()).toHaveTextContent('13900000007')
})

test('packages that come late for another amount or a second time are not offered', async () => {
  const offer = (id: number) => ({
    code: 1,
    data: { info: { province: '浙江', company: '移动' }, list: [{ id, name: `套餐${id}`, details: '[]' }] },
  })
  // Holds the resolvers of delayed answers in the order of their requests; pop() releases the
  // newest first.
  const late: (() => void)[] = []
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    answers: {
      'yrApi/index': async ({ data }) => {
        // Only 200 is answered at once, so its answer can overtake an older one. The name of a
        // package repeats the amount asked for, which betrays an answer that came for another
        // amount.
        if (data.money !== '200') await new Promise<void>(resolve => late.push(resolve))
        return offer(Number(data.money))
      },
    },
  })
  await screen.getByPlaceholder('请输入充值手机号').fill('13900000007')
  await userEvent.keyboard('{Enter}')
  // The first request has to be on its way before the amount changes, or there would be nothing
  // late to release.
  await expect.poll(() => sentTo('yrApi/index')).toHaveLength(1)
  await screen.getByRole('button', { name: '200元' }).click()
  late.pop()!()
  await screen.getByRole('button', { name: '¥200立即充值' }).click()
  await expect.element(screen.getByRole('button', { name: '套餐200' })).toBeVisible()
  expect(screen.getByText('套餐50').elements()).toHaveLength(0)

  pressBack()
  await screen.getByRole('button', { name: '100元' }).click()
  // Both requests for the same amount must be open before either is answered, hence the wait for
  // each count.
  for (const taps of [1, 2]) {
    await screen.getByRole('button', { name: '¥100立即充值' }).click()
    await expect.poll(() => late).toHaveLength(taps)
  }
  late.pop()!()
  const offered = screen.getByRole('button', { name: '套餐100' })
  await expect.element(offered).toBeVisible()
  pressBack()
  await expect.element(offered).not.toBeInTheDocument()
  // The older request answers after its offer was closed. Nothing should happen, and that can't be
  // polled for, so the test waits a moment before it looks.
  late.pop()!()
  await promiseTimeout(200)
  expect(offered.elements()).toEqual([])
})

test('two equal orders are both listed', async () => {
  const order = { status: 2, title: '100元', mobile: '13900000007', createTime: '2027-01-01 10:00:00', price: '95.00' }
  const { screen } = await openApp('pages/mobile/mobileOrder', {
    stored: signedIn,
    answers: { 'yrApi/orderList': { code: 1, data: { list: { data: [order, order], total: 2 } } } },
  })
  // Both entries are the same object and carry no id, so a list that told its rows apart by
  // content would show just one.
  await expect.poll(() => screen.getByRole('article').elements()).toHaveLength(2)
})
