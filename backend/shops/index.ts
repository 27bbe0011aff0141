import type { Hono } from 'hono'
import { answer, done } from '../kit.ts'
import type { People } from '../people.ts'
import { activities, createActivities, createTeams } from './activities.ts'
import { addresses, createAddresses } from './addresses.ts'
import { agents } from './agents.ts'
import { calendar } from './calendar.ts'
import { cart, createCarts } from './cart.ts'
import { createCatalogue } from './catalogue.ts'
import { chat, createChat, type Connect } from './chat.ts'
import { coupons, createCoupons } from './coupons.ts'
import { data } from './data.ts'
import { design } from './design.ts'
import { detail } from './detail.ts'
import { files } from './files.ts'
import { film } from './film.ts'
import { goods } from './goods.ts'
import { answerShop, type Answers, type Shop, type ShopName } from './kit.ts'
import { mall } from './mall.ts'
import { createMembers } from './members.ts'
import { createOrderBook } from './orderBook.ts'
import { orders } from './orders.ts'
import { authorisationPage, outside } from './outside.ts'
import { pay, payOutside } from './pay.ts'
import { createTitles, service, titles } from './service.ts'
import { user } from './user.ts'
import { createWallets, wallet } from './wallet.ts'

/** What a shop's back end answers, an area each. */
const areas: ((shop: Shop) => Answers)[] = [
  ...[design, goods, coupons, cart, user, outside, detail, data, film, addresses, orders, pay],
  ...[chat, wallet, agents, calendar, activities, service, titles],
]

/** Where the phone app gets a person's login for each shop. */
const logins = {
  shop: 'GET user.useropen/getCountySpecialUserInfo',
  takeaway: 'GET user.useropen/getOmtpUserInfo',
  pet: 'GET user.useropen/getMiravoUserInfo',
}

/** The back ends of the three web-view shops. Gives the ways to their customer service, which speaks in events. */
export function shops(app: Hono, people: People) {
  const chats = {} as Record<ShopName, Connect>
  for (const [name, login] of Object.entries(logins) as [ShopName, string][]) {
    const members = createMembers(name, people)
    const catalogue = createCatalogue(name)
    const wallets = createWallets()
    const shop = {
      name,
      catalogue,
      members,
      addresses: createAddresses(),
      carts: createCarts(),
      coupons: createCoupons(catalogue),
      orders: createOrderBook(wallets),
      recharges: createOrderBook(wallets, '9'),
      wallets,
      activities: createActivities(catalogue),
      teams: createTeams(catalogue),
      titles: createTitles(),
    }
    chats[name] = createChat(name, members, catalogue)
    payOutside(app, shop)
    answerShop(app, shop, Object.assign({}, ...areas.map(area => area(shop))))
    answer(app, '/api', people, { [login]: ({ me }) => done({ Authorization: members.of(me).token }) })
  }
  authorisationPage(app)
  files(app)
  mall(app)
  return chats
}
