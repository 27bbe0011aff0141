/*
 * Answers calls about a single goods: its page, its comments, and the lists of what a person has
 * viewed or marked as a favourite. Prepared comments are worked out from the id of the goods, so
 * they are the same on each call, while those that buyers write are kept in memory and put in
 * front. Writing goes through an order: it must be in the state nocomment, and it enters completed
 * once its comments are stored. Favourites and views are kept per person, written comments for the
 * whole shop.
 */
import type { Call } from '../kit.ts'
import { picture } from '../outside/pictures.ts'
import type { Goods } from './catalogue.ts'
import { daysAgo } from '../world/clock.ts'
import { listed, needId, ok, refused, time, type Answers, type Shop, type ShopName } from './kit.ts'
import { perPerson } from '../world/people.ts'
import type { Member } from './members.ts'

/** What a shop promises, and what buyers say of its goods. */
const words: Record<ShopName, { service: [string, string, string][]; params: Record<string, string>; comments: string[] }> = {
  shop: {
    service: [
      ['正', '正品保障', '品牌授权，假一赔十'],
      ['退', '7天无理由', '签收后7天内，不影响二次销售可退换'],
      ['运', '运费险', '退货时由保险公司赔付首重运费'],
    ],
    params: { 品牌: 'Zubo严选', 产地: '浙江杭州', 发货地: '杭州仓，48小时内发出' },
    comments: [
      '包装很用心，送人有面子。',
      '第二次买了，品质一直稳定，家里人都喜欢。',
      '物流快，和图片一样。',
      '性价比不错，会推荐给朋友。',
    ],
  },
  takeaway: {
    service: [
      ['退', '随时退', '未使用可随时申请退款'],
      ['约', '免预约', '到店直接使用，高峰期需等位'],
    ],
    params: { 有效期: '购买后90天内', 可用时间: '周一至周日 10:00-21:00' },
    comments: ['分量足，两个人吃不完。', '味道正宗，服务也热情。', '不用等位，出餐很快。'],
  },
  pet: {
    service: [
      ['正', '正品保障', '品牌直供，支持扫码验真'],
      ['退', '不吃包退', '宠物不爱吃，开袋也能退'],
    ],
    params: { 品牌: 'Miravo', 适用: '全阶段犬猫', 保质期: '18个月' },
    comments: ['挑食的猫也吃得很香。', '颗粒大小合适，没有软便。', '日期新鲜，会回购。'],
  },
}

const buyers = ['林小满', '阿哲', '三月的风', 'momo', '周周']

const store = {
  store_name: '小满食堂（滨江店）',
  address: '杭州市滨江区江南大道228号',
  latitude: '30.18534',
  longitude: '120.26457',
}

/** What a buyer says of a goods. */
interface Said {
  level: number
  content: string
  images: string[]
}

/**
 * Without a reply the time is null; with one it is twenty days back, counted from the moment of
 * the call.
 */
const commentOf = (id: number, by: Pick<Member, 'nickname' | 'avatar'>, { level, content, images }: Said, reply = '') => ({
  ...{ id, level, content, images },
  user_nickname: by.nickname,
  user_avatar: by.avatar,
  reply_time: reply ? time(daysAgo(20)) : null,
  reply_content: reply,
})
type Comment = ReturnType<typeof commentOf>

/**
 * A level of 3 is neither good nor bad, so such a comment is found only under all, or under images
 * if it has some. The keys are the codes that goods.getType tells and goods.comment takes back.
 */
const kinds: Record<string, [name: string, is: (comment: Comment) => boolean]> = {
  all: ['全部', () => true],
  images: ['有图', ({ images }) => images.length > 0],
  good: ['好评', ({ level }) => level > 3],
  bad: ['差评', ({ level }) => level < 3],
}

