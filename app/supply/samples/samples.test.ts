/*
 * Checks the pages that show sample figures: sales, team rankings and picture material. What they
 * expect, such as the periods, the metric titles and the first product, comes from samples.ts, so
 * changing the samples there can break these tests.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../../host/stack'
import { openApp } from '../../../test/openApp'

test('each tab of the sales keeps its own period and figure', async () => {
  const { screen } = await openApp('pages/live/supply/salesData')
  const tab = (name: string) => screen.getByRole('tab', { name, exact: true })
  await tab('销售额').click()
  await tab('近30日').click()
  // Both tabs have a 成交人数 button; the second belongs to 销售额, which is why 总览 still charts 成交金额
  // below.
  await screen.getByRole('button', { name: '成交人数' }).nth(1).click()
  await expect.element(screen.getByText('成交人数趋势图')).toBeVisible()
  await expect.element(screen.getByRole('img', { name: '近30日' })).toBeVisible()
  await tab('总览').click()
  // 总览 was never touched and is still at the first period.
  await expect.element(tab('近1日')).toHaveAttribute('aria-selected', 'true')
  await expect.element(screen.getByText('成交金额趋势图')).toBeVisible()
  await tab('销售额').click()
  await expect.element(tab('近30日')).toHaveAttribute('aria-selected', 'true')

  await tab('自定义时间').click()
  // Confirms without choosing any dates; the picker has to close even then.
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('选择时间')).not.toBeVisible()

  await tab('商品').click()
  await screen.getByRole('button', { name: '查看详情' }).first().click()
  // The heading belongs to the first entry of goodsList, whose button was tapped.
  await expect.element(screen.getByRole('heading', { name: '手工牛轧糖' })).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/live/supply/goodsDate')
})

test('a tap turns from one ranking of teams to the other and back', async () => {
  const { screen } = await openApp('pages/live/supply/teamleader')
  const turnover = screen.getByRole('button', { name: '成交额排行榜' })
  // The first tap presses the button, the second releases it.
  for (const isPressed of ['true', 'false']) {
    await turnover.click()
    await expect.element(turnover).toHaveAttribute('aria-pressed', isPressed)
  }
})

test('the phone tells what a commission is only where it may', async () => {
  const { screen } = await openApp('pages/live/supply/picdetails', { phone: 'iPhone' })
  // Seeing this line first proves that the page has been drawn, so the absence below means
  // something.
  await expect.element(screen.getByText('1.下载素材添加商品到橱窗')).toBeVisible()
  await expect.element(screen.getByText('Zubo专属高佣')).not.toBeInTheDocument()
})
