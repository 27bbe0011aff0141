/*
 * Builds a fixed catalogue of goods and serves the routes that list them, put them in a cart and
 * move them to a shop. At load, each seed row becomes one partner's item and one of our own, and
 * the catalogue stays the same afterwards. What changes lives in memory inside supply: a selection
 * per user, the videos reported as published and the review counts. The list and detail routes
 * read that state to flag items, and goodsJob presents the same catalogue as paid jobs.
 */
import type { Hono } from 'hono'
import { answer, done, paged, refused, yuan } from './kit.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

const PARTNER = 1
const OWN = 2

/** Category, name, what it is, price, commission in percent, what is special about it. */
const seeds: [string, string, string, number, number, object?][] = [
  ['茶饮', '明前龙井礼盒', '西湖核心产区当年新茶 送礼自饮两相宜', 168, 25],
  ['茶饮', '桂花乌龙茶包', '三角茶包冷泡热泡都行', 39.9, 30],
  ['茶饮', '陈皮白茶饼', '福鼎白茶配十年陈皮 越陈越香', 89, 28, { kuaishou_link: '' }],
  ['零食', '每日坚果三十天装', '六种坚果果干独立小包 办公室零食', 129, 20],
  ['零食', '手工牛轧糖', '大颗花生不粘牙 每日现做', 25.8, 35],
  ['零食', '海盐芝士脆', '非油炸一口一个 追剧零食大礼包', 18.5, 40, { link: '' }],
  ['零食', '内蒙古风干牛肉', '草原黄牛后腿肉 越嚼越香', 78, 22],
  ['家居', '竹纤维四件套', '裸睡级透气亲肤 四季都能用', 299, 18],
  ['家居', '陶瓷马克杯', '手绘釉下彩 可进微波炉', 45, 25],
  ['家居', '大豆蜡香薰蜡烛', '燃烧四十小时 卧室助眠', 59, 32, { job: false }],
  ['个护', '氨基酸洁面乳', '温和清洁 敏感肌可用', 49.9, 45],
  ['个护', '山茶花护手霜个护套装', '三支装滋润不黏腻', 36, 38, { kuaishou_link: '' }],
  ['萌宠', '冻干鸡肉粒', '纯肉无添加 猫狗都爱吃', 32.8, 26],
  ['萌宠', '豆腐猫砂六包装', '结团不粘底 可冲厕所', 99, 15],
]
/**
 * The first appearance in seeds decides a category's number: 茶饮 is 1 and 萌宠 is 5. A new category
 * put between the others renumbers those after it. makeGoods derives the same numbers from this
 * list, so items and categories agree.
 */
const names = [...new Set(seeds.map(([category]) => category))]
export const supplyCategories = names.map((name, at) => ({ category_id: at + 1, name, sort: at + 1, cover: picture(name, 'goods') }))

const makeGoods = (type: number) =>
  seeds.map(([category, name, about, price, rate, special], at) => {
    // Row 0 becomes 8001 as a partner's item and 9001 as our own. The id depends on the row's
    // position, so inserting a row shifts the ids after it, and more than 1000 rows would make the
    // two ranges overlap.
    const product_id = type * 1000 + 7001 + at
    // Takes job out so that it doesn't end up in the item. What remains are links, which are
    // spread last below and so replace the default ones; an empty link keeps the item out of that
    // platform's list.
    const { job = true, ...links } = { job: true, ...special }
    // 168 yuan at 25 percent gives 42.
    const commission = yuan((price * rate) / 100)
    return {
      product_id,
      category_id: names.indexOf(category) + 1,
      type,
      brand_type: 1 + (at % 2),
      job_id: job ? product_id + 10_000 : '',
      title: `${name} ${about}`,
      product_name: `${name} ${about}`,
      image_url: picture(name, 'goods'),
      product_price: yuan(price),
      commission,
      commission_radio: rate,
      earn_money: commission,
      link: `https://haohuo.example.com/views/product/item?id=${product_id}`,
      kuaishou_link: `https://shop.example.com/merchant/goods?id=${product_id}`,
      ...links,
    }
  })

