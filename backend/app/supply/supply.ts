/*
 * Offers goods that earn a commission when promoted, and lets merchants collect them in a cart and
 * put them into their shops. The goods are built once from the seeds, in a partner's and an own
 * edition, and the carts hold those same objects, so membership in a cart is a matter of identity.
 * Adding to the cart needs a merchant's shop or a paid and described membership, but putting goods
 * on sale needs an open shop. Carts, published videos and account reviews live in memory, kept by
 * person.
 */
import { asked, done, need, paged, yuan } from '../../kit.ts'
import type { Memberships } from './memberships.ts'
import type { Goods } from '../../world/goods.ts'
import { untilOf } from '../../world/memberships.ts'
import { perPerson, type Person } from '../../world/people.ts'
import { NO_DEPOSIT, NO_SHOP, review } from '../../world/shops.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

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
 * A Set keeps the order of first appearance, so the seeds' order fixes the category ids, which
 * count from 1.
 */
const names = [...new Set(seeds.map(([category]) => category))]
export const supplyCategories = names.map((name, at) => ({
  category_id: at + 1,
  name,
  sort: at + 1,
  cover: picture(name, 'goods'),
}))

const makeGoods = (type: number) =>
  seeds.map(([category, name, about, price, rate, special], at) => {
    // Type 1 starts at 8001 and type 2 at 9001, so the editions stay apart as long as there are
    // fewer than a thousand seeds.
    const product_id = type * 1000 + 7001 + at
    // Takes job out of the special part and leaves the links, which are spread last below so that
    // an empty one replaces the built address.
    const { job = true, ...links } = { job: true, ...special }
    // A price of 168 at 25 percent gives 42.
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

/** What the activities hold, by the names that the app asks for them with; other goods have a number. */
const activities: Record<string, (item: Supplied) => boolean> = {
  // The bounds overlap on purpose of display: a rate of 35 passes both high and gap, and one of 40
  // both high and bonus.
  high: ({ commission_radio }) => commission_radio >= 35,
  bonus: ({ commission_radio }) => commission_radio >= 40,
  gap: ({ commission_radio }) => commission_radio <= 35,
}
/**
 * A named activity decides by its rule, and its false is kept because ?? replaces only null and
 * undefined. Otherwise a number picks the brand_type, while '', '0' or an unknown word lets all
 * goods through.
 */
const isOf = (brand = '', item: Supplied) => activities[brand]?.(item) ?? (!Number(brand) || item.brand_type === Number(brand))

const allGoods = [...makeGoods(PARTNER), ...makeGoods(OWN)]
type Supplied = (typeof allGoods)[number]

/** The job that pays for a video about some goods. */
export function goodsJob(id = '') {
  // Goods without a job have an empty job_id and are passed over, so an empty id can't match them.
  const item = allGoods.find(({ job_id }) => job_id && String(job_id) === id)
  if (!item) return
  // The name is what stands before the first space, so names in the seeds must not contain one;
  // the rest become selling points.
  const [name, ...about] = item.title.split(' ')
  // The remainder spreads times from 12 to 18: product 8001 divides by 7 and gets 12.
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

const tile = (name: string, brokerage: number) => ({ name, brokerage, img: picture(name, 'goods') })
const activity = {
  posterData: { img: picture('每日坚果', 'food', '300x400'), title: '本周高佣榜', tips: '佣金最高45%' },
  activityData: [
    { title: '佣金加码', tips: '限时多赚', type: 'brokerage', active: [tile('氨基酸洁面乳', 45), tile('海盐芝士脆', 40)] },
    { title: '免费领样', tips: '先试再推', type: 'sample', active: [tile('桂花乌龙茶包', 20), tile('手工牛轧糖', 20)] },
  ],
}

/**
 * The detail page expects product_image where the list has image_url, and goes without title,
 * whose text is still in product_name.
 */
const detailOf = ({ image_url, title, ...product }: Supplied) => {
  const [name] = title.split(' ')
  return {
    ...product,
    product_image: image_url,
    image: ['', '细节', '包装'].map(view => ({ file_path: picture(`${name}${view}`, 'goods', '750x750') })),
    content: `<p>${title.replace(' ', '，')}。</p><p>七天无理由退换，破损包赔。</p>`,
  }
}
/** The same of what a shop of the mall sells. */
const shopsDetailOf = ({ product_name, product_price, product_image, commission, image, content }: Goods) => {
  // Works the rate back from the amounts, rounded to a whole percent: 42 of 168 gives 25.
  const commission_radio = Math.round((Number(commission) / Number(product_price)) * 100)
  const offered = { type: OWN, link: '', kuaishou_link: '' }
  return { product_name, product_price, product_image, commission, commission_radio, image, content, ...offered }
}

/** Runs shops for merchants. */
const OPERATOR = 3

/** Goods that influencers promote, from a partner's supply chain and from our own. */
export function supply({ answer, shops, goods: mall }: World, { toldFor }: Memberships) {
  /** What merchants think of taking into their shops, the latest last. */
  const cartOf = perPerson<Person, Set<Supplied>>(() => new Set())
  /** Whose video for which goods went out. */
  const published = new Set<string>()
  /** Reviews of the accounts that people publish with. */
  const audits = new Map<string, { status: number; reason: string }>()
  // Status -1 marks an account that was never submitted, as against the 0 that submitting sets.
  const auditOf = (me: Person, platform = '') => audits.get(`${me.user_id}/${platform}`) ?? { status: -1, reason: '' }
  /** Why somebody can't select goods for shops, by what they lack. */
  function lackOf(me: Person) {
    // Checked in the order in which somebody gets there: a merchant's shop is enough by itself,
    // then comes the membership, then the description of the business.
    if (shops.merchantsShop(me)) return
    if (!untilOf(me, `supplier${OPERATOR}`)) return { state: -1, msg: `${NO_SHOP}\n商户代运营可以先选品，上架也需要店铺` }
    if (!toldFor(me, OPERATOR)) return { state: -2, msg: '您的商家资料还未填写，完善后即可选品' }
  }
  // The key has to be built like the one in publishKsVideo, from user and job, not product.
  // Without a user the answer is 0.
  const isPublished = (item: Supplied, user?: Person) => Number(!!user && published.has(`${user.user_id}/${item.job_id}`))
  /** Gives what has left the cart. */
  function takeOut(me: Person, ids = '[]') {
    // Ids may come as numbers or as text, so '["8001",9002]' names two goods.
    const wanted = (JSON.parse(ids) as (string | number)[]).map(Number)
    // Set.delete returns true for what it removed, so one pass both empties the cart of the wanted
    // goods and collects them. Ids that aren't in the cart are ignored.
    return [...cartOf(me)].filter(item => wanted.includes(item.product_id) && cartOf(me).delete(item))
  }

  answer('/api', {
    'GET user.ElectronicJob/jobList': ({ user, data }) => {
      const { search = '', platform, category_id, type, brand_type } = data
      // Looked up once for the whole list, as each item below is checked against it.
      const shop = shops.merchantsShop(user)
      // An absent filter lets everything through. For 'dy' and 'ks' the goods must have the link
      // of that platform, which some seeds leave empty.
      const found = allGoods.filter(
        item =>
          (!type || item.type === Number(type)) &&
          (!Number(category_id) || item.category_id === Number(category_id)) &&
          isOf(brand_type, item) &&
          (platform !== 'dy' || item.link) &&
          (platform !== 'ks' || item.kuaishou_link) &&
          item.title.includes(search),
      )
      const shown = (item: Supplied) => ({
        ...item,
        jobinfo: { job_id: item.job_id },
        is_dy: Number(!!item.link),
        is_ks: Number(!!item.kuaishou_link),
        is_put_cart: Number(!!user && cartOf(user).has(item)),
        is_put_product: Number(!!shop && mall.isPut(shop, item)),
        is_publish_video: isPublished(item, user),
      })
      return done(paged(found, data, shown))
    },
    'GET user.ElectronicJob/jobInfo': ({ user, data }) => {
      const item = asked(allGoods, 'product_id', data)
      if (item) return done({ product: detailOf(item), is_publish_video: isPublished(item, user) })
      // Merchants look at their own here, on sale or not.
      const shop = shops.merchantsShop(user)
      // Reached only when no supplied goods have this id; a caller without a shop is refused just
      // like one whose shop lacks the goods.
      const own = need(shop && asked(mall.keptBy(shop), 'product_id', data), '商品已下架')
      return done({ product: shopsDetailOf(own), is_publish_video: 0 })
    },
    'POST notify.KuaiShouNotify/publishKsVideo': ({ me, data }) => void published.add(`${me.user_id}/${data.job_id}`),
    'GET supplier.supplier/activityContent': () => done(activity),

    'POST product.ElectronicProduct/addCart': ({ me, data }) => {
      const lack = lackOf(me)
      // Answered as a success with a negative state, so the app can tell a lacking membership, -1,
      // from a lacking description, -2.
      if (lack) return done({ state: lack.state }, lack.msg)
      // Adding the same goods again changes nothing and leaves them in their old place.
      cartOf(me).add(need(asked(allGoods, 'product_id', data), '商品已下架'))
      return done({ state: 1 })
    },
    'GET product.ElectronicProduct/getList': ({ me, data: { type, ...page } }) => {
      // The Set is copied before reversing, which shows the latest first and leaves the cart's own
      // order alone.
      const found = [...cartOf(me)].reverse().filter(item => !type || item.type === Number(type))
      const shown = found.map(({ image_url, ...item }) => ({ ...item, product_image: image_url }))
      // Fifteen rows are the default, and a list_rows in the request replaces it.
      return done(paged(shown, { list_rows: '15', ...page }))
    },
    'POST product.ElectronicProduct/delCart': ({ me, data }) => void takeOut(me, data.productIds),
    'POST supplier.supplier/putProduct': ({ me, data }) => {
      const shop = need(shops.merchantsShop(me), NO_SHOP)
      // Both checks come before takeOut, so a refused request leaves the cart as it was.
      need(shop.isOpen, NO_DEPOSIT)
      // The shop takes the category by name, found by the id less one.
      for (const item of takeOut(me, data.ids)) mall.put(shop, item, names[item.category_id - 1]!)
    },

    'GET task.goodsTask/audit': ({ me, data }) => done(auditOf(me, data.platform)),
    'POST task.GoodsTask/list': ({ me }) => done({ dy: auditOf(me, 'dy'), ks: auditOf(me, 'ks') }),
    'POST task.goodsTask/submit': ({ me, data }) => {
      const audit = { status: 0, reason: '' }
      // The map and the review share one object, so the outcome shows in later audit requests.
      // Submitting again replaces the former result for that platform.
      audits.set(`${me.user_id}/${data.platform}`, audit)
      review(audit)
    },
  })
}
