import { h } from 'vue'
import type { ShopBuild, ShopPage } from './core/build'
import { pages as activity } from './activity/pages'
import { pages as app } from './app/pages'
import { pages as chat } from './chat/pages'
import { pages as commission } from './commission/pages'
import { pages as coupon } from './coupon/pages'
import { pages as goods } from './goods/pages'
import { pages as index } from './index/pages'
import { pages as order } from './order/pages'
import { pages as pay } from './pay/pages'
import { pages as shared } from './public/pages'
import { pages as user } from './user/pages'

/** The pages that all shops have. */
const common = [...index, ...goods, ...order, ...user, ...commission, ...app, ...shared, ...coupon, ...chat, ...pay, ...activity]

/** The page as members get it. */
const forMembers = (component: NonNullable<ShopPage['component']>) => async () => {
  const [content, { default: MembersPage }] = await Promise.all([component(), import('./layout/MembersPage.vue')])
  return { default: (props: object) => h(MembersPage, { ...props, content: content.default }) }
}

/** The pages of one shop: the common ones with its changes, and its own. The page shell draws all bars. */
export function pagesOf({ pages }: ShopBuild): ShopPage[] {
  const table = new Map(common.map(page => [page.path, page]))
  for (const page of pages) table.set(page.path, { ...table.get(page.path), ...page })
  return [...table.values()].map(({ component, ...page }) => ({
    ownBar: true,
    ...page,
    component: component && page.meta?.auth ? forMembers(component) : component,
  }))
}
