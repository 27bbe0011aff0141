import type { PageEntry } from '../host/registry'
import { pages as account } from './account/pages'
import { pages as assistant } from './assistant/pages'
import { pages as cashier } from './cashier/pages'
import { pages as channel } from './channel/pages'
import { pages as chat } from './chat/pages'
import { pages as community } from './community/pages'
import { pages as events } from './events/pages'
import { pages as groupbuy } from './groupbuy/pages'
import { pages as home } from './home/pages'
import { pages as influencer } from './influencer/pages'
import { pages as mall } from './mall/pages'
import { pages as member } from './member/pages'
import { pages as merchant } from './merchant/pages'
import { pages as my } from './my/pages'
import { pages as orders } from './orders/pages'
import { pages as shell } from './shell/pages'
import { pages as supply } from './supply/pages'
import { pages as tasks } from './tasks/pages'
import { pages as teams } from './teams/pages'
import { pages as theatre } from './theatre/pages'
import { pages as video } from './video/pages'

/** Every page of the app. */
export const pages: PageEntry[] = [
  ...home,
  ...teams,
  ...tasks,
  ...influencer,
  ...cashier,
  ...orders,
  ...supply,
  ...my,
  ...channel,
  ...merchant,
  ...mall,
  ...member,
  ...video,
  ...community,
  ...theatre,
  ...chat,
  ...events,
  ...assistant,
  ...groupbuy,
  ...account,
  ...shell,
]
