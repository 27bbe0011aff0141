import type { ShopGoods } from './goods'

/** How many there are in round figures, for shops that don't tell exactly. */
function about(count: number) {
  if (count >= 10000) return `${Math.floor(count / 10000)}万+`
  const step = 10 ** (String(count).length - 1)
  return count < 10 ? String(count) : `${Math.floor(count / step) * step}+`
}

export const salesText = ({ sales = 0, sales_show_type }: Partial<ShopGoods>) =>
  `已售${sales_show_type === 'exact' ? sales : about(sales)}`

export const stockText = ({ stock = 0, stock_show_type }: Partial<ShopGoods>) =>
  `库存${stock_show_type === 'exact' ? stock : about(stock)}`

/** The lowest price; a back end may send it alone. */
export const firstPrice = ({ price = [] }: { price?: string | string[] }) => [price].flat()[0] ?? ''

/** The whole range of prices. */
export const priceText = ({ price = [] }: Partial<ShopGoods>) => [price].flat().join('~')
