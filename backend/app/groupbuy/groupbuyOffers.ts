import { dateOf, yuan } from '../../kit.ts'
import { daysAgo } from '../../world/clock.ts'
import type { People, Person } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'
import { districts } from '../shell/regions.ts'

export interface Store {
  store_id: number
  store_name: string
  address: string
  phone: string
  latitude: string
  longitude: string
}

export interface Supplier {
  shop_supplier_id: number
  name: string
  district: string
  stores: Store[]
  /** The owner and the clerks: they write vouchers off. */
  staff: Person[]
}

/** What a set meal holds: classes with their goods, each a name, a quantity with its unit and a price. */
type Contents = Record<string, [string, number, string, number][]>

export interface Meal {
  meal_id: number
  supplier: Supplier
  category: string
  title: string
  price: number
  original: number
  contents: Contents
  /** In days from now. */
  starts: number
  ends: number
  sold: number
  stock: number
}

export interface Package extends Omit<Meal, 'contents' | 'category' | 'supplier'> {
  meals: Meal[]
}

/** The first stands for all. */
export const categories = ['全部', '美食', '饮品甜点', '休闲娱乐', '丽人', '亲子']

const notes = `<p><b>有效期</b><br>购买后 90 天内有效，周末与节假日通用。</p>
<p><b>使用规则</b><br>请提前 1 天致电门店预约；每张券仅限使用一次，不与店内其他优惠同享。</p>
<p><b>退款</b><br>未消费随时可退，过期自动退。</p>`
const promises = JSON.stringify(['随时退', '过期自动退', '免预约'])

const day = (offset: number) => Math.floor(Date.parse(`${dateOf(daysAgo(-offset))}T00:00+08:00`) / 1000)
const shots = (word: string, kind: 'food' | 'shop' | 'scene', most = 3) =>
  Array.from({ length: most }, (_, at) => picture([word, `${word}环境`, `${word}细节`][at % 3]!, kind, '750x560'))

