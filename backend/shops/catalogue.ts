/*
 * Builds a shop's goods and categories from short seed rows. Each row becomes a goods with its
 * groups of options and a price record for each combination, from which the price range and the
 * total stock follow. Ids are derived from positions, so the order of the seeds is part of the
 * data. Carts and orders then find goods and price records through chosen, which the other files
 * of the shop call with the ids that a page sends.
 */
import { need, yuan } from '../kit.ts'
import { picture, type PictureKind } from '../outside/pictures.ts'
import { waysOf, type Choices } from '../world/goodsSeeds.ts'
import { withId, type ShopName } from './kit.ts'

/** Name, line under it, lowest price, price before, units sold, what there is to choose. */
type Row = [string, string, number, number, number, Choices?]

/** Goods by category. */
const seeds: Record<ShopName, { kind: PictureKind; goods: Record<string, Row[]> }> = {
  shop: {
    kind: 'goods',
    goods: {
      茶饮: [
        ['明前龙井礼盒', '西湖核心产区 当年新茶', 168, 238, 1286, { 净含量: { '50克': 0, '125克': 120, '250克': 290 } }],
        ['桂花乌龙茶包', '三角茶包 冷泡热泡都行', 39.9, 59, 5320, { 规格: { '15包': 0, '30包': 30 } }],
        ['陈皮白茶饼', '福鼎白茶配十年陈皮', 89, 0, 640],
      ],
      零食: [
        ['每日坚果', '六种坚果果干 独立小包', 69.9, 99, 8900, { 规格: { '7天装': 0, '30天装': 129 } }],
        ['手工牛轧糖', '大颗花生 不粘牙', 25.8, 32, 3105],
        ['海盐芝士脆', '非油炸 一口一个', 18.5, 0, 2210, { 口味: { 原味: 0, 海苔: 2 } }],
      ],
      家居: [
        [
          '竹纤维四件套',
          '裸睡级 透气亲肤',
          299,
          459,
          765,
          { 颜色: { 雾蓝: 0, 米白: 0, 豆绿: 0 }, 尺寸: { '1.5米床': 0, '1.8米床': 40 } },
        ],
        ['陶瓷马克杯', '手绘釉下彩 可进微波炉', 45, 68, 1930, { 颜色: { 青: 0, 白: 0, 墨: 6 } }],
        ['香薰蜡烛', '大豆蜡 燃烧四十小时', 59, 0, 0],
      ],
      个护: [['氨基酸洁面乳', '温和清洁 敏感肌可用', 49.9, 79, 4478, { 规格: { '1支': 0, '2支': 42 } }]],
    },
  },
  takeaway: {
    kind: 'food',
    goods: {
      火锅: [
        ['老火锅双人餐', '锅底+4荤5素 免预约', 128, 236, 3280],
        ['潮汕牛肉四人餐', '现切吊龙 每日鲜送', 268, 428, 1166, { 锅底: { 清汤: 0, 沙茶: 0 }, 加料: { 不加: 0, 手打牛丸: 28 } }],
      ],
      小吃: [
        ['招牌牛肉面套餐', '大碗牛肉面+小菜+饮料', 26.8, 42, 9021],
        ['手工鲜肉小笼两笼', '皮薄汁多 现包现蒸', 19.9, 30, 5310],
        ['炸鸡全家桶', '整鸡+薯条+可乐', 59.9, 99, 4412],
      ],
      茶饮: [
        ['杨枝甘露两杯', '当季芒果 少糖可选', 29.9, 44, 7765],
        ['手冲咖啡单人券', '三款豆子任选', 22, 38, 860],
      ],
      客栈: [
        ['山间客栈大床房', '含双早 周末不加价', 268, 398, 312],
        ['湖畔民宿亲子房', '观景阳台 可加婴儿床', 428, 580, 176],
        ['古镇临河小院', '整院出租 住六人', 899, 1280, 58],
      ],
      玩乐: [
        ['茶园采摘体验', '含讲解和一杯新茶', 68, 98, 1204],
        ['温泉双人票', '周末通用 当天有效', 158, 236, 2087],
        ['湖上早茶双人餐', '游船和八样茶点 每日一班', 128, 198, 0],
      ],
    },
  },
  pet: {
    kind: 'goods',
    goods: {
      主粮: [
        ['无谷鸡肉猫粮', '幼猫成猫通用 高蛋白', 89, 129, 3460, { 重量: { '1.5公斤': 0, '5公斤': 169 } }],
        ['三文鱼狗粮', '小型犬 美毛护肤', 108, 158, 2275, { 重量: { '2公斤': 0, '10公斤': 310 } }],
        ['鸡肉主食罐', '80克 六罐装', 45, 60, 5190],
      ],
      零食: [
        ['冻干鸡肉粒', '纯肉无添加', 32.8, 49, 6604],
        ['洁齿磨牙棒', '中小型犬 20支', 26, 39, 1508],
      ],
      用品: [
        ['豆腐猫砂', '2.5公斤 结团不粘底', 18.9, 29, 9980, { 规格: { '1包': 0, '6包': 88 } }],
        ['自动饮水机', '静音循环 2升', 129, 199, 940],
        ['牵引胸背带', '防爆冲 可调节', 39, 0, 1290, { 颜色: { 橙色: 0, 灰色: 0 }, 尺码: { 小号: 0, 中号: 6, 大号: 10 } }],
      ],
    },
  },
}

