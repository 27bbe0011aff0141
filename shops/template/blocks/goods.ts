import { $api } from '../core/api'
import type { Answer } from '../core/request'
import type { CardSize, GoodsFields, ShopGoods, TagStyle } from '../goods/goods'

/** How a block of goods looks, as its operator has set it. */
export interface GoodsLook {
  /** One of the layouts of its kind. */
  mode: number
  goodsFields?: GoodsFields
  tagStyle?: TagStyle
  /** The button on the cards: 1 is a text on a gradient, 2 a picture. */
  buyNowStyle?: { mode: number; text?: string; color1?: string; color2?: string; src?: string }
  /** Between the cards, px. */
  space?: number
  borderRadiusTop?: number
  borderRadiusBottom?: number
}

export interface ChosenGoodsData extends GoodsLook {
  goodsIds?: number[]
  activityId?: number
}

export interface Layout {
  size: CardSize
  /** "columns" go by the height of the cards, a "row" scrolls sideways. */
  flow: 'columns' | 'row' | 1 | 2 | 3
}

type Layouts = Record<number, Layout>

export const listLayouts: Layouts = {
  1: { size: 'sl', flow: 1 },
  2: { size: 'md', flow: 'columns' },
  3: { size: 'lg', flow: 1 },
}
const shelves: Layouts = {
  1: { size: 'xs', flow: 2 },
  2: { size: 'sm', flow: 3 },
  3: { size: 'sm', flow: 'row' },
}
const offers: Layouts = { 1: shelves[2]!, 2: listLayouts[3]! }

interface Kind {
  layouts: Layouts
  /** Asks for its goods, if it has any. */
  load: (data: ChosenGoodsData) => Answer<ShopGoods[]> | undefined
  page: string
}

const idsOf = ({ goodsIds = [] }: ChosenGoodsData) => ({ ids: goodsIds.join(',') })
const ofActivity = ({ activityId }: ChosenGoodsData) => $api.goods.activity<ShopGoods[]>({ activity_id: activityId })

/** The blocks whose goods the operator has chosen, by type. */
export const kinds: Record<string, Kind> = {
  goodsCard: { layouts: listLayouts, load: data => $api.goods.ids(idsOf(data)), page: '/pages/goods/index' },
  scoreGoods: {
    layouts: { 1: listLayouts[2]!, 2: listLayouts[3]! },
    load: data => $api.app.scoreShop.ids(idsOf(data)),
    page: '/pages/goods/score',
  },
  goodsShelves: {
    layouts: shelves,
    load: data => (data.goodsIds?.length ? $api.goods.ids(idsOf(data)) : undefined),
    page: '/pages/goods/index',
  },
  seckill: { layouts: offers, load: ofActivity, page: '/pages/goods/seckill' },
  groupon: { layouts: offers, load: ofActivity, page: '/pages/goods/groupon' },
}
