/*
 * Answers the requests of the mall's front: categories, channels, lists of goods and shops, and
 * the pages of one shop or one piece of goods. Lists of goods mostly start from the order of
 * sales, and `find` narrows them by category and search word before it cuts out a page. Opening
 * goods or a shop also reports a visit to `shops`. The record for a goods page joins the goods
 * with their first comments and the user's own marks, and its builder is returned for use
 * elsewhere.
 */
import type { Comments } from './comments.ts'
import type { Favourites } from './favourites.ts'
import { categories, type Goods } from '../../world/goods.ts'
import { asked, done, need, paged, type Call } from '../../kit.ts'
import type { Person } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'
import { supplyCategories } from '../supply/supply.ts'
import type { World } from '../../world/world.ts'

/** The channels by their ids: what they are called, and which goods they take. */
const channels: Record<string, { title: string; page: string; takes: (item: Goods) => boolean }> = {
  31: { title: '直销产品', page: 'product', takes: ({ supplier }) => supplier.store_type === 20 },
  32: { title: '团购优选', page: 'sort', takes: ({ line_price }) => Number(line_price) > 0 },
  33: { title: '家政服务', page: 'services', takes: ({ is_virtual }) => !!is_virtual },
  34: { title: '网红爆款', page: 'expenditures', takes: ({ product_sales }) => product_sales > 600 },
  35: { title: '一线品牌', page: 'logo', takes: () => true },
}
/**
 * The id must be a key of `channels`. For 32 this gives `/pages/shoppingMall/sort?id=32`.
 */
const pathOf = (id: number) => `/pages/shoppingMall/${channels[id]!.page}?id=${id}`

/** How the list of shops can be sorted. */
const sortedBy: Record<string, 'product_sales' | 'server_score' | undefined> = { sales: 'product_sales', score: 'server_score' }

/**
 * The channel entries take title and path from `channels`, so a renamed channel changes here too.
 * The last step draws each picture from the title.
 */
const banner = [
  { title: '团购好店', link_url: '/vote/pages/home/home' },
  { title: '领券中心', link_url: '/pages/coupon/coupon' },
  { title: '我的优惠券', link_url: '/pages/user/my-coupon/my-coupon' },
  ...[34, 31, 35].map(id => ({ title: channels[id]!.title, link_url: pathOf(id) })),
  { title: '双十一盛典', link_url: '/pages/shop/activity' },
].map(ad => ({ ...ad, image_url: picture(ad.title, 'scene', '750x300') }))

/**
 * Kept apart from `categories` and added only to the answer for the category tab, so the category
 * filters of the channels don't offer it.
 */
const coins = { category_id: 19, name: '金币商城', sort: 9, cover: picture('金币商城', 'icon', '200x80') }

