import { yuan } from '../kit.ts'
import { picture, type PictureKind } from '../outside/pictures.ts'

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

/** What there is to choose of a goods, and a price record for each way to choose. */
export function createSkus({ id, price, original, sales, image, kind }: Goods, choices: Choices) {
  const skus = Object.entries(choices).map(([name, options], at) => {
    const group = id * 10 + at
    return {
      id: group,
      name,
      children: Object.keys(options).map((option, place) => ({ id: group * 10 + place, parent_id: group, name: option })),
    }
  })
  type Option = (typeof skus)[number]['children'][number]
  const ways = skus.reduce<Option[][]>(
    (begun, { children }) => begun.flatMap(way => children.map(option => [...way, option])),
    [[]],
  )
  const sku_prices = ways.map((way, at) => {
    const more = way.reduce((sum, { name }, group) => sum + choices[skus[group]!.name]![name]!, 0)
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
      image: skus[0]?.name === '颜色' ? picture(way[0]!.name, kind) : image,
    }
  })
  return { skus, sku_prices }
}
