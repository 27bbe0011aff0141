/*
 * Builds the whole back end as one Hono app around a single world that the areas share. Some areas
 * return what others need, such as carts, coupons or favourites, so the order of the calls follows
 * these dependencies. Requests have their path brought into one form before routing, and what no
 * route takes ends in a logged refusal. The caller gets the function that answers requests,
 * together with the chats of the web shops.
 */
import { Hono } from 'hono'
import { account } from './app/account/account.ts'
import { addressBook, createAddresses } from './app/member/addresses.ts'
import { articleRoutes } from './app/mall/articles.ts'
import { createCarts } from './app/mall/carts.ts'
import { channel } from './app/channel/channel.ts'
import { cloud } from './app/video/cloud.ts'
import { createComments } from './app/mall/comments.ts'
import { createCoupons } from './app/mall/coupons.ts'
import { distribution } from './app/member/distribution.ts'
import { diy } from './app/mall/diy.ts'
import { createDouyin } from './outside/douyin.ts'
import { earnings } from './app/member/earnings.ts'
import { geocoder } from './outside/geocoder.ts'
import { groupbuy } from './app/groupbuy/groupbuy.ts'
import { createFavourites } from './app/mall/favourites.ts'
import { gifts } from './app/video/gifts.ts'
import { home } from './app/home/home.ts'
import { hotel } from './outside/hotel.ts'
import { createJobs } from './app/home/jobs.ts'
import { mall } from './app/mall/mall.ts'
import { merchant } from './app/merchant/merchant.ts'
import { merchantShops } from './app/merchant/merchantShops.ts'
import { lottery } from './app/mall/lottery.ts'
import { mapTiles } from './outside/mapTiles.ts'
import { mallCheckout } from './app/mall/mallCheckout.ts'
import { memberships } from './app/supply/memberships.ts'
import { messaging } from './app/chat/messaging.ts'
import { my } from './app/my/my.ts'
import { orders } from './app/orders/orders.ts'
import { seedOrders } from './app/orders/orderSeeds.ts'
import { payService } from './app/cashier/payService.ts'
import { phoneCredit } from './app/my/phoneCredit.ts'
import { pickUpStores } from './app/mall/pickUpStores.ts'
import { pictures } from './outside/pictures.ts'
import { promotionChannels } from './app/my/promotionChannels.ts'
import { publishing } from './app/video/publishing.ts'
import { ranking } from './app/home/ranking.ts'
import { refunds } from './app/orders/refunds.ts'
import { regions } from './app/shell/regions.ts'
import { settings } from './app/shell/settings.ts'
import { shopTasks } from './app/influencer/shopTasks.ts'
import { shopCentre } from './app/merchant/shopCentre.ts'
import { shopCheckout } from './app/mall/shopCheckout.ts'
import { shopGoods } from './app/mall/shopGoods.ts'
import { shops as webShops } from './shops/index.ts'
import { shopVisits } from './app/merchant/shopVisits.ts'
import { simCards } from './app/my/simCards.ts'
import { streamers } from './app/tasks/streamers.ts'
import { study } from './app/video/study.ts'
import { supply } from './app/supply/supply.ts'
import { tasks } from './app/tasks/tasks.ts'
import { teams } from './app/teams/teams.ts'
import { theatre } from './app/theatre/theatre.ts'
import { topUp } from './app/cashier/topUp.ts'
import { uploads } from './app/shell/uploads.ts'
import { vipGrades } from './app/member/vipGrades.ts'
import { createWallet } from './app/member/wallet.ts'
import { restart } from './world/clock.ts'
import { createWorld, type World } from './world/world.ts'

/** A route of the main back end has several addresses: "/api/x", "/index.php/api/x" and "/index.php?s=/api/x". */
function pathOf(request: Request) {
  const { pathname, searchParams } = new URL(request.url)
  // "/index.php?s=/api/x" has its route in `s`, while "/index.php/api/x" only loses its prefix;
  // both become "/api/x". An address that is just "/index.php" has to bring `s`.
  const path = (pathname === '/index.php' ? searchParams.get('s')! : pathname).replace(/^\/index\.php/, '')
  // Routes are registered in lower case, so "/api/user.Activity/draw" only matches once it is
  // lowered too. Paths of pictures keep their case and their slashes.
  return path.includes('/picture/') ? path : path.toLowerCase().replaceAll('//', '/')
}

/** The areas that need nothing of another one. */
const areas: ((world: World) => unknown)[] = [
  ...[settings, uploads, geocoder, mapTiles, regions, account, articleRoutes, ranking, hotel, streamers, gifts, teams],
  ...[channel, promotionChannels, vipGrades, simCards, payService, topUp, theatre, phoneCredit],
  ...[pickUpStores, orders, refunds, lottery, merchantShops, groupbuy],
]

/** Every back end of the app with its seeded records, anew for each run. */
export function createBackend() {
  // Comes first, so that whatever reads the clock while the world and the areas are built finds it
  // restarted.
  restart()
  // Hono asks `pathOf` before it looks for a route, so an area registers one address and answers
  // at all of them.
  const app = new Hono({ getPath: pathOf })
  const world = createWorld(app)
  // One instance for the shop tasks, the jobs and the tasks, which would otherwise each work with
  // a separate one.
  const douyin = createDouyin(world)
  shopTasks(world, douyin)
  const jobs = createJobs(world.people, douyin)
  // `tasks` runs before `home`, because its result is an argument.
  home(world, jobs, tasks(world, douyin))
  shopVisits(world, jobs)
  earnings(world, createWallet(world))
  distribution(world)
  // The same addresses go to the address book, the seeded orders and both checkouts. A second call
  // of `createAddresses` would give some of them another object.
  const addresses = createAddresses()
  addressBook(world, addresses)
  seedOrders(world, addresses)
  // They run in the order of the list, and what they return is dropped. An area whose result is
  // needed elsewhere has to be called by name, as those around this line are.
  for (const area of areas) area(world)
  study(world, messaging(world), my(world))
  supply(world, memberships(world))
  publishing(world, cloud(world).videos)
  const favourites = createFavourites(world)
  // Favourites have to exist by now, and `goodsDetail` is needed by the shop goods further down.
  const { goodsDetail } = mall(world, favourites, createComments(world.book))
  // Carts are shared by the shop goods and both checkouts, so what is put in by one can be found
  // by the others.
  const carts = createCarts(world)
  const coupons = createCoupons(world)
  diy(world, coupons)
  shopGoods(world, { goodsDetail, carts, coupons })
  mallCheckout(world, carts, addresses)
  shopCheckout(world, carts, coupons, addresses)
  shopCentre(world, favourites)
  merchant(world, favourites)
  const chats = webShops(world)
  // Areas have drawn some of their own.
  pictures(app)

  // Answers with code 0 in the form of a refusal and with HTTP status 200, so a missing route
  // shows in the log rather than in the status. The route is named by its path after `pathOf`,
  // mostly in lower case.
  app.notFound(({ req, json }) => {
    const route = `${req.method} ${req.path}`
    console.error(`[back end] nobody answers ${route}`)
    return json({ code: 0, msg: `开发后端还没有 ${route}`, data: null })
  })
  // `fetch` can be handed on alone, since Hono binds it to the app.
  return { fetch: app.fetch, chats }
}
