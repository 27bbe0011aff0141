/*
 * Answers the requests of the shop front: channels, lists and details of goods, shops and
 * comments. mall() sorts the goods by sales once; handlers take rows from that list or from one
 * shop and pass them to find, which filters them and cuts out a page. A channel's id picks the
 * rule for its goods from channels, and the banners take their titles and links from the same
 * table. Favourites add to a detail what this user has collected or follows.
 */
import type { Hono } from 'hono'
import { firstComments, listComments } from './comments.ts'
import type { Favourites } from './favourites.ts'
import { categories, type Goods, type GoodsBook } from './goods.ts'
import { answer, done, paged, refused, type Call } from './kit.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'
import { supplyCategories } from './supply.ts'

/** What goods tell one of the people: both goods pages read this record. */
export const goodsDetail = (item: Goods, favourites: Favourites, user?: Person) => ({
  detail: {
    ...item,
    ...firstComments(item),
    is_collect: favourites.hasGoods(user, item.product_id),
    isfollow: favourites.hasGoods(user, item.product_id),
    supplier: { ...item.supplier, isFollow: favourites.hasShop(user, item.supplier.shop_supplier_id) },
  },
  specData: item.specData,
  customer_service: { uni_id: item.supplier.uni_id },
  service_open: 1,
  mp_service: null,
})

/** The channels by their ids: what they are called, and which goods they take. */
const channels: Record<string, { title: string; page: string; takes: (item: Goods) => boolean }> = {
  31: { title: '直销产品', page: 'product', takes: ({ supplier }) => supplier.store_type === 20 },
  32: { title: '团购优选', page: 'sort', takes: ({ line_price }) => Number(line_price) > 0 },
  33: { title: '家政服务', page: 'services', takes: ({ is_virtual }) => !!is_virtual },
  34: { title: '网红爆款', page: 'expenditures', takes: ({ product_sales }) => product_sales > 600 },
  35: { title: '一线品牌', page: 'logo', takes: () => true },
}
/**
 * Works only for ids in the table above: 32 gives /pages/shoppingMall/sort?id=32, while an id
 * without a channel throws.
 */
const pathOf = (id: number) => `/pages/shoppingMall/${channels[id]!.page}?id=${id}`

/**
 * banner_id follows from the order here: channel 34 becomes 1, 31 becomes 2, 35 becomes 3, and the
 * activity page, which is no channel, 4.
 */
const banner = [
  ...[34, 31, 35].map(id => ({ title: channels[id]!.title, link_url: pathOf(id) })),
  { title: '双十一盛典', link_url: '/pages/shop/activity' },
].map((ad, at) => ({ banner_id: at + 1, ...ad, image_url: picture(ad.title, 'scene', '750x300') }))

const coins = { category_id: 19, name: '金币商城', sort: 9, cover: picture('金币商城', 'icon', '200x80') }

/** The front of the mall: its tab, channels, shops and goods. */
export function mall(app: Hono, people: People, goods: GoodsBook, favourites: Favourites) {
  // Keeps the order of the rows it gets, so sorting is up to the caller. A category that is
  // missing, 0 or no number filters nothing, since Number() then gives 0 or NaN.
  const find = (rows: Goods[], { search = '', category_id, page, list_rows }: Call['data']) =>
    paged(
      rows
        .filter(item => !Number(category_id) || item.category_id === Number(category_id))
        .filter(({ product_name }) => product_name.includes(search)),
      { page: page ?? '1', rows: list_rows ?? '10' },
    )
  // Sorted once, when the routes are set up, so sales that change later don't move an item.
  // toSorted leaves goods.all itself in its own order.
  const popular = goods.all.toSorted((one, other) => other.product_sales - one.product_sales)
  // Takes the first goods whose name contains the text and throws when there are none, so the
  // names used below have to stay among the goods. The title is what stands before the first
  // space.
  const tile = (name: string, size?: string) => {
    const { product_id, product_name } = goods.all.find(({ product_name }) => product_name.includes(name))!
    return { product_id, title: product_name.split(' ')[0], image: picture(product_name, 'goods', size) }
  }
  const comments = ({ data }: Call) => {
    const item = goods.withId(data.product_id)
    return item ? done(listComments(item, data)) : refused('商品已下架')
  }

  answer(app, '/api', people, {
    'GET shop.Product/getProductCate': ({ data }) =>
      done(data.is_supply_chain ? { banner: [], cate_list: supplyCategories } : { banner, cate_list: [...categories, coins] }),
    'POST product.product/lists': ({ data }) => done({ list: find(popular, data) }),
    'GET user.activity/getProductList': () =>
      done({
        left_product: { image: picture('团购优选', 'food', '400x720'), path: pathOf(32) },
        right_product: { image: picture('我的抖店', 'shop', '750x250') },
        right_product_1: {
          title: '新品尝鲜',
          sub_title: '第一口的惊喜',
          child: [tile('牛轧糖'), tile('护手霜')],
        },
      }),

    'POST shop.product/index': ({ data }) => {
      // An id without a channel takes nothing, which gives an empty list and no categories instead
      // of an error.
      const taken = popular.filter(channels[data.ad_category_id!]?.takes ?? (() => false))
      // Worked out before find applies the search and the chosen category, so the channel's other
      // categories stay on offer once one is picked.
      const child = categories.filter(({ category_id }) => taken.some(item => item.category_id === category_id))
      return done({ product_list: find(taken, data), category: { child } })
    },
    'POST shop.product/getSupplier': ({ data: { search = '' } }) =>
      done(
        goods.shops.flatMap(shop => {
          // A shop without a match is dropped, as flatMap adds nothing for an empty array.
          const product = goods.inShop(shop.shop_supplier_id).filter(({ product_name }) => product_name.includes(search))
          return product.length ? { ...shop, logo: { file_path: shop.logo }, product: product.slice(0, 6) } : []
        }),
      ),

    'POST product.product/detail': ({ user, data }) => {
      const item = goods.withId(data.product_id)
      return item ? done(goodsDetail(item, favourites, user)) : refused('商品已下架')
    },
    'GET product.product/recommendProduct': ({ data }) => done({ list: paged(popular, { page: data.page ?? '1', rows: '6' }) }),
    'POST product.comment/lists': comments,
    'GET product.comment/lists': comments,

    'POST supplier.Index/index': ({ user, data: { shop_supplier_id, product_name = '', ...data } }) => {
      // Ids arrive as text and shops hold numbers; a missing id becomes NaN, which equals no shop
      // and is refused. This page searches by product_name, handed to find as search after the
      // other fields so that it wins.
      const shop = goods.shops.find(shop => shop.shop_supplier_id === Number(shop_supplier_id))
      if (!shop) return refused('店铺不存在')
      return done({
        detail: { ...shop, isfollow: favourites.hasShop(user, shop.shop_supplier_id) },
        adList: [{ image: { file_path: picture(`${shop.name} 年货节`, 'scene', '750x300') } }],
        productList: find(goods.inShop(shop.shop_supplier_id), { ...data, search: product_name }),
      })
    },
  })
}
