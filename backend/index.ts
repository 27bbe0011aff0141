import { Hono } from 'hono'
import { account } from './account.ts'
import { addressBook, createAddresses } from './addresses.ts'
import { articleRoutes } from './articles.ts'
import { createCarts } from './carts.ts'
import { channel } from './channel.ts'
import { cloud } from './cloud.ts'
import { createCoupons } from './coupons.ts'
import { distribution } from './distribution.ts'
import { diy } from './diy.ts'
import { createDouyin } from './douyin.ts'
import { earnings } from './earnings.ts'
import { geocoder } from './geocoder.ts'
import { groupbuy } from './groupbuy.ts'
import { createFavourites } from './favourites.ts'
import { createGifts } from './gifts.ts'
import { createGoods } from './goods.ts'
import { home } from './home.ts'
import { hotel } from './hotel.ts'
import { influencers } from './influencers.ts'
import { mall } from './mall.ts'
import { createMerchants, merchant } from './merchant.ts'
import { createMerchantShops, merchantShops } from './merchantShops.ts'
import { lottery } from './lottery.ts'
import { mallCheckout } from './mallCheckout.ts'
import { memberships } from './memberships.ts'
import { messaging } from './messaging.ts'
import { my } from './my.ts'
import { createOrderBook } from './orderBook.ts'
import { createOrdering } from './ordering.ts'
import { orders } from './orders.ts'
import { seedOrders } from './orderSeeds.ts'
import { createPayments } from './payments.ts'
import { payService } from './payService.ts'
import { createPeople } from './people.ts'
import { phoneCredit } from './phoneCredit.ts'
import { pickUpStores } from './pickUpStores.ts'
import { pictures } from './pictures.ts'
import { createPoints } from './points.ts'
import { promotionChannels } from './promotionChannels.ts'
import { ranking } from './ranking.ts'
import { refunds } from './refunds.ts'
import { regions } from './regions.ts'
import { settings } from './settings.ts'
import { shopTasks } from './shopTasks.ts'
import { shopCentre } from './shopCentre.ts'
import { shopCheckout } from './shopCheckout.ts'
import { shopGoods } from './shopGoods.ts'
import { shopList } from './shopList.ts'
import { shops } from './shops/index.ts'
import { shopVisits } from './shopVisits.ts'
import { simCards } from './simCards.ts'
import { streamers } from './streamers.ts'
import { study } from './study.ts'
import { supply } from './supply.ts'
import { tasks } from './tasks.ts'
import { teams } from './teams.ts'
import { theatre } from './theatre.ts'
import { topUp } from './topUp.ts'
import { uploads } from './uploads.ts'
import { vipGrades } from './vipGrades.ts'
import { createWallet } from './wallet.ts'

/** A route of the main back end has several addresses: "/api/x", "/index.php/api/x" and "/index.php?s=/api/x". */
function pathOf(request: Request) {
  const { pathname, searchParams } = new URL(request.url)
  const path = (pathname === '/index.php' ? searchParams.get('s')! : pathname).replace(/^\/index\.php/, '')
  return path.includes('/picture/') ? path : path.toLowerCase().replaceAll('//', '/')
}

/** Every back end of the app with its seeded records, anew for each run. */
export function createBackend() {
  const app = new Hono({ getPath: pathOf })
  const people = createPeople()
  const payments = createPayments()
  settings(app, people)
  uploads(app, people)
  geocoder(app)
  regions(app, people)
  account(app, people)
  articleRoutes(app, people)
  home(app, people)
  ranking(app, people)
  hotel(app, people)
  const douyin = createDouyin(app, people)
  shopTasks(app, people, influencers(app, people, douyin))
  shopVisits(app, people)
  tasks(app, people)
  createGifts(app, people, streamers(app, people, payments))
  teams(app, people)
  memberships(app, people, payments)
  supply(app, people)
  channel(app, people, payments)
  promotionChannels(app, people)
  const points = createPoints(people)
  earnings(app, people, createWallet(app, people, payments, points))
  distribution(app, people)
  vipGrades(app, people, payments)
  simCards(app, people)
  messaging(app, people)
  cloud(app, people, payments)
  study(app, people, payments)
  payService(app, people, payments)
  topUp(app, people, payments)
  theatre(app, people, payments)
  phoneCredit(app, people, payments)
  const addresses = createAddresses()
  addressBook(app, people, addresses)
  const book = createOrderBook(people, payments, addresses)
  seedOrders(book)
  const goods = createGoods(people, book.shops)
  const favourites = createFavourites(app, people, goods)
  mall(app, people, goods, favourites)
  const carts = createCarts(app, people, goods, book.shops)
  const coupons = createCoupons(app, people, goods, book.shops)
  diy(app, people, goods, coupons)
  shopGoods(app, people, { goods, favourites, carts, coupons })
  pickUpStores(app, people)
  const ordering = createOrdering(carts, addresses, book)
  mallCheckout(app, people, { goods, carts, addresses, ordering })
  shopCheckout(app, people, { carts, coupons, ordering, points })
  orders(app, people, payments, book)
  refunds(app, people, payments, book)
  shopCentre(app, people, payments, book, goods)
  shopList(app, people, goods)
  lottery(app, people, payments, goods)
  const merchants = createMerchants()
  merchant(app, people, merchants, book)
  const ownShops = createMerchantShops()
  merchantShops(app, people, ownShops)
  my(app, people, book, merchants, ownShops)
  groupbuy(app, people, payments)
  const chats = shops(app, people)
  // Areas have drawn some of their own.
  pictures(app)

  app.notFound(({ req, json }) => {
    const route = `${req.method} ${req.path}`
    console.error(`[back end] nobody answers ${route}`)
    return json({ code: 0, msg: `开发后端还没有 ${route}`, data: null })
  })
  return { fetch: app.fetch, chats }
}