export function createOffers(people: People) {
  const [candler, barista, cook] = ['13800000001', '13800000002', '13800000003'].map(mobile => people.withMobile(mobile)!)

  let lastStore = 300
  const supplier = (at: number, name: string, owner: Person, district: string, ...places: string[]): Supplier => ({
    shop_supplier_id: 80 + at,
    name,
    district,
    staff: [owner],
    stores: places.map((place, nth) => ({
      store_id: ++lastStore,
      store_name: `${name}（${place.split(' ')[0]}店）`,
      address: `杭州市${district}${place.split(' ')[1]}`,
      phone: `0571-8${7000000 + lastStore * 37}`,
      latitude: (30.24 + at * 0.011 + nth * 0.006).toFixed(5),
      longitude: (120.15 + at * 0.013 + nth * 0.008).toFixed(5),
    })),
  })
  const suppliers = [
    supplier(1, '南巷咖啡', barista!, '上城区', '河坊街 河坊街88号', '武林 体育场路229号'),
    supplier(2, '山隅火锅', cook!, '西湖区', '文三路 文三路477号', '古墩 古墩路588号', '西溪 天目山路518号'),
    supplier(3, '云朵烘焙坊', barista!, '滨江区', '星光大道 江南大道228号'),
    supplier(4, '木舍瑜伽', cook!, '余杭区', '未来科技城 文一西路1818号'),
    supplier(5, '小满生活馆', candler!, '上城区', '湖滨 延安路260号'),
  ]
  const [coffee, hotpot, bakery, yoga, candles] = suppliers as [Supplier, Supplier, Supplier, Supplier, Supplier]

  let lastMeal = 0
  const meal = (
    supplier: Supplier,
    category: string,
    title: string,
    price: number,
    original: number,
    contents: Contents,
    [starts, ends] = [-20, 60],
  ): Meal => {
    const meal_id = ++lastMeal
    return {
      meal_id,
      supplier,
      category,
      title,
      price,
      original,
      contents,
      starts,
      ends,
      sold: 37 + meal_id * 83,
      stock: 260 - meal_id * 11,
    }
  }
  const meals = [
    meal(hotpot, '美食', '山隅火锅双人套餐 牛油锅底配手切鲜牛肉', 128, 256, {
      锅底: [['牛油红汤鸳鸯锅', 1, '份', 58]],
      荤菜: [
        ['手切鲜牛肉', 1, '份', 68],
        ['现炸小酥肉', 1, '份', 38],
        ['鲜虾滑', 1, '份', 42],
      ],
      素菜: [['时令蔬菜拼盘', 1, '份', 28]],
      赠品: [],
    }),
    meal(coffee, '饮品甜点', '南巷咖啡拿铁两杯 燕麦奶免费升级', 29.9, 56, { 饮品: [['经典拿铁', 2, '杯', 28]] }),
    meal(bakery, '饮品甜点', '云朵烘焙坊下午茶 可颂两只配美式', 39.9, 78, {
      烘焙: [['黄油可颂', 2, '只', 18]],
      饮品: [['冰美式', 2, '杯', 21]],
    }),
    meal(yoga, '休闲娱乐', '木舍瑜伽小班体验课 含瑜伽垫', 59, 198, { 课程: [['流瑜伽小班课 60 分钟', 2, '节', 99]] }),
    meal(hotpot, '美食', '山隅火锅四人欢聚餐 含酸梅汤畅饮', 268, 498, {
      锅底: [['番茄牛油四宫格', 1, '份', 78]],
      荤菜: [
        ['手切鲜牛肉', 2, '份', 68],
        ['羊肉卷', 2, '份', 58],
        ['毛肚', 1, '份', 58],
      ],
      饮品: [['酸梅汤', 4, '位', 12]],
    }),
    meal(bakery, '亲子', '亲子烘焙课 一大一小做生日蛋糕', 168, 299, { 课程: [['六寸奶油蛋糕手作', 1, '次', 299]] }),
    meal(coffee, '饮品甜点', '手冲咖啡品鉴 三支当季豆子', 88, 148, {
      饮品: [
        ['手冲咖啡', 3, '杯', 38],
        ['燕麦曲奇', 1, '份', 34],
      ],
    }),
    meal(yoga, '丽人', '肩颈舒缓理疗 60 分钟', 138, 298, { 项目: [['肩颈舒缓理疗', 1, '次', 298]] }),
    meal(hotpot, '美食', '工作日午市单人小火锅', 0.5, 49, { 套餐: [['单人小火锅', 1, '份', 49]] }, [-40, -1]),
    meal(bakery, '饮品甜点', '新年限定草莓蛋糕 六寸', 99, 168, { 烘焙: [['草莓奶油蛋糕', 1, '个', 168]] }, [5, 50]),
    meal(coffee, '饮品甜点', '南巷早餐 贝果配美式', 19.9, 36, {
      早餐: [
        ['芝士贝果', 1, '只', 18],
        ['热美式', 1, '杯', 18],
      ],
    }),
    meal(yoga, '休闲娱乐', '木舍瑜伽十次卡 三店通用', 699, 1280, { 课程: [['任选课程', 10, '次', 128]] }),
    meal(candles, '休闲娱乐', '小满生活馆香薰蜡烛手作课 单人', 78, 138, { 课程: [['香薰蜡烛手作', 1, '次', 138]] }),
  ]

  const bundle = (at: number, title: string, price: number, ...ids: number[]): Package => {
    const chosen = ids.map(id => meals[id - 1]!)
    const original = chosen.reduce((sum, { original }) => sum + original, 0)
    return {
      meal_id: 500 + at,
      title,
      price,
      original,
      meals: chosen,
      starts: -12,
      ends: 45,
      sold: 20 + at * 31,
      stock: 90 - at * 7,
    }
  }
  const packages = [
    bundle(1, '杭州周末吃喝套票 火锅、咖啡、下午茶任选两家', 158, 1, 2, 3),
    bundle(2, '闺蜜放松套票 瑜伽、理疗与下午茶', 199, 4, 8, 3),
    bundle(3, '亲子一日套票 烘焙课与四人火锅', 369, 6, 5),
    bundle(4, '咖啡爱好者套票 拿铁、手冲与早餐', 109, 2, 7, 11),
    bundle(5, '西湖边散步套票 早餐与下午茶', 49.9, 11, 3),
    bundle(6, '年终聚会套票 四人火锅配草莓蛋糕', 328, 5, 10),
    bundle(7, '上班族减压套票 瑜伽与拿铁', 79, 4, 2),
  ]

  const wordOf = (title: string) => title.match(/火锅|烘焙|瑜伽|咖啡|蜡烛/)?.[0] ?? '美食'
  const shown = ({ meal_id, title, price, original, stock, sold, starts, ends }: Meal | Package) => ({
    meal_id,
    title,
    price: yuan(price),
    original_price: yuan(original),
    stock,
    like_num: sold,
    banner_str: JSON.stringify(shots(wordOf(title), 'food')),
    service_str: promises,
    start_time: day(starts),
    end_time: day(ends),
    purchase_notes: notes,
  })

  return {
    suppliers,
    meals,
    packages,
    districtOf: (id: string) => districts.find(({ region }) => region.id === Number(id))?.region.name,
    shownMeal: (meal: Meal) => ({
      ...shown(meal),
      type: 1,
      shop_supplier_id: meal.supplier.shop_supplier_id,
      detail: JSON.stringify(shots(wordOf(meal.title), 'scene', 2)),
    }),
    classesOf: ({ contents }: Meal) =>
      Object.entries(contents).map(([name, goods]) => ({
        name,
        goods: goods.map(([class_name, goods_num, unit, price]) => ({ class_name, goods_num, unit, goods_price: yuan(price) })),
      })),
    shownPackage: (offer: Package) => ({
      ...shown(offer),
      // Every second picture is a small one for lists.
      banner_str: JSON.stringify(
        shots(wordOf(offer.title), 'food').flatMap(large => [large, large.replace('750x560', '200x200')]),
      ),
      type: 2,
      restr: '多店通用，每店限用一次',
    }),
  }
}
