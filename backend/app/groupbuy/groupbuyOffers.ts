/*
 * Builds the merchants, meals and packages of the group-buy and turns an offer into the form that
 * pages receive. createOffers makes the merchants first, then the meals that point to them, then
 * the packages that point to the meals. The objects it returns are live: orders change their stock
 * and sold, and shown reads both anew at each call. Prices are kept as numbers in yuan and
 * formatted on the way out.
 */
import { dateOf, yuan } from '../../kit.ts'
import { daysAgo } from '../../world/clock.ts'
import type { People, Person } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'

interface Supplier {
  shop_supplier_id: number
  name: string
  district: string
  /**
   * The first store is the one named when a write-off has no store of its own.
   */
  stores: { store_id: number; store_name: string; address: string; phone: string; latitude: string; longitude: string }[]
  /** The owner, then the clerks: they write vouchers off. */
  staff: Person[]
}

interface Sale {
  meal_id: number
  title: string
  price: number
  /** The first and the last day of the sale, counted from now. */
  days: number[]
  /** How many are left: each order holds one until it is cancelled. */
  stock: number
  /** How many were paid. */
  sold: number
}
export interface Meal extends Sale {
  supplier: Supplier
  category: string
  /** Classes with their goods: how many of what unit, and the price of one. */
  contents: Record<string, Record<string, [count: number, unit: string, price: number]>>
}
interface Package extends Sale {
  meals: Meal[]
}
export type Offer = Meal | Package
/**
 * The field meals is what tells the two kinds apart, so a Meal must never get one.
 */
export const isPackage = (offer: Offer): offer is Package => 'meals' in offer

/** The first stands for all. */
export const categories = ['全部', '美食', '饮品甜点', '休闲娱乐', '丽人', '亲子']

/**
 * The text is set in the middle of a sentence, so it is passed without a full stop. The 90 days
 * must agree with how long groupbuy.ts keeps a voucher open.
 */
const notes = (refund: string) => `<p><b>有效期</b><br>购买后 90 天内有效，周末与节假日通用。</p>
<p><b>使用规则</b><br>无需预约，高峰时段可能需要等位；每张券仅限使用一次，不与店内其他优惠同享。</p>
<p><b>退款</b><br>未消费随时可退，${refund}。</p>`

/**
 * Turns the nested records into lists. goods_price is for one unit, not for the count, and a class
 * without goods, such as 赠品, keeps an empty list.
 */
export const classesOf = ({ contents }: Meal) =>
  Object.entries(contents).map(([name, goods]) => ({
    name,
    goods: Object.entries(goods).map(([class_name, [goods_num, unit, price]]) => ({
      class_name,
      goods_num,
      unit,
      goods_price: yuan(price),
    })),
  }))

/** What all that it holds would cost alone. */
const originalOf = (offer: Offer): number =>
  isPackage(offer)
    ? offer.meals.reduce((sum, meal) => sum + originalOf(meal), 0)
    : Object.values(offer.contents)
        .flatMap(goods => Object.values(goods))
        .reduce((sum, [count, , price]) => sum + count * price, 0)

/** An offer as its sale stands at first. */
const begin = (meal_id: number, days: number[]) => ({
  meal_id,
  days,
  stock: 260 - (meal_id % 100) * 11,
  sold: days[0]! > 0 ? 0 : 37 + (meal_id % 100) * 83,
})

/**
 * shown swaps this very size for a small one in the addresses of packages, so both places have to
 * change together.
 */
const shots = (word: string, kind: 'food' | 'scene') =>
  [word, `${word}环境`, `${word}细节`].map(what => picture(what, kind, '750x560'))
/**
 * A negative number of days ago lies ahead, so 5 gives the date five days from now. The result is
 * midnight at UTC+8 in seconds, whatever zone the server runs in.
 */
const startOf = (day: number) => Date.parse(`${dateOf(daysAgo(-day))}T00:00+08:00`) / 1000

