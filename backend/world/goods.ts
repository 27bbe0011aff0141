import { yuan } from '../kit.ts'
import { picture, qrPicture } from '../outside/pictures.ts'
import { categorySeeds, goodsSeeds, putAway, waysOf, type GoodsSeed } from './goodsSeeds.ts'
import { perPerson, type People } from './people.ts'
import { followersOf, type Shop, type Shops } from './shops.ts'

/** 10 on sale, 20 taken off sale, 30 in the recycle bin; 0 while the platform looks at it. */
type GoodsState = 0 | 10 | 20 | 30

export const logoOf = ({ name, application }: Shop) => application.logo || picture(name.slice(0, 1), 'shop')
type Supplier = ReturnType<typeof createSupplier>

const file = (file_path: string) => ({ file_path })

const images = (name: string) =>
  ['', '细节', '包装', '使用场景'].map((view, at) => ({ id: at + 1, file_path: picture(`${name}${view}`, 'goods', '750x750') }))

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
function createSkus(product_id: number, [name, , price, line, , choices = {}]: GoodsSeed) {
  const spec_attr = Object.entries(choices).map(([group_name, options], group) => ({
    group_name,
    spec_items: Object.entries(options).map(([spec_value, more], at) => ({
      item_id: product_id * 100 + group * 10 + at,
      spec_value,
      more,
    })),
  }))
  const skus = waysOf(spec_attr.map(({ spec_items }) => spec_items)).map((way, at) => {
    const more = way.reduce((sum, item) => sum + item.more, 0)
    return {
      product_sku_id: way.map(({ item_id }) => item_id).join('_') || '0',
      product_price: yuan(price + more),
      line_price: yuan(line + more),
      // Of four ways or more, the last is sold out.
      stock_num: at === 3 ? 0 : 86 - at * 9,
      product_attr: way.map(({ spec_value }) => spec_value).join(' '),
      image_id: 0,
      image_path: picture(name, 'goods', '750x750'),
    }
  })
  return { skus, spec_attr }
}

const addressOf = ({ shop_supplier_id }: Shop) => `https://www.example.com/mall/shop/${shop_supplier_id}`
/** Drawn once: lists show it beside each goods. */
const codeOf = perPerson((shop: Shop) => qrPicture(addressOf(shop)))

/** A shop as customers see it, with the goods that it keeps. */
function createSupplier(shop: Shop, uni_id: string, kept: { category_id: number; product_sales: number; state: GoodsState }[]) {
  const { shop_supplier_id, name, owner, before } = shop
  const [server_score, describe_score, express_score] = before.scores
  const onSale = kept.filter(({ state }) => state === 10)
  const sold = categories.filter(({ category_id }) => onSale.some(item => item.category_id === category_id))
  return {
    shop_supplier_id,
    name,
    store_name: name,
    logo: logoOf(shop),
    logos: logoOf(shop),
    category_name: sold.map(category => category.name).join('、'),
    server_score,
    describe_score,
    express_score,
    score: server_score,
    fav_count: followersOf(shop),
    product_total: onSale.length,
    product_sales: kept.reduce((sum, { product_sales }) => sum + product_sales, 0),
    store_type: shop_supplier_id === 3001 ? 20 : 10,
    user_id: owner.user_id,
    supplier_user_id: owner.user_id,
    /** Whom customers chat with. */
    uni_id,
    qrcode: codeOf(shop),
    share_url: addressOf(shop),
    commission: '',
  }
}

function createRecord(
  product_id: number,
  shop: Shop,
  supplierOf: (shop: Shop) => Supplier,
  category_id: number,
  seed: GoodsSeed,
  state: GoodsState = 10,
) {
  const [product_name, selling_point, price, line, product_sales, , { virtual, video, most, commission = price / 10 } = {}] = seed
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
    get product_stock() {
      return skus.reduce((sum, { stock_num }) => sum + stock_num, 0)
    },
    state,
    limit_num: most ?? 0,
    shop_supplier_id: shop.shop_supplier_id,
    /** As the shop is by now. */
    get supplier() {
      return supplierOf(shop)
    },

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
          spec_list: skus.map(sku => ({ spec_sku_id: sku.product_sku_id, spec_form: sku })),
        }
      : null,

    slider_img,
    cover_img: image_path,
    qrcode: qrPicture(`https://www.example.com/mall/goods/${product_id}`),
    share_url: `https://www.example.com/mall/goods/${product_id}`,
    share_copywriting: product_id % 3 ? [`${product_name}，${selling_point}`, `自用回购的${product_name}，推荐给你`] : '',
    commission: yuan(commission),
  }
}

