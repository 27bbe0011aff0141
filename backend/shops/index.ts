import { done } from '../kit.ts'
import { activities, createActivities, createTeams } from './activities.ts'
import { addresses, createAddresses } from './addresses.ts'
import { agents, createShares } from './agents.ts'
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
import { orders as ordering } from './orders.ts'
import { authorisationPage, outside } from './outside.ts'
import { playPast } from './past.ts'
import { pay, payOutside } from './pay.ts'
import { createTitles, service, titles } from './service.ts'
import { user } from './user.ts'
import { wallet } from './wallet.ts'
import type { World } from '../world/world.ts'

/** What a shop's back end answers, an area each. */
const areas: ((shop: Shop) => Answers)[] = [
  ...[design, goods, coupons, cart, user, outside, detail, data, film, addresses, ordering, pay],
  ...[chat, wallet, agents, calendar, activities, service, titles],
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
    const members = createMembers(name, people)
    const catalogue = createCatalogue(name)
    const orders = createOrderBook()
    const shop = {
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
    const answers: Answers = Object.assign({}, ...areas.map(area => area(shop)))
    playPast(shop, answers)
    chats[name] = createChat(name, members, catalogue)
    payOutside(app, shop)
    answerShop(app, shop, answers)
    answer('/api', { [login]: ({ me }) => done({ Authorization: members.of(me).token }) })
  }
  authorisationPage(app)
  files(app)
  mall(app)
  return chats
}
