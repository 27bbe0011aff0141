import { picture, type PictureKind } from '../pictures.ts'

/** Groups of options, each with what it adds to the price. */
export type Choices = Record<string, Record<string, number>>

interface Goods {
  id: number
  price: number
  original: number
  sales: number
  image: string
  kind: PictureKind
}

export const yuan = (amount: number) => amount.toFixed(2)

/** What there is to choose of a goods, and a price record for each way to choose. */
export function createSkus({ id, price, original, sales, image, kind }: Goods, choices: Choices) {
  const skus = Object.entries(choices).map(([name, options], at) => {
    const group = id * 10 + at
    const children = Object.entries(options).map(([option, more], place) => ({
      id: group * 10 + place,
      parent_id: group,
      name: option,
      more,
    }))
    return { id: group, name, children }
  })
  const ways = skus.reduce<(typeof skus)[number]['children'][]>(
    (found, { children }) => found.flatMap(way => children.map(option => [...way, option])),
    [[]],
  )
  const sku_prices = ways.map((way, at) => {
    const more = way.reduce((sum, option) => sum + option.more, 0)
    // One of several colours and sizes is always gone. So is what nobody has bought: there has to be one such goods.
    const isGone = !sales || (way.length > 1 && at === 3)
    return {
      id: id * 100 + at,
      goods_id: id,
      goods_sku_ids: way.map(option => option.id).join(','),
      goods_sku_text: way.map(option => option.name),
      price: yuan(price + more),
      original_price: original ? yuan(original + more) : null,
      stock: isGone ? 0 : 80 - at * 7,
      image: way[0] ? picture(way[0].name, kind) : image,
    }
  })
  return { skus: skus.map(({ children, ...group }) => ({ ...group, children: children.map(({ more: _, ...option }) => option) })), sku_prices }
}
