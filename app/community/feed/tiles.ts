/*
 * Lists the entry tiles of the community, each with its look and the page it opens.
 */
import { Clapperboard, Rocket, Shapes, UserRound, UsersRound } from '@lucide/vue'
import { tileColours, type Tile } from '../../../ui/tiles'

interface EntryTile extends Tile {
  /** Empty while it isn't open. */
  url: string
}

export const THEATRE = 'pages/client/index'

/**
 * Two tiles open the same page, and preneurship=1 in the query is what tells the small businesses
 * from the rest.
 */
export const itemList: EntryTile[] = [
  { name: '社群', icon: UsersRound, colour: tileColours.orange, url: '' },
  { name: '技能互换', icon: Shapes, colour: tileColours.blue, url: 'pages/vdplay/indexapp' },
  { name: 'Zubo剧场', icon: Clapperboard, colour: tileColours.red, url: THEATRE },
  { name: '小本创业', icon: Rocket, colour: tileColours.green, url: 'pages/vdplay/indexapp?preneurship=1' },
  { name: '个人空间', icon: UserRound, colour: tileColours.violet, url: 'pages/vdplay/my' },
]
