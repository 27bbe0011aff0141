import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { openApp, signedIn } from '../../../test/openApp'
import GoodsExpress from './GoodsExpress.vue'

test('goods come into the collection and leave it, and a list price of nothing is none', async () => {
  const path = 'pages/product/detail/detail'
  const shopInfo = { product_id: 7, product_name: '龙井', selling_point: '', product_price: '9.90', line_price: '0.00' }
  const page = defineComponent(() => {
    const isFollow = ref(0)
    const onCollection = () => (isFollow.value = 1 - isFollow.value)
    return () => h(GoodsExpress, { shopInfo, server: [], isFollow: isFollow.value, collects: 'mall', onCollection })
  })
  const { screen, sentTo } = await openApp(path, {
    stored: signedIn,
    components: { [path]: page },
    answers: { 'user.favorite/add': { code: 1 } },
  })
  await expect.element(screen.getByText('¥9.90')).toBeVisible()
  await expect.element(screen.getByText('优惠折扣')).not.toBeInTheDocument()
  for (const message of ['收藏成功', '取消收藏']) {
    await screen.getByRole('button', { name: '收藏' }).click()
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  expect(sentTo('user.favorite/add')[0]!.data).toMatchObject({ type: '20', pid: '7' })
})
