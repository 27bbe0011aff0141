/*
 * Describes the catalogue pages of the two supply chains as data: title, supplier, membership and
 * the tiles that lead on from there. `chains` is looked up by the type of a chain, and the
 * record's type demands an entry for each; `tilesOf` builds both rows of tiles from the paths in
 * which they differ.
 */
import { BadgeCheck, Crown, Flame, GraduationCap, Images } from '@lucide/vue'
import { tileColours, type Tile } from '../../../ui/tiles'
import { OWN, PARTNER, type SupplyChainType } from './goods'

interface CatalogueTile extends Tile {
  /** Empty while the chain has no such page. */
  path: string
}

/**
 * Order, names, icons and colours are shared, as are the paths of 商品素材 and 达人审核. An empty
 * `lessons` still yields its tile, only without a path.
 */
const tilesOf = (pages: { popular: string; direct: string; lessons: string }): CatalogueTile[] => [
  { name: '网红爆款', icon: Crown, colour: tileColours.amber, path: pages.popular },
  { name: '直销爆款', icon: Flame, colour: tileColours.red, path: pages.direct },
  { name: '商品素材', icon: Images, colour: tileColours.blue, path: 'pages/live/supply/goodsMaterial' },
  { name: '教学视频', icon: GraduationCap, colour: tileColours.violet, path: pages.lessons },
  { name: '达人审核', icon: BadgeCheck, colour: tileColours.green, path: 'pages/live/supply/expertReviewList' },
]

/** In what the catalogues of the two supply chains differ. */
export const chains: Record<SupplyChainType, { title: string; supplier: string; membership: string; tiles: CatalogueTile[] }> = {
  [PARTNER]: {
    title: 'Feyra精选供应链',
    supplier: '骑士',
    membership: 'first',
    tiles: tilesOf({ popular: 'pages/live/supply/popularon', direct: 'pages/live/supply/direcon', lessons: '' }),
  },
  [OWN]: {
    title: 'Zubo精选',
    supplier: 'Velmar',
    membership: 'zubo',
    tiles: tilesOf({
      popular: 'pages/live/supply/popularonzubo',
      direct: 'pages/live/supply/direconzubo',
      lessons: 'pages/live/supply/picdetails',
    }),
  },
}
