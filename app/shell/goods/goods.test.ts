/*
 * Mounts `GoodsExpress` alone in place of the detail page. A list price of '0.00' is a truthy text
 * although its number is zero, so checking merely that one is there would show a discount.
 */
import { expect, test } from 'vitest'
import { h } from 'vue'
import { openApp, signedIn } from '../../../test/openApp'
import GoodsExpress from './GoodsExpress.vue'

test('a list price of nothing is none', async () => {
  const path = 'pages/product/detail/detail'
  const shopInfo = { product_id: 7, product_name: '龙井', selling_point: '', product_price: '9.90', line_price: '0.00' }
  const page = () => h(GoodsExpress, { shopInfo, server: [], isFollow: 0 })
  const { screen } = await openApp(path, { stored: signedIn, components: { [path]: page } })
  await expect.element(screen.getByText('¥9.90')).toBeVisible()
  await expect.element(screen.getByText('优惠折扣')).not.toBeInTheDocument()
})
