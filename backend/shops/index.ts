/*
 * Sets up the same back end for three shops and mounts them on one app. For each shop, the areas
 * build their answers around one shared shop object, and these are merged into a single table. A
 * history is played through that table before its routes are registered. The ways into the chats
 * go back to the caller, keyed by shop name.
 */
import { done } from '../kit.ts'
import { activities } from './activities.ts'
import { agents } from './agents.ts'
import { calendar } from './calendar.ts'
import { cart } from './cart.ts'
import { chat, createChat, type Connect } from './chat.ts'
import { coupons } from './coupons.ts'
import { design } from './design.ts'
import { detail } from './detail.ts'
import { files } from './files.ts'
import { film } from './film.ts'
import { goods } from './goods.ts'
import { answerShop, type Answers, type Shop, type ShopName } from './kit.ts'
import { mall } from './mall.ts'
import { orders as ordering } from './orders.ts'
import { authorisationPage, outside } from './outside.ts'
import { playPast } from './past.ts'
import { pay, payOutside } from './pay.ts'
import { records } from './records.ts'
import { service } from './service.ts'
import { createShop } from './shop.ts'
import { user } from './user.ts'
import { wallet } from './wallet.ts'
import type { World } from '../world/world.ts'

/** What a shop's back end answers, an area each. */
const areas: ((shop: Shop) => Answers)[] = [
  ...[design, goods, coupons, cart, user, outside, detail, film, records, ordering, pay],
  ...[chat, wallet, agents, calendar, activities, service],
]

/** Where the phone app gets a person's login for each shop. */
const logins = {
  shop: 'GET user.useropen/getCountySpecialUserInfo',
  takeaway: 'GET user.useropen/getOmtpUserInfo',
  pet: 'GET user.useropen/getMiravoUserInfo',
}

/** The back ends of the three web-view shops. Gives the ways to their customer service, which speaks in events. */
export function shops({ answer, app, people }: World) {
  const chats = {} as Record<ShopName, Connect>
  for (const [name, login] of Object.entries(logins) as [ShopName, string][]) {
    const shop = createShop(name, people)
    // Object.assign overwrites, so if two areas answer the same route name, the later one in the
    // list wins.
    const answers: Answers = Object.assign({}, ...areas.map(area => area(shop)))
    // Needs the merged table, because the history asks routes of several areas, such as
    // user.address.create and order.create.
    playPast(shop, answers)
    chats[name] = createChat(shop)
    payOutside(app, shop)
    answerShop(app, shop, answers)
    // Looking the person up opens an account if they have none here, so a first login gets a token
    // too.
    answer('/api', { [login]: ({ me }) => done({ Authorization: shop.members.of(me).token }) })
  }
  authorisationPage(app)
  files(app)
  mall(app)
  return chats
}