export type Goods = ReturnType<typeof createRecord>

/** So many pieces of goods in one of the forms that they are sold in. */
export interface Pick {
  goods: Goods
  sku: Goods['skus'][number]
  total_num: number
}

/** What merchants choose for their shops from the supply. */
interface SupplyGoods {
  product_id: number
  /** The name, and after it what is said of it. */
  title: string
  product_price: string
  /** In yuan. */
  commission: string
}

/** All goods of the mall's shops, whether customers see them or not: lists, details, carts and orders show these records. */
export function createGoods(people: People, shops: Shops) {
  const book: Goods[] = []
  const keptBy = (shop: Shop) => book.filter(({ shop_supplier_id }) => shop_supplier_id === shop.shop_supplier_id)
  const soldBy = (shop: Shop) => (shop.isOpen ? keptBy(shop).filter(({ state }) => state === 10) : [])

  const supplierOf = (shop: Shop) => createSupplier(shop, people.cloudIdOf(shop.owner), keptBy(shop))
  const idOf = (category: string) => categories.find(({ name }) => name === category)?.category_id ?? 0
  function add(shop: Shop, category: string, seed: GoodsSeed, state?: GoodsState) {
    const record = createRecord(6001 + book.length, shop, supplierOf, idOf(category), seed, state)
    book.push(record)
    return record
  }
  const named = (name: string) => shops.all.find(shop => shop.name === name)!
  for (const [shop, parts] of Object.entries(goodsSeeds))
    for (const [category, seeds] of Object.entries(parts)) for (const seed of seeds) add(named(shop), category, seed)
  for (const [shop, category, state, seed] of putAway) add(named(shop), category, seed, state)

  /** Which goods of the supply a shop's own came from. */
  const chosen = new Map<Goods, number>()
  const isPut = (shop: Shop, { product_id }: SupplyGoods) =>
    keptBy(shop).some(item => item.state !== 30 && chosen.get(item) === product_id)

  return {
    /** Shops that are open, as customers see them. */
    get shops() {
      return shops.all.filter(({ isOpen }) => isOpen).map(supplierOf)
    },
    /** What customers can buy. */
    get all() {
      return shops.all.flatMap(soldBy)
    },
    withId: (id: string | number = '') => shops.all.flatMap(soldBy).find(({ product_id }) => product_id === Number(id)),
    inShop: (id: string | number = '') =>
      shops.all.filter(({ shop_supplier_id }) => shop_supplier_id === Number(id)).flatMap(soldBy),
    /** Whether it is on sale or not. */
    named: (name: string) => book.find(({ product_name }) => product_name === name)!,
    keptBy,
    shopOf: ({ shop_supplier_id }: Goods) => shops.withId(shop_supplier_id)!,
    isPut,
    /** Puts goods of the supply on a shop's shelf, once. */
    put(shop: Shop, item: SupplyGoods, category: string) {
      if (isPut(shop, item)) return
      const [name = '', ...about] = item.title.split(' ')
      const special = { commission: Number(item.commission) }
      const seed: GoodsSeed = [name, about.join('，'), Number(item.product_price), 0, 0, {}, special]
      chosen.set(add(shop, category, seed), item.product_id)
    },
    /** Puts goods on sale or takes them off. What is reviewed or thrown away stays as it is. */
    move(shop: Shop | undefined, product_id = '', state = '') {
      const item = shop && keptBy(shop).find(other => other.product_id === Number(product_id))
      if (!item || ![10, 20].includes(item.state) || !['10', '20'].includes(state)) return false
      item.state = Number(state) as GoodsState
      return true
    },
  }
}
