/*
 * Answers one request, the composed page, with a list of typed blocks in the order in which they
 * are to stand. A block has a type, its rows or null, and style values that also carry its texts.
 * The rows are gathered from the goods, shops, articles and coupons on each request, and only the
 * coupons depend on who asks.
 */
import { articles } from './articles.ts'
import type { Coupons } from './coupons.ts'
import { done } from '../../kit.ts'
import { picture, type PictureKind } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

const linked = (text: string, kind: PictureKind, size: string) => ({
  text,
  image_url: picture(text, kind, size),
  link_url: '/pages/reindex/rank',
})
/**
 * Blocks that need no rows pass null and put all they have to say into the style.
 */
const block = (type: string, data: unknown[] | null, style: Record<string, string | number> = {}) => ({ type, data, style })
/**
 * What is in `more` is spread last, so a `text` in it would replace the title.
 */
const title = (text: string, more = {}) => block('title', null, { text, ...more })

/** Pages that the back office composes: one with every kind of block. */
export const diy = ({ answer, goods, shops }: World, coupons: Coupons) =>
  answer('/api', {
    'GET index/diy': ({ user }) => {
      const tiles = ['茶叶', '零食', '家居', '个护'].map(text => linked(text, 'icon', '88x88'))
      const views = [
        linked('源头好货', 'goods', '400x500'),
        linked('火锅', 'food', '400x240'),
        linked('民宿', 'scene', '400x240'),
      ]
      // The fifth and sixth goods, right after the four in the product block. They are copied, so
      // that `assemble_num` gets into this answer and not into the shared goods.
      const inPairs = goods.all.slice(4, 6).map(row => ({ ...row, assemble_num: 2 }))
      const stores = shops.all.flatMap(shop => shop.stores)
      const share_img = picture('年货节', 'food', '400x320')
      return done({
        page: {
          params: { name: '年货节', share_title: '年货节开始啦，好货五折起', share_img },
          style: { titleTextColor: 'white', titleBackgroundColor: '#d3361e' },
        },
        items: [
          block('notice', null, { text: '年货节期间下单，除夕前全部送达', paddingTop: 0 }),
          block('imageSingle', [linked('年货节', 'food', '750x320')], { paddingTop: 0 }),
          block('navBar', tiles, { columns: 4 }),
          block('coupon', coupons.offered(user).slice(0, 3)),
          block('special', articles.slice(0, 3)),
          block('window', views),
          title('大家都在买', { link_url: '/pages/product/list/list' }),
          block('product', goods.all.slice(0, 4), { paddingTop: 0 }),
          title('和朋友一起买'),
          block('assembleProduct', inPairs, { paddingTop: 0 }),
          block('guide', null, { paddingTop: 16 }),
          title('附近门店'),
          block('store', stores, { paddingTop: 0 }),
          title('达人课堂'),
          block('article', articles.slice(0, 3), { display: 10, paddingTop: 0 }),
          block('richText', null, { text: '<p style="text-align:center;color:#6f6e76">活动最终解释权归平台所有</p>' }),
          block('blank', null, { height: 24 }),
        ],
      })
    },
  })
