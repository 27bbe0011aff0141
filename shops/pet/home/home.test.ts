/*
 * Checks the pet shop's own pages: the home page with its goods and city picker, the mall and the
 * member page. Each test opens the shop afresh through openShop, and what the user did is read
 * from the current page, localStorage or the requests sent.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openShop } from '../../../test/openShop'
import { useUserStore } from '../../template/core/stores/user'

/** A page may be designed without one. */
const retell = (name: string, value: unknown) => (name === 'style' ? null : value)

test('the home page shows the services and all goods, and knows where the user is', async () => {
  const { screen, sentTo } = await openShop('pet', '', { retell })
  await expect.element(screen.getByText('最快20分钟送达')).toBeVisible()
  // The areas must be kept before the picker opens; the count further down then shows that opening
  // it asked for nothing more.
  await expect.poll(() => localStorage.getItem('areaData')).toBeTruthy()
  await screen.getByRole('button', { name: '杭州' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByRole('button', { name: '东城区' })).toBeVisible()
  expect(JSON.parse(localStorage.getItem('areaData')!)[0].name).toBe('北京市')
  expect(sentTo('data.area')).toHaveLength(1)

  const last = screen.getByRole('button', { name: '牵引胸背带' })
  await last.click()
  expect(currentPage.value!.entry.path).toBe('pages/goods/index')
})

test('the goods that the operator has chosen stand in the mall', async () => {
  const { screen } = await openShop('pet')
  await screen.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '商城' }).click()
  await expect.element(screen.getByRole('heading', { name: 'Miravo商城' })).toBeVisible()
  await screen.getByRole('button', { name: '三文鱼狗粮' }).first().click()
  expect(currentPage.value!.query.id).toBe('102')
})

test('the member page greets who signs in while it is open', async () => {
  const { screen } = await openShop('pet', 'pages/index/vip', { retell })
  await expect.element(screen.getByText('请先登录')).toBeVisible()
  // Signs in behind the open page's back, so the name can appear only if the page watches the
  // store.
  useUserStore().setToken('pet-1001')
  await expect.element(screen.getByText('林小满')).toBeVisible()
})

test('the bar is white from 23 px on', async () => {
  const { screen } = await openShop('pet')
  // The goods make the page long enough to scroll; on a shorter one scrollTo would stop before 23.
  await expect.element(screen.getByRole('button', { name: '牵引胸背带' })).toBeInTheDocument()
  const bar = screen.getByRole('button', { name: '杭州' }).element().closest('header')!
  // 22 comes second, so the transparent colour must come from a change back and not from the bar's
  // first state.
  for (const [top, colour] of [
    [23, 'rgb(255, 255, 255)'],
    [22, 'rgba(0, 0, 0, 0)'],
  ] as const) {
    currentPage.value!.scroller!.scrollTo(0, top)
    await expect.poll(() => getComputedStyle(bar).backgroundColor).toBe(colour)
  }
})