/** The page of one goods: what lists don't tell of it, its comments and who has marked it. */
export function detail({ name, catalogue, activities, orders }: Shop): Answers {
  const { service, params, comments } = words[name]
  /** The newest last. */
  const favourites = perPerson(() => new Set<Goods>())
  // Sets compare objects by identity, so the goods itself goes in, not the copy that goods.detail
  // makes for its answer.
  const viewed = perPerson(() => new Set<Goods>())

  const content = ({ title, subtitle, image }: Goods) =>
    `<p>${title}，${subtitle}。</p><img src="${image}"><p>${service.map(([, promise]) => promise).join('，')}，请放心选购。</p>` +
    `<img src="${picture('实拍', 'scene', '750x500')}">`

  // Meant to be spread after the goods, whose fields of the same names it replaces.
  const described = (goods: Goods) => ({
    service: service.map(([word, promise, description], at) => ({
      id: at + 1,
      image: picture(word, 'shop'),
      name: promise,
      description,
    })),
    params: Object.entries(params).map(([title, text]) => ({ title, content: text })),
    content: content(goods),
    store: name === 'takeaway' ? [store] : undefined,
  })

  /** What buyers have written since the start, the newest first. */
  const written: { about: number; comment: Comment }[] = []

  // A goods without sales has no prepared comments, as sales && gives 0 to slice; others have
  // between one and all of them. In a shop with four comments, goods 6 gets 6 % 4 + 1 = 3, with
  // the ids 60, 61 and 62.
  const commentsOf = ({ id, images, sales }: Goods) => [
    ...written.filter(({ about }) => about === id).map(({ comment }) => comment),
    ...comments.slice(0, sales && (id % comments.length) + 1).map((content, at) => {
      // Starts at another buyer for each following id, so neighbouring goods don't open with the
      // same name.
      const nickname = buyers[(id + at) % buyers.length]!
      // Only the first comment has pictures, those of the goods. No prepared level is below 4, so
      // the bad ones are all written by buyers.
      const said = { level: at === 2 ? 4 : 5, content, images: at ? [] : images }
      const reply = at === 1 ? '感谢支持，期待您再次光临！' : ''
      return commentOf(id * 10 + at, { nickname, avatar: picture(nickname[0]!, 'face') }, said, reply)
    }),
  ]

  const goodsOf = ({ data }: Call<Member>) => needId(catalogue.goods, data.id, '商品不存在或已下架')
  /** The newest first. */
  const marked = (marks: Set<Goods>, data: Call['data']) =>
    listed([...marks].reverse(), data, goods => ({ id: goods.id, goods_id: goods.id, goods }))

  return {
    'goods.detail': call => {
      const { data, user } = call
      const goods = goodsOf(call)
      if (user) {
        // Adding what a set already holds leaves it at its old place. Deleting it first moves it
        // to the end, where marked looks for the newest.
        viewed(user).delete(goods)
        viewed(user).add(goods)
      }
      // With an activity the goods is shown as its offer, and the list of other activities stays
      // empty.
      const activity = activities.find(data.activity_id)
      return ok({
        ...(activity ? activities.offer(goods, activity) : goods),
        ...described(goods),
        activities: activities.all
          .filter(({ off, goods: offered }) => !activity && off < 1 && offered.includes(goods))
          .map(({ id, type, type_text }) => ({ id, type, type_text })),
        favorite: Number(!!user && favourites(user).has(goods)),
      })
    },
    'app.scoreShop.detail': call => ok({ ...activities.forPoints(goodsOf(call)), ...described(goodsOf(call)) }),
    'goods.comment': call => {
      // A call without a type gets all comments.
      const [, isWanted] = kinds[call.data.type ?? 'all']!
      return listed(commentsOf(goodsOf(call)).filter(isWanted), call.data)
    },
    'goods.getType': () => ok(Object.entries(kinds).map(([code, [name]]) => ({ code, name }))),
    'order.comment': ({ me, data }) => {
      const order = orders.find(me, data.id)
      // An order that isn't found gives undefined here and is refused in the same way.
      if (order?.state !== 'nocomment') return refused('订单状态已变化，请刷新后重试')
      for (const said of data.comments as unknown as (Said & { item_id: number })[]) {
        // The ids of items are the order's id times ten plus their place: item 72 of order 7 is at
        // 72 - 70 = 2.
        const about = order.items[said.item_id - order.id * 10]!.goods_id
        // The number is taken before the comment goes in, so the first is 10000 and the next
        // 10001. As nothing is taken out of written, no number comes twice.
        written.unshift({ about, comment: commentOf(10_000 + written.length, me, said) })
      }
      orders.enter(order, 'completed')
      return ok(null, '评价成功')
    },
    'user.view.list': ({ me, data }) => marked(viewed(me), data),
    'user.view.delete': ({ me, data }) => {
      for (const goods of catalogue.named(data.goods_id)) viewed(me).delete(goods)
      return ok(null, '删除成功')
    },
    'user.favorite.list': ({ me, data }) => marked(favourites(me), data),
    'user.favorite.cancel': ({ me, data }) => {
      for (const goods of catalogue.named(data.goods_id)) favourites(me).delete(goods)
      return ok(null, '已取消收藏')
    },
    'user.favorite.do': ({ me, data }) => {
      const goods = needId(catalogue.goods, data.goods_id, '商品不存在或已下架')
      // Deleting tells whether the goods was there, so one call serves as a switch: a second one
      // takes back the first.
      if (favourites(me).delete(goods)) return ok(null, '已取消收藏')
      favourites(me).add(goods)
      return ok(null, '收藏成功')
    },
  }
}
