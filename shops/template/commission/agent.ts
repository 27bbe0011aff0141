import type { ShopGoods } from '../goods/goods'

/** How a user becomes an agent: by buying one of some goods, or by spending so much in all. */
export type AgentCondition =
  | { type: 'goods'; value: Pick<ShopGoods, 'id' | 'title' | 'image' | 'price' | 'subtitle'>[] }
  | { type: 'consume'; value: number }

/** The state of somebody who would be an agent under a condition. Nothing else tells one. */
export const CONDITION = 100
