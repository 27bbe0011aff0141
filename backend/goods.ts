/*
 * Builds the mall's catalogue from seeds: categories, shops, and for each article one full record
 * that lists, details, carts and orders can share. createGoods makes the shops first, because each
 * record holds a reference to its shop, then numbers all goods in one run. Within a record, the
 * ways to choose are worked out first, since stock and choices derive from them. Lookups search
 * these arrays at each call, so a shop opened later is found without a rebuild.
 */
import { categorySeeds, goodsSeeds, type GoodsSeed } from './goodsSeeds.ts'
import { yuan } from './kit.ts'
import type { MallShop } from './orderBook.ts'
import type { People, Person } from './people.ts'
import { picture, qrPicture } from './pictures.ts'

const file = (file_path: string) => ({ file_path })

const images = (name: string, size = '750x750') =>
  ['', '细节', '包装', '使用场景'].map((view, at) => ({ id: at + 1, file_path: picture(`${name}${view}`, 'goods', size) }))

/**
 * Ids follow the position in the seeds: the first category is 11 and its parts are 1100, 1101 and
 * so on. Reordering the seeds changes them.
 */
export const categories = Object.entries(categorySeeds).map(([name, parts], at) => ({
  category_id: 11 + at,
  name,
  sort: at + 1,
  cover: '',
  child: parts.map((part, place) => ({
    category_id: (11 + at) * 100 + place,
    name: part,
    sort: place + 1,
    images: file(picture(part, 'goods')),
  })),
}))

/** One price record for each way to choose. What can't be chosen has the id 0. */
function createSkus(product_id: number, [, , price, line, , choices = {}]: GoodsSeed) {
  // Article 6001, second group, third option gives the item id 600112. Ids stay distinct as long
  // as a group has at most ten options.
  const groups = Object.entries(choices).map(([group_name, options], group) => ({
    group_name,
    spec_items: Object.entries(options).map(([spec_value, more], at) => ({
      item_id: product_id * 100 + group * 10 + at,
      spec_value,
      more,
    })),
  }))
  type Item = (typeof groups)[number]['spec_items'][number]
  // Extends each combination begun so far by each option of the next group: two colours and three
  // sizes give six ways, with the last group changing fastest. Starting from one empty way
  // matters: without groups that single way remains, and it gets the id '0'.
  const ways = groups.reduce<Item[][]>(
    (begun, { spec_items }) => begun.flatMap(way => spec_items.map(item => [...way, item])),
    [[]],
  )
  // Surcharges of the chosen options are added to both prices. Stock goes 86, 77, 68, 0, then 50
  // for a fifth way; the formula stays above zero for up to ten ways.
  const skus = ways.map((way, at) => {
    const more = way.reduce((sum, item) => sum + item.more, 0)
    return {
      product_sku_id: way.map(({ item_id }) => item_id).join('_') || '0',
      product_price: yuan(price + more),
      line_price: yuan(line + more),
      // Of four ways or more, the last is sold out.
      stock_num: at === 3 ? 0 : 86 - at * 9,
      product_attr: way.map(({ spec_value }) => spec_value).join(' '),
    }
  })
  // Copies the options without their surcharge, which is needed only for the prices above.
  const spec_attr = groups.map(({ group_name, spec_items }) => ({
    group_name,
    spec_items: spec_items.map(({ item_id, spec_value }) => ({ item_id, spec_value })),
  }))
  return { skus, spec_attr }
}

function createShop(people: People, shop: MallShop) {
  // A shop whose name has no seeds gets no goods, so its totals are 0. The totals are taken once,
  // here.
  const own = goodsSeeds[shop.name] ?? {}
  const goods = Object.values(own).flat()
  return {
    shop_supplier_id: shop.shop_supplier_id,
    name: shop.name,
    store_name: shop.name,
    logo: picture(shop.name.slice(0, 1), 'shop'),
    logos: picture(shop.name.slice(0, 1), 'shop'),
    category_name: Object.keys(own).join('、'),
    server_score: '4.8',
    describe_score: '4.9',
    express_score: '4.7',
    score: '4.8',
    fav_count: 1020,
    product_total: goods.length,
    product_sales: goods.reduce((sum, [, , , , sales]) => sum + sales, 0),
    store_type: shop.name === '小满生活馆' ? 20 : 10,
    user_id: shop.owner.user_id,
    supplier_user_id: shop.owner.user_id,
    /** Whom customers chat with. */
    uni_id: people.cloudIdOf(shop.owner),
    qrcode: qrPicture(`https://www.example.com/mall/shop/${shop.shop_supplier_id}`),
    share_url: `https://www.example.com/mall/shop/${shop.shop_supplier_id}`,
    commission: '',
  }
}

