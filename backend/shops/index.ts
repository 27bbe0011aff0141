import type { Hono } from 'hono'
import { answer, done } from '../kit.ts'
import type { People } from '../people.ts'
import { cart } from './cart.ts'
import { createCatalogue } from './catalogue.ts'
import { design } from './design.ts'
import { files } from './files.ts'
import { goods } from './goods.ts'
import { answerShop, type Answers, type Shop, type ShopName } from './kit.ts'
import { createMembers } from './members.ts'
import { user } from './user.ts'

/** What a shop's back end answers, an area each. */
const areas: ((shop: Shop) => Answers)[] = [design, goods, cart, user]

/** Where the phone app gets a person's login for each shop. */
const logins = {
  shop: 'GET user.useropen/getCountySpecialUserInfo',
  takeaway: 'GET user.useropen/getOmtpUserInfo',
  pet: 'GET user.useropen/getMiravoUserInfo',
}

/** The back ends of the three web-view shops. */
export function shops(app: Hono, people: People) {
  for (const [name, login] of Object.entries(logins) as [ShopName, string][]) {
    const members = createMembers(name, people)
    const shop = { name, catalogue: createCatalogue(name), members }
    answerShop(app, shop, Object.assign({}, ...areas.map(area => area(shop))))
    answer(app, '/api', people, { [login]: ({ me }) => done({ Authorization: members.of(me).token }) })
  }
  files(app)
}
