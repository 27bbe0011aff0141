import type { Component } from 'vue'
import { defineAsyncComponent } from 'vue'
import { build, type Block } from '../core/build'
import MenuGrid from './MenuGrid.vue'
import SearchBlock from './SearchBlock.vue'

const chosenGoods: Block = () => import('./ChosenGoods.vue')

/** The blocks of designed pages. A shop changes the table in its build record. What other blocks are made of is there already. */
const common: Record<string, Block | undefined> = {
  imageBlock: () => import('./ImageBlock.vue'),
  imageBanner: () => import('./ImageBanner.vue'),
  videoPlayer: () => import('./VideoPlayer.vue'),
  imageCube: () => import('./ImageCube.vue'),
  noticeBlock: () => import('./NoticeBlock.vue'),
  searchBlock: async () => ({ default: SearchBlock }),
  titleBlock: () => import('./TitleBlock.vue'),
  lineBlock: () => import('./LineBlock.vue'),
  menuButton: () => import('./MenuButton.vue'),
  menuList: () => import('./MenuList.vue'),
  menuGrid: async () => ({ default: MenuGrid }),
  userCard: () => import('./UserCard.vue'),
  walletCard: () => import('./WalletCard.vue'),
  orderCard: () => import('./OrderCard.vue'),
  couponCard: () => import('./MyCoupons.vue'),
  goodsCard: chosenGoods,
  scoreGoods: chosenGoods,
  goodsShelves: chosenGoods,
  seckill: chosenGoods,
  groupon: chosenGoods,
  coupon: () => import('./CouponBlock.vue'),
  richtext: () => import('./RichTextBlock.vue'),
}

const made = new Map<Block, Component>()

/** The component of a block's type; nothing for a type that the shop doesn't know. */
export function blockOf(type: string) {
  const table = { ...common, ...build.blocks }
  const block = Object.hasOwn(table, type) ? table[type] : undefined
  if (block && !made.has(block))
    made.set(
      block,
      defineAsyncComponent(async () => plain((await block()).default)),
    )
  return block && made.get(block)
}

/** What a block doesn't read of what it is given isn't written into the page. */
const plain = (block: Component): Component => ({ ...(block as object), inheritAttrs: false })
