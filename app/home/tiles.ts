import {
  Bot,
  Clapperboard,
  CreditCard,
  Crown,
  Flame,
  GraduationCap,
  MapPinned,
  Package,
  PawPrint,
  Popcorn,
  Radio,
  Smartphone,
  Store,
  Trophy,
  Bike,
} from '@lucide/vue'
import type { Component } from 'vue'

export interface Tile {
  name: string
  icon: Component
  /** Empty while the feature isn't open. */
  url: string
}

/** The features that the home page leads to, in their order. */
export const functionMenuList: Tile[] = [
  { name: 'ZuboAI', icon: Bot, url: '/pages_chatGPT/pages/index/index' },
  { name: '达人', icon: Crown, url: '/pages/reindex/rank' },
  { name: 'Zubo供应链', icon: Package, url: '/pages/live/supply/productSupply' },
  { name: '直播', icon: Radio, url: '/pages/live/index' },
  { name: '直销爆款', icon: Flame, url: '/pages/live/supply/direconzubo' },
  { name: 'Lorvi', icon: Store, url: '/pages/miniProgram/index?page=life' },
  { name: 'Miravo', icon: PawPrint, url: '/pages/miniProgram/index?page=myPet' },
  { name: '话费充值', icon: Smartphone, url: '/pages/mobile/mobileRecharge' },
  { name: '手机流量卡', icon: CreditCard, url: '/pages/mobileCard/package' },
  { name: '电影票', icon: Popcorn, url: '/pages/miniProgram/index?page=movie' },
  { name: '外卖', icon: Bike, url: '/pages/miniProgram/index?page=takeaway' },
  { name: '一县一品', icon: MapPinned, url: '' },
  { name: 'Zubo剧场', icon: Clapperboard, url: '/pages/client/index' },
  { name: 'Zubo校园', icon: GraduationCap, url: '' },
  { name: 'Zubo赛事', icon: Trophy, url: '/event/pages/index/index' },
]
