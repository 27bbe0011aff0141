import { AlarmClock, UsersRound } from '@lucide/vue'
import type { Component } from 'vue'
import type { Shared } from './share'

/** The activities that sell a goods at a price of their own. */
export type OfferKind = 'seckill' | 'groupon'

interface OfferWords {
  /** What back ends call it. */
  types: string[]
  name: string
  /** Stands beside the price. */
  mark: string
  /** On the button of its cards, and on that of its goods page. */
  lead: string
  buy: string
  icon: Component
  /** Of the line that leads to it from the normal goods page. */
  colours: string
  page: string
  shared: Omit<Shared, 'query'>
}

export const offers: Record<OfferKind, OfferWords> = {
  seckill: {
    types: ['seckill'],
    name: '秒杀',
    mark: '秒杀价',
    lead: '去抢购',
    buy: '立即秒杀',
    icon: AlarmClock,
    colours: 'bg-accent-soft text-accent',
    page: '/pages/goods/seckill',
    shared: { page: '4', type: 'goods' },
  },
  groupon: {
    types: ['groupon', 'groupon_ladder'],
    name: '拼团',
    mark: '拼团价',
    lead: '去拼团',
    buy: '立即开团',
    icon: UsersRound,
    colours: 'bg-amber-50 text-amber-700',
    page: '/pages/goods/groupon',
    shared: { page: '3', type: 'groupon' },
  },
}
