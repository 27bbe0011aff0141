import { getShareInfo } from '../core/share'
import { cdn } from '../core/url'
import type { ShopGoods } from './goods'
import { firstPrice } from './goodsTexts'

/** What sharing a goods gives: `page` is the number of its page in share codes, that of plain goods without one, `query` what the page is given. */
export function shareGoods(
  goods: Pick<ShopGoods, 'id' | 'title' | 'subtitle' | 'image' | 'price' | 'original_price'>,
  page = '2',
  query = String(goods.id),
) {
  const { title, subtitle: desc, original_price } = goods
  const image = cdn(goods.image)
  return getShareInfo(
    { title, desc, image, params: { page, query } },
    { type: 'goods', title, image, price: firstPrice(goods), original_price },
  )
}