/** The front of the mall: its tab, channels, shops and goods. */
export function mall({ answer, shops, goods }: World, favourites: Favourites, comments: Comments) {
  // A category that is missing, 0 or not a number filters nothing, and an empty search word is
  // part of every name. Filtering comes before paging, so that pages are cut from the matches
  // alone.
  const find = (rows: Goods[], { search = '', category_id, ...page }: Call['data']) =>
    paged(
      rows
        .filter(item => !Number(category_id) || item.category_id === Number(category_id))
        .filter(({ product_name }) => product_name.includes(search)),
      page,
    )
  // Sorts a copy, because `goods.all` is shared and other code takes goods from it by position.
  const popular = () => goods.all.toSorted((one, other) => other.product_sales - one.product_sales)
  const tile = (name: string) => {
    const { product_id, product_image: image } = goods.named(name)
    return { product_id, title: name, image }
  }
  /** What goods tell one of the people: both goods pages read this record. */
  function goodsDetail(item: Goods, user?: Person) {
    const { shop_supplier_id, uni_id } = item.supplier
    // The visit goes to the shop that sells the goods, also when nobody is signed in and `user` is
    // undefined.
    shops.visit(goods.shopOf(item), user)
    // `supplier` stands after the spread of the item, so a copy with `isFollow` replaces the plain
    // one in the answer and the shared goods stay as they are.
    return {
      detail: {
        ...item,
        ...comments.first(item),
        ...favourites.marksOf(user, item),
        supplier: { ...item.supplier, isFollow: favourites.hasShop(user, shop_supplier_id) },
      },
      specData: item.specData,
      customer_service: { uni_id },
      service_open: 1,
      mp_service: null,
    }
  }
  // Registered below for both POST and GET, so the two give the same answer.
  const listComments = ({ data }: Call) => done(comments.list(need(goods.withId(data.product_id), '商品已下架'), data))

  answer('/api', {
    'GET shop.Product/getProductCate': ({ data }) =>
      done(data.is_supply_chain ? { banner: [], cate_list: supplyCategories } : { banner, cate_list: [...categories, coins] }),
    'POST product.product/lists': ({ data }) => done({ list: find(popular(), data) }),
    'GET user.activity/getProductList': () =>
      done({
        left_product: { image: picture('团购优选', 'food', '400x720'), path: pathOf(32) },
        right_product: { image: picture('我的抖店', 'shop', '750x250') },
        right_product_1: {
          title: '新品尝鲜',
          sub_title: '第一口的惊喜',
          child: [tile('手工牛轧糖'), tile('山茶花护手霜')],
        },
      }),

    'POST shop.product/index': ({ data }) => {
      // An unknown or missing channel id takes no goods, and the answer is an empty list instead
      // of an error.
      const taken = popular().filter(channels[data.ad_category_id!]?.takes ?? (() => false))
      // Worked out from all goods of the channel, before the search and the chosen category apply,
      // so the choice of categories doesn't shrink while someone filters.
      const child = categories.filter(({ category_id }) => taken.some(item => item.category_id === category_id))
      return done({ product_list: find(taken, data), category: { child } })
    },
    'POST shop.product/getSupplier': ({ data: { search = '' } }) =>
      done(
        goods.shops.flatMap(shop => {
          // A shop without matching goods is dropped, since `flatMap` adds nothing for an empty
          // array.
          const product = goods.inShop(shop.shop_supplier_id).filter(({ product_name }) => product_name.includes(search))
          return product.length ? { ...shop, logo: { file_path: shop.logo }, product: product.slice(0, 6) } : []
        }),
      ),

    'POST product.product/detail': ({ user, data }) => done(goodsDetail(need(goods.withId(data.product_id), '商品已下架'), user)),
    'GET product.product/recommendProduct': ({ data }) => done({ list: paged(popular(), { ...data, list_rows: '6' }) }),
    'POST product.comment/lists': listComments,
    'GET product.comment/lists': listComments,

    'GET supplier.index/lists': ({ data: { search = '', sort = '', ...page } }) => {
      // Any other word for `sort` gives undefined; all shops then compare as equal and the stable
      // sort keeps their order.
      const by = sortedBy[sort]
      const found = goods.shops
        .filter(({ name }) => name.includes(search))
        .toSorted((one, other) => (by ? Number(other[by]) - Number(one[by]) : 0))
        .map(shop => ({ ...shop, productList: goods.inShop(shop.shop_supplier_id).slice(0, 3) }))
      return done({ list: paged(found, page) })
    },
    'POST supplier.Index/index': ({ user, data: { shop_supplier_id, product_name = '', ...data } }) => {
      const shop = need(asked(goods.shops, 'shop_supplier_id', { shop_supplier_id }), '店铺不存在')
      // The rows in `goods.shops` are records for display, so the shop itself is looked up by id
      // for the visit.
      shops.visit(shops.withId(shop.shop_supplier_id)!, user)
      // This page sends its search word as `product_name`, while `find` expects it as `search`.
      return done({
        detail: { ...shop, isfollow: favourites.hasShop(user, shop.shop_supplier_id) },
        adList: [{ image: { file_path: picture(`${shop.name} 年货节`, 'scene', '750x300') } }],
        productList: find(goods.inShop(shop.shop_supplier_id), { ...data, search: product_name }),
      })
    },
  })

  return { goodsDetail }
}

export type GoodsDetail = ReturnType<typeof mall>['goodsDetail']
