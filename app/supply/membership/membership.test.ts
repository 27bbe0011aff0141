/*
 * Covers the supplier's page from the purchase of a membership to its expiry and renewal. The page
 * stands between the user and the sales figures: it first asks whether they are a member, then how
 * their application stands, and leads on only when both are in order. The long test walks through
 * these states in sequence and moves the clock for the review and for the year, while the shorter
 * ones set a state directly by overriding isPay and detail.
 */
import { promiseTimeout } from '@vueuse/core'
import { expect, test } from 'vitest'
import { DAY, delays, pass } from '../../../backend/world/clock'
import { currentPage } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

const SUPPLIER = 'pages/live/supply/zuboSelected'

test('a supplier buys the membership, tells of the business and follows its review', async () => {
  const { screen, sentTo } = await openApp(`${SUPPLIER}?type=zubo`, {
    stored: signedIn,
    // A city without districts.
    answers: { 'merchant.shop/getCounty': { code: 1, data: [] } },
  })
  const tap = (name: string) => screen.getByRole('button', { name }).click()
  // The space is optional in the pattern, since the accessible name may or may not have one
  // between the price and the words.
  await expect.element(screen.getByRole('button', { name: /¥1980\/年 ?立即开通/ })).toBeVisible()
  await tap('我的数据中心')
  await expect.element(screen.getByText('该功能需要开通Velmar供货商特权，是否去开通？')).toBeVisible()
  await tap('去开通')
  // The kind of purchase travels in the query as paylisttype and comes back as the order's pay_id,
  // checked below.
  await expect.poll(() => currentPage.value!.query).toMatchObject({ from: 'channel', paylisttype: '12' })
  await screen.getByLabelText('支付密码').fill('258036')
  await expect.element(screen.getByText('开通成功，请补充完整您的供应商信息')).toBeVisible()
  expect(sentTo('supplier.Apply/createOrder')[0]!.data.pay_id).toBe('12')
  await expect.element(screen.getByText(/^20\d\d-\d\d-\d\d到期/)).toBeVisible()

  await tap('完善信息')
  // Saving the empty form first shows that it names what is missing.
  await tap('保存')
  await expect.element(screen.getByText('请填商户名称', { exact: true })).toBeVisible()
  await screen.getByPlaceholder('请填商户名称').fill('梅家坞茶社')
  // Exact, as 请填联系人电话 begins with the same words.
  await screen.getByPlaceholder('请填联系人', { exact: true }).fill('林小满')
  await screen.getByPlaceholder('请填联系人电话').fill('13800000001')
  await screen.getByRole('button', { name: '请选择主营类别' }).click()
  await tap('茶饮零食')
  await screen.getByRole('button', { name: '请选择省市区' }).click()
  await tap('广东省')
  // Sooner, it would be the second tap of a slow double tap.
  await promiseTimeout(2000)
  await tap('东莞市')
  // The list of districts is empty, so there is nothing more to tap and the choice must be able to
  // end with the city.
  await tap('就选广东省东莞市')
  await expect.element(screen.getByRole('button', { name: '地址:' })).toHaveTextContent('广东省东莞市')
  await screen.getByPlaceholder('请填具体地址').fill('南城街道1号')
  await tap('保存')
  await expect.element(screen.getByText('提交成功，请等待审核')).toBeVisible()
  // The region and the street are sent joined in one addr, and the category by its id instead of
  // its name.
  expect(sentTo('supplier.Apply/index').at(-1)!.data).toMatchObject({
    type: '2',
    category_id: '2',
    addr: '广东省东莞市南城街道1号',
  })

  await expect.poll(() => currentPage.value!.entry.path).toBe(SUPPLIER)
  // The same button now shows what was handed in, no longer the form.
  await tap('完善信息')
  await expect.element(screen.getByText('若需要修改请在我的页面联系客服进行处理')).toBeVisible()
  await expect.element(screen.getByText('梅家坞茶社')).toBeVisible()
  pass(delays.review)
  await tap('返回')
  // Before the purchase this tap brought the offer to buy; with the membership paid and the review
  // over it leads on to the figures.
  await tap('我的数据中心')
  await arrive('pages/live/supply/salesData')

  // The purchase lies before the review, so a full year counted from here ends after the
  // membership does.
  pass(365 * DAY)
  history.back()
  await expect.element(screen.getByText('已过期')).toBeVisible()
  await tap('立即开通')
  await screen.getByLabelText('支付密码').fill('258036')
  await expect.element(screen.getByText('已开通')).toBeVisible()
})

// In turn: nothing handed in yet, still under review, rejected, and a question about the
// application that itself fails. In the last row the words double as the back end's message.
test.each([
  [null, '请先完善您的供应链信息'],
  [{ status: 0 }, '请等待审核通过'],
  [{ status: 2 }, '审核被拒，请重新填写您的信息'],
  ['refused', '系统繁忙'],
])('a member whose application is %j sees no figures yet', async (detail, words) => {
  // Overriding isPay makes the user a member from the start, so that only the application can hold
  // them back.
  const { screen } = await openApp(`${SUPPLIER}?type=first`, {
    stored: signedIn,
    answers: {
      'supplier.Apply/isPay': { code: 1, data: { is_pay: 1, end_time: '2027-01-01' } },
      'supplier.Apply/detail': detail === 'refused' ? { code: 2, msg: words } : { code: 1, data: { detail } },
    },
  })
  await expect.element(screen.getByText('已开通')).toBeVisible()
  await screen.getByRole('button', { name: '我的数据中心' }).click()
  await expect.element(screen.getByText(words)).toBeVisible()
})

test('who cannot be told from a member is offered nothing and gets no order to pay', async () => {
  const { screen, sentTo } = await openApp(`${SUPPLIER}?type=first`, {
    stored: signedIn,
    answers: { 'supplier.Apply/isPay': { code: 2, msg: '系统繁忙' } },
  })
  // The numbers are running totals: opening the page asks isPay once, the first tap makes it 2 and
  // the second 3. Each tap therefore asks again and doesn't rely on the failed answer.
  for (const [name, asked] of [
    ['我的数据中心', 2],
    [/立即开通/, 3],
  ] as const) {
    await screen.getByRole('button', { name }).click()
    await expect.poll(() => sentTo('supplier.Apply/isPay')).toHaveLength(asked)
    await expect.element(screen.getByText('系统繁忙')).toBeVisible()
  }
  // The button must come out of its loading state after the failure, or the user could not try
  // again.
  await expect.element(screen.getByRole('button', { name: /立即开通/ })).not.toHaveClass('van-button--loading')
  await expect.element(screen.getByText(/是否去开通/)).not.toBeInTheDocument()
  expect(sentTo('supplier.Apply/createOrder')).toEqual([])
})

test('a rejected application opens the form with what was wrong', async () => {
  // The reason is percent-encoded in the query. Its %26 stands for an ampersand that belongs to
  // the text, and cutting the query there would lose 地址不符.
  const { screen } = await openApp(
    'pages/live/supply/supplychain?type=0&content=%E6%89%A7%E7%85%A7%26%E5%9C%B0%E5%9D%80%E4%B8%8D%E7%AC%A6',
  )
  await expect.element(screen.getByText('执照&地址不符')).toBeVisible()
  await expect.element(screen.getByRole('heading', { name: '商家入驻' })).toBeVisible()
})