const allGoods = [...makeGoods(PARTNER), ...makeGoods(OWN)]

/** The job that pays for a video about some goods. */
export function goodsJob(id = '') {
  // Items without a job have an empty job_id. The first test skips them, or a call without an id
  // would find one.
  const item = allGoods.find(({ job_id }) => job_id && String(job_id) === id)
  if (!item) return
  // This relies on names in seeds having no space: the first word is the name, and the remaining
  // words are joined with commas for the text.
  const [name, ...about] = item.title.split(' ')
  return {
    job_id: item.job_id,
    title: name,
    image_url: item.image_url,
    times: 12 + (item.product_id % 7),
    rebate_ratio: item.commission_radio,
    take_note: '',
    take_copywriting: [
      `${name}真的可以闭眼入，${about.join('，')} #好物推荐##${name}#`,
      `家里常备的${name}，这次给大家谈到了好价 #居家好物#`,
    ].join('|'),
    poiId: '',
    mobile: '13900000008',
  }
}

const activity = {
  posterData: { img: picture('每日坚果', 'food', '300x400'), title: '本周高佣榜', tips: '佣金最高45%' },
  activityData: [
    {
      title: '佣金加码',
      tips: '限时多赚',
      type: 'brokerage',
      active: [
        { name: '氨基酸洁面乳', brokerage: 45, img: picture('洁面', 'goods') },
        { name: '海盐芝士脆', brokerage: 40, img: picture('芝士', 'goods') },
      ],
    },
    {
      title: '免费领样',
      tips: '先试再推',
      type: 'sample',
      active: [
        { name: '桂花乌龙茶包', brokerage: 20, img: picture('茶叶', 'goods') },
        { name: '手工牛轧糖', brokerage: 20, img: picture('牛轧糖', 'goods') },
      ],
    },
  ],
}

interface Selection {
  /**
   * Product ids, the latest first and each at most once.
   */
  cart: number[]
  shop: Set<number>
}