/** An offer as pages get it. */
export function shown(offer: Offer) {
  const { meal_id, title, price, days, stock, sold } = offer
  // The word that comes first in the title wins: a package of 火锅、咖啡 gets hotpot pictures. Titles
  // with none of them, such as the massage, fall back to 美食.
  const word = title.match(/火锅|烘焙|瑜伽|咖啡|蜡烛/)?.[0] ?? '美食'
  const pictures = shots(word, 'food')
  // Every second one of a package is small, for lists.
  const banner = isPackage(offer) ? pictures.flatMap(large => [large, large.replace('750x560', '200x200')]) : pictures
  // Lists leave as JSON strings, which the reader has to parse. type is 2 for a package and 1 for
  // a meal.
  return {
    meal_id,
    title,
    price: yuan(price),
    original_price: yuan(originalOf(offer)),
    stock,
    like_num: sold,
    banner_str: JSON.stringify(banner),
    service_str: JSON.stringify(['随时退', '过期自动退', '免预约']),
    start_time: startOf(days[0]!),
    end_time: startOf(days[1]!),
    ...(isPackage(offer)
      ? {
          type: 2,
          restr: `共${offer.meals.length}张券，每张限用一次`,
          purchase_notes: notes('用过一张后不再退款，过期自动退回未用的部分'),
        }
      : {
          type: 1,
          shop_supplier_id: offer.supplier.shop_supplier_id,
          detail: JSON.stringify(shots(word, 'scene')),
          purchase_notes: notes('过期自动退'),
        }),
  }
}

