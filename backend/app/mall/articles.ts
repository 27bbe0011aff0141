/*
 * Serves the platform's articles: their categories, a list by category and one article with its
 * text. The articles are built once at loading from the seeds and exported for use elsewhere. The
 * list leaves out the text, which the detail route makes from the short description.
 */
import { asked, dateOf, done, need, paged } from '../../kit.ts'
import { daysAgo } from '../../world/clock.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/**
 * Seeds name a category by this number, its position plus one, so a new category belongs at the
 * end.
 */
const categories = ['新手入门', '探店技巧', '店铺运营', '平台公告', '活动回顾'].map((name, at) => ({ category_id: at + 1, name }))

/** Title, category, what it tells in short, views, how many days ago, what its picture shows. */
const seeds: [string, number, string, number, number, string?][] = [
  ['探店视频怎么拍，才让人想去', 2, '从进门的第一个镜头到最后一句话，三十秒里把一家店讲清楚', 3280, 11, '探店'],
  ['新人达人第一周：从选店到交稿', 1, '认证名片、挑选任务、预约到店，每一步要准备什么', 1846, 19],
  ['冬日限定：杭州五家值得排队的小馆子，本地人周末常去', 2, '拍热气、拍锅气，也拍排队的人', 962, 28, '美食'],
  ['团购套餐怎么定价，客人觉得值，店里也赚钱', 3, '先算清成本，再留出佣金，最后才是折扣', 2715, 13, '火锅'],
  ['店铺资料写完整，搜索排名靠前', 3, '营业时间、门头照、联系电话，缺一样都会少一批客人', 1530, 15, '门店'],
  ['元旦期间提现到账时间说明', 4, '12月31日至1月2日提交的申请，顺延至1月3日起处理', 4096, 3],
  ['子账号怎么用：让店员也能核销', 3, '一家门店一个账号，谁核销的一目了然', 874, 21, '店员'],
  ['商家第一次发布探店活动', 1, '写清楚要拍什么，收到的视频才用得上', 1203, 23, '发布'],
  ['达人等级怎么升', 1, '按时交稿、视频完播率高，等级自然就上去了', 2188, 25],
  ['同城流量的五个时间段', 2, '早餐、午休、下班、晚饭、睡前，各发什么内容', 1377, 26, '咖啡'],
  ['差评来了怎么回', 3, '先道歉，再解释，最后给一个再来一次的理由', 1925, 29],
  ['年货节报名开始', 4, '报名截止到1月10日，入选商家有首页位置', 3350, 30, '年货'],
]
/**
 * The same text for all articles apart from its first sentence. The full stop is added here, so
 * the short description must come without one.
 */
const body = (about: string) => `<p>${about}。</p>
<h3>先想清楚一件事</h3><p>客人为什么要来？把答案写成一句话，放在最前面。</p>
<ul><li>说具体的东西：一道菜、一个座位、一个价格</li><li>用客人会说的话</li><li>每次只讲一个重点</li></ul>
<p>有问题可以随时联系你的官方导师。</p>`

/**
 * Ids follow the position, from 10057 to 10068; a seed put in between would shift those after it.
 * Dates are worked out at loading and don't move on afterwards.
 */
export const articles = seeds.map(([article_title, category_id, dec, actual_views, days, shown], at) => ({
  article_id: 10057 + at,
  category_id,
  article_title,
  dec,
  actual_views,
  create_time: dateOf(daysAgo(days)),
  image: shown ? { file_path: picture(shown, 'food', '300x300') } : null,
}))

/** What the platform tells influencers and merchants. */
export const articleRoutes = ({ answer }: World) =>
  answer('/api', {
    'GET plus.article.article/category': () => done({ category: categories }),
    'GET plus.article.article/index': ({ data: { category_id, ...page } }) => {
      // A missing category or 0 gives NaN or 0, and both mean all articles. They stay in the order
      // of the seeds, not by date.
      const found = articles.filter(article => !Number(category_id) || article.category_id === Number(category_id))
      return done({ list: paged(found, page) })
    },
    'POST plus.article.article/detail': ({ data }) => {
      const article = need(asked(articles, 'article_id', data), '文章已下架')
      return done({ ...article, article_content: body(article.dec) })
    },
  })
