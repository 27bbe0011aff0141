import type { Component } from 'vue'
import type { Data } from '../../../host/client'
import type { PageEntry } from '../../../host/registry'
import type { TabBarItem } from '../../../host/tabBar'
import type { ShareInfo, ShareWay } from './shareInfo'

/** A page of a shop. The path has no leading "/"; links write one. */
export interface ShopPage extends PageEntry {
  meta?: {
    /** Only a signed-in user may open it. */
    auth?: boolean
    /** The back end's editor offers it as the target of a link, under this title and group. */
    sync?: true
    title?: string
    group?: string
  }
}

export type GoodsBarItem = 'shop' | 'collect' | 'service' | 'share'

/** Everything that one shop has different from the others. */
export interface ShopBuild {
  name: string
  /** Its own in place of the theme's orange, dark enough for words in it and for white ones on it. */
  accent?: string
  /** Base address of its own back end. */
  shopBaseUrl: string
  /** Under which name the phone keeps the login. */
  tokenKey: string
  /** Where everything leads that leads home. */
  home: string
  /** The tab bar. An entry whose page is no `tab` opens on top of the others and keeps the bar in view. */
  tabBar: (TabBarItem & { tab?: false })[]
  /** Pages that only this shop has, and what it changes about pages of the template. */
  pages: ShopPage[]
  /** What stands beside the buttons that buy a goods. Without "share" there, the top of the page has it. */
  goodsBar: GoodsBarItem[]
  /** What its pages share in place of the shop itself, if anything. */
  shareInfo?: () => ShareInfo | undefined
  /** A way of sharing that it offers inside the phone app alone. */
  shareInApp?: ShareWay
  /** Stands beside the button of a goods card that fills a whole line. */
  cardAction?: Component
  /** Blocks in place of, or beside, those of the template. Each gets its `data` and its style as `styles`. */
  blocks: Record<string, Component | undefined>
  /** What it does with messages of the phone app, beside taking the login. */
  messages: Record<string, (value: never) => void>
  /** Sent with every request for a list of goods or addresses, over what the page sends. */
  listQuery?: () => Data
}

export let build: ShopBuild
/** Its pages by the paths that links name them by. */
export let pageMap: ReadonlyMap<string, ShopPage>

export function useBuild(given: ShopBuild, pages: ShopPage[]) {
  build = given
  pageMap = new Map(pages.map(page => [`/${page.path}`, page]))
}