type ShopRecord = ReturnType<typeof createShop>

/**
 * The shop's record is kept by reference, not copied; inShop relies on its id. The stock is the
 * sum over all ways, so four ways give 231, and the first way serves as the default one.
 */
function createRecord(product_id: number, category_id: number, supplier: ShopRecord, seed: GoodsSeed) {
  const [product_name, selling_point, price, line, product_sales, , { virtual, video, most } = {}] = seed
  const { skus, spec_attr } = createSkus(product_id, seed)
  const slider_img = images(product_name)
  const image_path = slider_img[0]!.file_path
  return {
    product_id,
    category_id,
    product_name,
    selling_point,
    product_image: picture(product_name, 'goods'),
    product_price: yuan(price),
    line_price: yuan(line),
    product_sales,
    product_stock: skus.reduce((sum, { stock_num }) => sum + stock_num, 0),
    limit_num: most ?? 0,
    supplier,

    image: slider_img,
    ...(video && { video: file('/clip.webm'), poster: file(image_path) }),
    video_id: video ? product_id : 0,
    is_picture: 0,
    content: `<p>${selling_point}。</p><p><img src="${picture(`${product_name}细节`, 'goods', '750x500')}"></p><p>下单后四十八小时内发出，七天无理由退换，破损包赔。</p>`,
    contentImage: [],
    server: ['七天无理由', '破损包赔', '四十八小时发货', '正品保证'].map(name => ({ name })),
    is_virtual: Number(!!virtual),

    /** 10: nothing to choose, 20: a SKU for each way to choose. */
    spec_type: spec_attr.length ? 20 : 10,
    product_sku: skus[0]!,
    skus,
    specData: spec_attr.length
      ? {
          spec_attr,
          spec_list: skus.map(({ product_sku_id, product_price, line_price, stock_num }) => ({
            spec_sku_id: product_sku_id,
            spec_form: { product_price, line_price, stock_num, image_id: 0, image_path },
          })),
        }
      : null,

    slider_img,
    cover_img: image_path,
    qrcode: qrPicture(`https://www.example.com/mall/goods/${product_id}`),
    share_url: `https://www.example.com/mall/goods/${product_id}`,
    share_copywriting: product_id % 3 ? [`${product_name}，${selling_point}`, `自用回购的${product_name}，推荐给你`] : '',
    commission: yuan(price / 10),
  }
}

export type Goods = ReturnType<typeof createRecord>

/** The goods of the mall's shops: lists, details, carts and orders all show these records. */
export function createGoods(people: People, mallShops: MallShop[]) {
  const shops = mallShops.map(shop => createShop(people, shop))
  // Each category used in the goods seeds must exist among the categories, or this throws while
  // the catalogue is being built.
  const idOf = (category: string) => categories.find(({ name }) => name === category)!.category_id
  // Flattened before numbering, so ids run on from 6001 across shops. An article added to an early
  // shop shifts the ids of all that follow.
  const all = shops
    .flatMap(shop =>
      Object.entries(goodsSeeds[shop.name] ?? {}).flatMap(([category, seeds]) => seeds.map(seed => ({ shop, category, seed }))),
    )
    .map(({ shop, category, seed }, at) => createRecord(6001 + at, idOf(category), shop, seed))
  const withId = (id: string | number = '') => all.find(({ product_id }) => product_id === Number(id))
  return {
    shops,
    /** Somebody has a shop of their own from now on, with nothing in it yet. */
    openShop(owner: Person) {
      // The id is read from the length before the push: with three shops in the list, the next is
      // 3004. Shops must not be removed from the list, or an id could be given twice.
      const shop = { shop_supplier_id: 3001 + mallShops.length, name: owner.shop ?? `${owner.nickName}的店铺`, owner }
      // Both lists have to grow: the caller's array, which also sets the next id, and the records
      // shown to customers.
      mallShops.push(shop)
      shops.push(createShop(people, shop))
    },
    all,
    withId,
    inShop: (id: string | number = '') => all.filter(({ supplier }) => supplier.shop_supplier_id === Number(id)),
    /** The way to choose that somebody puts into the cart or orders. */
    skuOf: (product_id: string, sku: string) => withId(product_id)?.skus.find(({ product_sku_id }) => product_sku_id === sku),
  }
}

export type GoodsBook = ReturnType<typeof createGoods>