/** What categories are divided into: the goods whose titles say so. */
const sorts = {
  茶饮: ['龙井', '乌龙', '白茶', '杨枝甘露', '咖啡'],
  零食: ['坚果', '牛轧糖', '芝士', '冻干', '磨牙棒'],
  家居: ['四件套', '马克杯', '蜡烛'],
  个护: ['洁面乳'],
  火锅: ['双人餐', '四人餐'],
  小吃: ['牛肉面', '小笼', '炸鸡'],
  客栈: ['大床房', '亲子房', '小院'],
  玩乐: ['茶园', '温泉'],
  主粮: ['猫粮', '狗粮', '主食罐'],
  用品: ['猫砂', '饮水机', '背带'],
}

/** What there is to choose of a goods, and a price record for each way to choose. */
function createSkus(goods_id: number, [title, , price, original, sales, choices = {}]: Row, kind: PictureKind) {
  // Ids are nested by digits: goods 101 has group 1010, whose options are 10100, 10101 and so on.
  // That leaves room for ten groups and ten options in each.
  const skus = Object.entries(choices).map(([name, options], at) => {
    const id = goods_id * 10 + at
    return { id, name, children: Object.entries(options).map(([name, more], place) => ({ id: id * 10 + place, name, more })) }
  })
  // Goods without choices pass an empty list and still need one record from it, as the lowest
  // price of no records would be Infinity.
  const sku_prices = waysOf(skus.map(({ children }) => children)).map((way, at) => {
    // Extras add up over the groups: the beef set at 268 with the option that costs 28 more comes
    // to 296.
    const more = way.reduce((sum, option) => sum + option.more, 0)
    // One of several colours and sizes is always gone. So is what nobody has bought: there has to be one such goods.
    const isGone = !sales || (way.length > 1 && at === 3)
    // Goods 101 gets the records 10100, 10101 and 10102, with 80, 73 and 66 in stock. An option
    // can have the same number as a price record, so each must be looked up in its own list. An
    // original price of 0 means that there was none and becomes null.
    return {
      id: goods_id * 100 + at,
      goods_id,
      goods_sku_ids: way.map(({ id }) => id).join(','),
      goods_sku_text: way.map(({ name }) => name),
      price: yuan(price + more),
      original_price: original ? yuan(original + more) : null,
      stock: isGone ? 0 : 80 - at * 7,
      image: skus[0]?.name === '颜色' ? picture(way[0]!.name, kind) : pictureOf(goods_id, title, kind),
    }
  })
  return { skus, sku_prices }
}

/** Cards of several heights show whether a page fits them together. */
const pictureOf = (id: number, title: string, kind: PictureKind) => picture(title, kind, id % 3 === 2 ? '400x480' : '400x400')

function createGoods(id: number, category_id: number, row: Row, kind: PictureKind) {
  const [title, subtitle, , original, sales] = row
  const image = pictureOf(id, title, kind)
  const { skus, sku_prices } = createSkus(id, row, kind)
  // The prices are texts by now and have to be numbers again to be compared. The goods then shows
  // the lowest and the highest: 168, 288 and 458 give a range of 168 to 458, while equal prices
  // shrink to one entry. The first entry is thus the lowest price, which the commission shown for
  // a goods is worked out from.
  const prices = sku_prices.map(sku => Number(sku.price))
  return {
    id,
    category_id,
    title,
    subtitle,
    image,
    images: [image, picture('细节', kind), picture('包装', 'scene')],
    price: [...new Set([Math.min(...prices), Math.max(...prices)])].map(yuan),
    original_price: yuan(original),
    sales,
    sales_show_type: 'exact',
    show_sales: sales,
    stock: sku_prices.reduce((sum, { stock }) => sum + stock, 0),
    stock_show_type: 'exact',
    promos: id % 4 === 2 ? [{ id: 31, title: '满100减10', type_text: '满减', texts: ['满100元减10元'] }] : [],
    skus,
    sku_prices,
  }
}
/**
 * Derived from what createGoods returns, so a field added there becomes part of the type by
 * itself.
 */
export type Goods = ReturnType<typeof createGoods>

/** The goods of a shop and their categories: lists, carts and orders all show these records. */
export function createCatalogue(shop: ShopName) {
  const { kind, goods: rows } = seeds[shop]
  // Categories are numbered from 11 in the order of the seeds, and their goods refer to these ids
  // by category_id.
  const categories = Object.entries(rows).map(([name, list], at) => {
    const id = 11 + at
    // Categories of one name share their sorts across shops, so only those that occur in a title
    // here are kept: 茶饮 has 龙井, 乌龙 and 白茶 in one shop, but 杨枝甘露 and 咖啡 in the takeaway. A category
    // whose name is missing in sorts would fail here, and the cast hides that from the type check.
    const children = sorts[name as keyof typeof sorts]
      .filter(sort => list.some(([title]) => title.includes(sort)))
      .map((sort, place) => ({ id: id * 10 + place, name: sort, image: picture(sort, kind), children: [] }))
    return { id, name, image: picture(name, kind, '500x200'), children }
  })
  // Ids run on from 101 through all categories. A row put in between moves the ids after it, and
  // with them which goods have a promotion, such as 102, and which have the taller picture.
  let last = 100
  const goods = categories.flatMap(({ id, name }) => rows[name]!.map(row => createGoods(++last, id, row, kind)))
  return {
    categories,
    goods,
    /** Those whose ids are joined by ",". */
    named: (ids = '') => goods.filter(({ id }) => ids.split(',').includes(String(id))),
    /** What a line of a cart or an order is about. */
    chosen(line: { goods_id?: string | number; goods_sku_price_id?: string | number }) {
      // The price record is looked for among those of the goods just found, so an id that belongs
      // to another goods finds nothing. Both ids may come as text from a form or as numbers from a
      // stored line.
      const found = need(withId(goods, line.goods_id), '商品不存在或已下架')
      return { goods: found, sku: need(withId(found.sku_prices, line.goods_sku_price_id), '商品不存在或已下架') }
    },
  }
}

export type Catalogue = ReturnType<typeof createCatalogue>
