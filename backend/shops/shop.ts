/*
 * Builds the state of one shop and hands it out as a single object, which the route modules take
 * their parts from. Members, catalogue and orders are made first because later parts are built on
 * them and have to share the same instances. Top-ups get an order book apart from the goods
 * orders.
 */
import type { People } from '../world/people.ts'
import { createActivities, createTeams } from './activities.ts'
import { createShares } from './agents.ts'
import { createCarts } from './cart.ts'
import { createCatalogue } from './catalogue.ts'
import { createCoupons } from './coupons.ts'
import type { ShopName } from './kit.ts'
import { createMembers } from './members.ts'
import { createOrderBook } from './orderBook.ts'
import { createAddresses, createTitles } from './records.ts'

/** What the areas of one shop's back end share. */
export function createShop(name: ShopName, people: People) {
  const members = createMembers(name, people)
  const catalogue = createCatalogue(name)
  const orders = createOrderBook()
  return {
    name,
    catalogue,
    members,
    addresses: createAddresses(),
    carts: createCarts(),
    coupons: createCoupons(catalogue),
    orders,
    recharges: createOrderBook('9'),
    activities: createActivities(catalogue),
    teams: createTeams(catalogue, orders),
    titles: createTitles(),
    shares: createShares(catalogue, members),
  }
}

/**
 * Derived from what `createShop` returns, so a part added there is known to all users of the type.
 */
export type Shop = ReturnType<typeof createShop>