export function createOffers(people: People) {
  const suppliers: Supplier[] = []
  /** Its stores by what they are called, each with its address. */
  function addSupplier(owner: Person, name: string, district: string, stores: Record<string, string>) {
    // Ids follow from the length before the push: the first merchant is 81 and its stores are 810
    // and 811. With more than ten stores they would run into the next merchant's.
    const shop_supplier_id = 81 + suppliers.length
    const supplier: Supplier = {
      shop_supplier_id,
      name,
      district,
      staff: [owner],
      stores: Object.entries(stores).map(([branch, address], at) => ({
        store_id: shop_supplier_id * 10 + at,
        store_name: `${name}（${branch}店）`,
        address: `杭州市${district}${address}`,
        phone: `0571-87000${shop_supplier_id * 10 + at}`,
        latitude: (30.24 + suppliers.length * 0.011 + at * 0.006).toFixed(5),
        longitude: (120.15 + suppliers.length * 0.013 + at * 0.008).toFixed(5),
      })),
    }
    suppliers.push(supplier)
    return supplier
  }
  const barista = people.withMobile('13800000002')!
  const cook = people.withMobile('13800000003')!
  const coffee = addSupplier(barista, '南巷咖啡', '上城区', { 河坊街: '河坊街88号', 武林: '体育场路229号' })
  const hotpot = addSupplier(cook, '山隅火锅', '西湖区', { 文三路: '文三路477号', 古墩: '古墩路588号', 西溪: '天目山路518号' })
  const bakery = addSupplier(barista, '云朵烘焙坊', '滨江区', { 星光大道: '江南大道228号' })
  const yoga = addSupplier(cook, '木舍瑜伽', '余杭区', { 未来科技城: '文一西路1818号' })
  // This shop makes the regular user a merchant as well, who can therefore write vouchers off.
  const candles = addSupplier(people.regular, '小满生活馆', '上城区', { 湖滨: '延安路260号' })

  const always = [-20, 60]
  // Meals are numbered from 1 in the order they are created, and begin derives stock and sold from
  // the number: meal 1 starts with 249 left and 120 sold.
  let lastMeal = 0
  const meal = (
    supplier: Supplier,
    category: string,
    title: string,
    price: number,
    contents: Meal['contents'],
    days = always,
  ): Meal => ({ ...begin(++lastMeal, days), supplier, category, title, price, contents })
  // Positions count: the bundles below and the seeded orders in groupbuy.ts pick meals by place,
  // and the latter expect the regular user's workshop to be last.
  const meals = [
    meal(hotpot, '美食', '山隅火锅双人套餐 牛油锅底配手切鲜牛肉', 128, {
      锅底: { 牛油红汤鸳鸯锅: [1, '份', 58] },
      荤菜: { 手切鲜牛肉: [1, '份', 78], 现炸小酥肉: [1, '份', 42], 鲜虾滑: [1, '份', 50] },
      素菜: { 时令蔬菜拼盘: [1, '份', 28] },
      赠品: {},
    }),
    meal(coffee, '饮品甜点', '南巷咖啡拿铁两杯 燕麦奶免费升级', 29.9, { 饮品: { 经典拿铁: [2, '杯', 28] } }),
    meal(bakery, '饮品甜点', '云朵烘焙坊下午茶 可颂两只配美式', 39.9, {
      烘焙: { 黄油可颂: [2, '只', 18] },
      饮品: { 冰美式: [2, '杯', 21] },
    }),
    meal(yoga, '休闲娱乐', '木舍瑜伽小班体验课 含瑜伽垫', 59, { 课程: { '流瑜伽小班课 60 分钟': [1, '节', 99] } }),
    meal(hotpot, '美食', '山隅火锅四人欢聚餐 含酸梅汤畅饮', 268, {
      锅底: { 番茄牛油四宫格: [1, '份', 78] },
      荤菜: { 手切鲜牛肉: [2, '份', 78], 羊肉卷: [2, '份', 68], 毛肚: [1, '份', 68] },
      饮品: { 酸梅汤: [4, '位', 15] },
    }),
    meal(bakery, '亲子', '亲子烘焙课 一大一小做生日蛋糕', 168, { 课程: { 六寸奶油蛋糕手作: [1, '次', 299] } }),
    meal(coffee, '饮品甜点', '手冲咖啡品鉴 三支当季豆子', 88, { 饮品: { 手冲咖啡: [3, '杯', 38], 燕麦曲奇: [1, '份', 34] } }),
    meal(yoga, '丽人', '肩颈舒缓理疗 60 分钟', 138, { 项目: { 肩颈舒缓理疗: [1, '次', 298] } }),
    meal(hotpot, '美食', '午市单人小火锅', 0.5, { 套餐: { 单人小火锅: [1, '份', 49] } }, [-40, -1]),
    meal(bakery, '饮品甜点', '新年限定草莓蛋糕 六寸', 99, { 烘焙: { 草莓奶油蛋糕: [1, '个', 168] } }, [5, 50]),
    meal(coffee, '饮品甜点', '南巷早餐 贝果配美式', 19.9, { 早餐: { 芝士贝果: [1, '只', 18], 热美式: [1, '杯', 18] } }),
    meal(candles, '休闲娱乐', '小满生活馆香薰蜡烛手作课 单人', 78, { 课程: { 香薰蜡烛手作: [1, '次', 138] } }),
  ]

  // Of the coffee tasting one is left.
  meals[6]!.stock = 1

  // The numbers are meal ids, counted from 1. The first bundle holds meals that cost 128, 29.9 and
  // 39.9 alone, 197.8 together, and sells for 158; its original price is shown as 390, the worth
  // of all the goods.
  const bundles: [title: string, price: number, meals: number[]][] = [
    ['杭州周末吃喝套票 火锅、咖啡与下午茶', 158, [1, 2, 3]],
    ['闺蜜放松套票 瑜伽、理疗与下午茶', 199, [4, 8, 3]],
    ['亲子一日套票 烘焙课与四人火锅', 369, [6, 5]],
    ['咖啡爱好者套票 拿铁、手冲与早餐', 109, [2, 7, 11]],
    ['西湖边散步套票 早餐与下午茶', 49.9, [11, 3]],
    ['年终聚会套票 四人火锅与下午茶', 279, [5, 3]],
    ['上班族减压套票 瑜伽与拿铁', 79, [4, 2]],
  ]
  // Ids from 501 keep clear of the meals' ids. The meals are the same objects that are sold
  // singly, but a package has its own stock, and ordering it takes nothing from theirs.
  const packages = bundles.map(([title, price, ids], at): Package => ({
    ...begin(501 + at, always),
    title,
    price,
    meals: ids.map(id => meals[id - 1]!),
  }))

  return { suppliers, addSupplier, meals, packages }
}