/** Goods that influencers promote, from a partner's supply chain and from our own. */
export function supply(app: Hono, people: People) {
  const selections = new Map<number, Selection>()
  /** Whose video for which goods went out. */
  const published = new Set<string>()
  // Returns the stored object itself, so callers change a selection in place. The first call for a
  // user creates an empty one.
  const selectionOf = (me: Person) => {
    if (!selections.has(me.user_id)) selections.set(me.user_id, { cart: [], shop: new Set() })
    return selections.get(me.user_id)!
  }
  /** How often the review of an account was asked for; what was handed in is approved the second time. */
  const audits = new Map<string, number>()
  // Asking changes the answer. Without a submission the status is -1; after one, the first
  // question gets 0 and later ones get 1, until a new submission sets the count back to 0. The
  // task list asks for both platforms, so it counts as a question for each.
  function auditOf(me: Person, platform = '') {
    const key = `${me.user_id}/${platform}`
    const asked = audits.get(key)
    if (asked === undefined) return { status: -1, reason: '' }
    audits.set(key, asked + 1)
    return { status: asked ? 1 : 0, reason: '' }
  }
  const withId = (id = '') => allGoods.find(({ product_id }) => String(product_id) === id)
  // The ids may arrive as strings, but cart and shop hold numbers and compare strictly, so
  // '["8001"]' has to become [8001]. Missing text gives an empty list.
  const ids = (text = '[]') => (JSON.parse(text) as string[]).map(Number)

  answer(app, '/api', people, {
    'GET user.ElectronicJob/jobList': ({ user, data }) => {
      const { search = '', platform, category_id, type, brand_type, page = '1', list_rows, row } = data
      // Without a user the flags are worked out from an empty selection, which isn't stored.
      const { cart, shop }: Selection = user ? selectionOf(user) : { cart: [], shop: new Set() }
      // A category_id or brand_type that is missing or '0' turns into NaN or 0, which switches
      // that filter off.
      const found = allGoods.filter(
        item =>
          (!type || item.type === Number(type)) &&
          (!Number(category_id) || item.category_id === Number(category_id)) &&
          (!Number(brand_type) || item.brand_type === Number(brand_type)) &&
          (platform !== 'dy' || item.link) &&
          (platform !== 'ks' || item.kuaishou_link) &&
          item.title.includes(search),
      )
      const rows = found.map(item => ({
        ...item,
        jobinfo: { job_id: item.job_id },
        is_dy: Number(!!item.link),
        is_ks: Number(!!item.kuaishou_link),
        is_put_cart: Number(cart.includes(item.product_id)),
        is_put_product: Number(shop.has(item.product_id)),
        is_publish_video: Number(!!user && published.has(`${user.user_id}/${item.job_id}`)),
      }))
      return done(paged(rows, { page, rows: list_rows ?? row ?? '10' }))
    },
    'GET user.ElectronicJob/jobInfo': ({ user, data }) => {
      const item = withId(data.product_id)
      if (!item) return refused('商品已下架')
      const { image_url, title, ...product } = item
      const image = ['', '细节', '包装'].map(view => ({ file_path: picture(`${title.split(' ')[0]}${view}`, 'goods', '750x750') }))
      const content = `<p>${title.replace(' ', '，')}。</p><p>七天无理由退换，破损包赔。</p>`
      const is_publish_video = Number(!!user && published.has(`${user.user_id}/${item.job_id}`))
      return done({ product: { ...product, product_image: image_url, image, content }, is_publish_video })
    },
    'POST notify.KuaiShouNotify/publishKsVideo': ({ me, data }) => {
      published.add(`${me.user_id}/${data.job_id}`)
      return done()
    },
    'GET supplier.supplier/activityContent': () => done(activity),

    'POST product.ElectronicProduct/addCart': ({ me, data }) => {
      const item = withId(data.product_id)
      if (!item) return refused('商品已下架')
      // The state tells this case apart: -1 for somebody without a shop, 1 once the item is in the
      // cart.
      if (!me.shop) return { code: 1, msg: '您还不是商家，成为商家后即可选品', data: { state: -1 } }
      const selection = selectionOf(me)
      // An item that is already there keeps its place.
      if (!selection.cart.includes(item.product_id)) selection.cart.unshift(item.product_id)
      return done({ state: 1 })
    },
    'GET product.ElectronicProduct/getList': ({ me, data: { type, page = '1', list_rows = '15' } }) => {
      // The lookup can't fail, because addCart stores only ids that it found in the catalogue, and
      // the catalogue never loses items.
      const rows = selectionOf(me)
        .cart.map(id => withId(String(id))!)
        .filter(item => !type || item.type === Number(type))
        .map(({ image_url, ...item }) => ({ ...item, product_image: image_url }))
      return done(paged(rows, { page, rows: list_rows }))
    },
    'POST product.ElectronicProduct/delCart': ({ me, data }) => {
      const selection = selectionOf(me)
      const gone = ids(data.productIds)
      selection.cart = selection.cart.filter(id => !gone.includes(id))
      return done()
    },
    'POST supplier.supplier/putProduct': ({ me, data }) => {
      const selection = selectionOf(me)
      const put = ids(data.ids)
      for (const id of put) selection.shop.add(id)
      // Goods leave the cart as they enter the shop: putting [8001] with a cart of [8002, 8001]
      // leaves [8002].
      selection.cart = selection.cart.filter(id => !put.includes(id))
      return done()
    },

    'GET task.goodsTask/audit': ({ me, data }) => done(auditOf(me, data.platform)),
    'POST task.GoodsTask/list': ({ me }) => done({ dy: auditOf(me, 'dy'), ks: auditOf(me, 'ks') }),
    'POST task.goodsTask/submit': ({ me, data }) => {
      // Starts the count that auditOf needs; until then it answers -1.
      audits.set(`${me.user_id}/${data.platform}`, 0)
      return done()
    },
  })
}
