import { paged, timeOf, type Call } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { daysAgo } from '../../world/clock.ts'
import type { Goods } from '../../world/goods.ts'
import type { OrderBook } from '../../world/orders.ts'
import type { Person } from '../../world/people.ts'

/** Who says it, in what words, with how many stars. */
const seeds: [string, string, number][] = [
  ['桃子汽水', '包装很用心，拆开就闻到香味，已经是第三次回购了。', 5],
  ['一页方舟', '物流快，东西和图片一样，送朋友也很有面子。', 5],
  ['慢慢来', '比想象中精致，细节处理得不错，家里人都夸。', 5],
  ['阿楠', '总体满意，就是比预计晚到了一天。', 3],
  ['北岛有风', '性价比很高，活动价入手更划算。', 5],
  ['小鹿乱撞', '收到时外盒压坏了一角，客服很快补发了。', 4],
  ['云上散步', '一般般，没有期待中那么惊艳。', 3],
  ['不吃香菜', '颜色和图片差得有点多，已经申请退货。', 2],
]

/** 10: good, 20: middle, 30: bad. */
const scoreOf = (stars: number) => (stars > 3 ? 10 : stars > 2 ? 20 : 30)

type Author = Pick<Person, 'nickName' | 'avatarUrl'>
const commentOf = (comment_id: number, { nickName, avatarUrl }: Author, at: number, content: string, stars: number) => ({
  comment_id,
  user: { nickName, avatarUrl },
  users: { nickName, avatarUrl },
  server_score: stars,
  score: scoreOf(stars),
  content,
  image: [] as { file_path: string }[],
  create_time: timeOf(at),
})

/** What buyers say of goods, the latest first. */
export function createComments(book: OrderBook) {
  /** Those from before: two pages full and one begun; few have bought what hardly sells. */
  function earlier({ product_id, product_name, product_sales }: Goods) {
    const count = product_sales > 700 ? 20 : product_sales > 400 ? 1 : 0
    return Array.from({ length: count }, (_, at) => {
      const [nickName, content, stars] = seeds[(at + product_id) % seeds.length]!
      const user = { nickName, avatarUrl: picture(nickName.slice(0, 1), 'face') }
      const image = at % 3 ? [] : ['', '细节'].map(view => ({ file_path: picture(`${product_name}${view}`, 'goods') }))
      return { ...commentOf(product_id * 100 + at, user, daysAgo(at + 3), content, stars), image }
    })
  }
  const commentsOf = (item: Goods) => [
    ...book.all.flatMap(({ order_id, me, lines, review }) =>
      review && lines.some(({ goods }) => goods === item) ? commentOf(order_id, me, review.at, review.content, review.stars) : [],
    ),
    ...earlier(item),
  ]

  return {
    /** What the goods page shows of them. */
    first(item: Goods) {
      const comments = commentsOf(item)
      return { comment_data_count: comments.length, commentData: comments.slice(0, 2) }
    },
    /** A page of them, and how many there are of each kind. */
    list(item: Goods, { scoreType = '-1', ...page }: Call['data']) {
      const comments = commentsOf(item)
      const ofScore = (score: number) => comments.filter(comment => score < 0 || comment.score === score)
      return {
        list: paged(ofScore(Number(scoreType)), page),
        total: { all: comments.length, praise: ofScore(10).length, review: ofScore(20).length, negative: ofScore(30).length },
      }
    },
  }
}

export type Comments = ReturnType<typeof createComments>
