import type { Component } from 'vue'
import { build } from '../core/build'
import ChosenGoods from './ChosenGoods.vue'
import CouponBlock from './CouponBlock.vue'
import ImageBanner from './ImageBanner.vue'
import ImageBlock from './ImageBlock.vue'
import ImageCube from './ImageCube.vue'
import LineBlock from './LineBlock.vue'
import MenuButton from './MenuButton.vue'
import MenuGrid from './MenuGrid.vue'
import MenuList from './MenuList.vue'
import MyCoupons from './MyCoupons.vue'
import NoticeBlock from './NoticeBlock.vue'
import OrderCard from './OrderCard.vue'
import RichTextBlock from './RichTextBlock.vue'
import SearchBlock from './SearchBlock.vue'
import TitleBlock from './TitleBlock.vue'
import UserCard from './UserCard.vue'
import VideoPlayer from './VideoPlayer.vue'
import WalletCard from './WalletCard.vue'

/** The blocks of designed pages. A shop changes the table in its build record. */
const common: Record<string, Component | undefined> = {
  imageBlock: ImageBlock,
  imageBanner: ImageBanner,
  videoPlayer: VideoPlayer,
  imageCube: ImageCube,
  noticeBlock: NoticeBlock,
  searchBlock: SearchBlock,
  titleBlock: TitleBlock,
  lineBlock: LineBlock,
  menuButton: MenuButton,
  menuList: MenuList,
  menuGrid: MenuGrid,
  userCard: UserCard,
  walletCard: WalletCard,
  orderCard: OrderCard,
  couponCard: MyCoupons,
  goodsCard: ChosenGoods,
  scoreGoods: ChosenGoods,
  goodsShelves: ChosenGoods,
  seckill: ChosenGoods,
  groupon: ChosenGoods,
  coupon: CouponBlock,
  richtext: RichTextBlock,
}

const made = new Map<Component, Component>()

/** The component of a block's type; nothing for a type that the shop doesn't know. */
export function blockOf(type: string) {
  const table = { ...common, ...build.blocks }
  const block = Object.hasOwn(table, type) ? table[type] : undefined
  // What a block doesn't read of what it is given isn't written into the page.
  if (block && !made.has(block)) made.set(block, { ...(block as object), inheritAttrs: false })
  return block && made.get(block)
}
