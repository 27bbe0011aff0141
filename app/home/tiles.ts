/*
 * Lists the features that tiles lead to, as plain data: each has a name, an icon, a colour and an
 * address. The order of an array is the order of its tiles. The two lists share no entries, so a
 * tile found in both is written twice and has to be changed twice; the supply chain tile leads to
 * a different page in each.
 */
import {
  Bike,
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
} from '@lucide/vue'
import { tileColours as colours, type Tile } from '../../ui/tiles'

/**
 * The address is required, so no tile can be listed without settling where it leads. It starts
 * with a slash and may carry a query, as in '?page=life'.
 */
interface FeatureTile extends Tile {
  /** Empty while the feature isn't open. */
  url: string
}

/**
 * Stands above the list because the list reads it while the module loads; further down, that would
 * throw.
 */
export const EVENTS_HOME = '/event/pages/index/index'

/** The features that the home page leads to, in their order. */
export const functionMenuList: FeatureTile[] = [
  { name: 'ZuboAI', icon: Bot, colour: colours.violet, url: '/pages_chatGPT/pages/index/index' },
  { name: '达人', icon: Crown, colour: colours.amber, url: '/pages/reindex/rank' },
  { name: 'Zubo供应链', icon: Package, colour: colours.blue, url: '/pages/live/supply/productSupply' },
  { name: '直播', icon: Radio, colour: colours.red, url: '/pages/live/index' },
  { name: '直销爆款', icon: Flame, colour: colours.orange, url: '/pages/live/supply/direconzubo' },
  { name: 'Lorvi', icon: Store, colour: colours.green, url: '/pages/miniProgram/index?page=life' },
  { name: 'Miravo', icon: PawPrint, colour: colours.amber, url: '/pages/miniProgram/index?page=myPet' },
  { name: '话费充值', icon: Smartphone, colour: colours.blue, url: '/pages/mobile/mobileRecharge' },
  { name: '手机流量卡', icon: CreditCard, colour: colours.violet, url: '/pages/mobileCard/package' },
  { name: '电影票', icon: Popcorn, colour: colours.red, url: '/pages/miniProgram/index?page=movie' },
  { name: '外卖', icon: Bike, colour: colours.orange, url: '/pages/miniProgram/index?page=takeaway' },
  { name: '一县一品', icon: MapPinned, colour: colours.green, url: '' },
  { name: 'Zubo剧场', icon: Clapperboard, colour: colours.red, url: '/pages/client/index' },
  { name: 'Zubo校园', icon: GraduationCap, colour: colours.blue, url: '' },
  { name: 'Zubo赛事', icon: Trophy, colour: colours.amber, url: EVENTS_HOME },
]

/** Those that an iOS review may see. */
export const reviewMenuList: FeatureTile[] = [
  { name: '直播', icon: Radio, colour: colours.red, url: '/pages/live/index' },
  { name: 'Zubo供应链', icon: Package, colour: colours.blue, url: '/pages/live/supply/zubosupply' },
]
