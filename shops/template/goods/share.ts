import { getShareInfo } from '../core/share'
import type { Poster } from '../core/shareInfo'
import { cdn } from '../core/url'
import type { ShopGoods } from './goods'
import { firstPrice } from './goodsTexts'

export interface Shared {
  /** The number of its page in share codes, and what the page is given. */
  page: string
  query: string
  /** The poster's kind. */
  type: Poster['type']
}

/** What sharing a goods gives, by its own page unless it is sold by another. */
export function shareGoods(
  goods: Pick<ShopGoods, 'id' | 'title' | 'subtitle' | 'image' | 'price' | 'original_price'>,
  { page, query, type }: Shared = { page: '2', query: String(goods.id), type: 'goods' },
) {
  const { title, subtitle: desc, original_price } = goods
  const image = cdn(goods.image)
  return getShareInfo(
    { title, desc, image, params: { page, query } },
    { type, title, image, price: firstPrice(goods), original_price },
  )
}
