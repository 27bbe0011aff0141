/*
 * Answers with a ready-made shop page, described as a list of blocks, and confirms the receipt of
 * a coupon. The small builders above the routes shape the pictures, goods and coupons that fill
 * the blocks. A block has a type, its data and a style; blocks without rows of their own carry
 * null as data and, where they have text, keep it in the style. The page is put together anew for
 * each request, while goods and articles are shared arrays of which some blocks take only the
 * first few.
 */
import type { Hono } from 'hono'
import { articles } from './articles.ts'
import { answer, done } from './kit.ts'
import type { People } from './people.ts'
import { picture, type PictureKind } from './pictures.ts'

/**
 * The text does double duty: it is the caption and also what the picture is made from. No caller
 * here passes a link, so all these pictures lead to the default page.
 */
const linked = (text: string, kind: PictureKind, size: string, link_url = '/pages/reindex/rank') => ({
  text,
  image_url: picture(text, kind, size),
  link_url,
})

/**
 * Rows are name, price and struck-out price; the ids follow the position, so the first is 101 and
 * the fourth 104. Inserting a row in the middle therefore renumbers those after it. The
 * group-buying block copies the first two rows and adds assemble_num to the copies, which leaves
 * this array unchanged.
 */
const goods = [
  ['明前龙井礼盒', '168.00', '238.00'],
  ['每日坚果', '69.90', '99.00'],
  ['竹纤维四件套', '299.00', '459.00'],
  ['陶瓷马克杯', '45.00', '0.00'],
].map(([product_name, product_price, line_price], at) => ({
  product_id: 101 + at,
  product_name,
  product_price,
  line_price,
  product_image: picture(product_name!, 'goods'),
}))

/**
 * The special fields are spread last, so they win over the defaults. The spread is shallow: a
 * nested field such as coupon_type or state must be given whole, with both value and text. Coupon
 * 2, for instance, replaces the type with 20 and sets the discount to 8.5, while its reduce_price
 * stays '0.00'.
 */
const coupon = (coupon_id: number, name: string, color: string, special: object) => ({
  coupon_id,
  name,
  color: { text: color },
  coupon_type: { value: 10, text: '满减券' },
  reduce_price: '0.00',
  discount: 0,
  min_price: '99.00',
  expire_type: 10,
  expire_day: 7,
  apply_range: 10,
  state: { value: 1, text: '可领取' },
  ...special,
})

/** Pages that the back office composes: one with every kind of block. */
export const diy = (app: Hono, people: People) =>
  answer(app, '/api', people, {
    'GET index/diy': () =>
      done({
        page: {
          params: {
            name: '年货节',
            share_title: '年货节开始啦，好货五折起',
            share_img: picture('年货节', 'food', '400x320'),
          },
          style: { titleTextColor: 'white', titleBackgroundColor: '#e8452c' },
        },
        items: [
          { type: 'notice', data: null, style: { text: '年货节期间下单，除夕前全部送达', paddingTop: 0 } },
          { type: 'imageSingle', data: [linked('年货节', 'food', '750x320')], style: { paddingTop: 0 } },
          {
            type: 'navBar',
            data: [
              linked('茶叶', 'icon', '88x88'),
              linked('零食', 'icon', '88x88'),
              linked('家居', 'icon', '88x88'),
              linked('个护', 'icon', '88x88'),
            ],
            style: { columns: 4 },
          },
          {
            type: 'coupon',
            data: [
              coupon(1, '全场通用', 'red', { reduce_price: '10.00' }),
              coupon(2, '茶饮专享', 'green', { coupon_type: { value: 20, text: '折扣券' }, discount: 8.5 }),
              coupon(3, '新人礼', 'blue', { reduce_price: '5.50', state: { value: 0, text: '已领取' } }),
            ],
            style: {},
          },
          { type: 'special', data: articles.slice(0, 3), style: {} },
          {
            type: 'window',
            data: [linked('源头好货', 'goods', '400x500'), linked('火锅', 'food', '400x240'), linked('民宿', 'scene', '400x240')],
            style: {},
          },
          { type: 'title', data: null, style: { text: '大家都在买', link_url: '/pages/product/list/list' } },
          { type: 'product', data: goods, style: { paddingTop: 0 } },
          { type: 'title', data: null, style: { text: '和朋友一起买' } },
          { type: 'assembleProduct', data: goods.slice(0, 2).map(row => ({ ...row, assemble_num: 2 })), style: { paddingTop: 0 } },
          { type: 'guide', data: null, style: { paddingTop: 16 } },
          { type: 'title', data: null, style: { text: '附近门店' } },
          {
            type: 'store',
            data: [
              {
                store_id: 1,
                store_name: '小满生活馆',
                logo: picture('满', 'face'),
                address: '杭州市萧山区市心北路108号',
                phone: '0571-88886666',
              },
            ],
            style: { paddingTop: 0 },
          },
          { type: 'title', data: null, style: { text: '达人课堂' } },
          { type: 'article', data: articles.slice(0, 3), style: { display: 10, paddingTop: 0 } },
          { type: 'richText', data: null, style: { text: '<p style="text-align:center;color:#999">活动最终解释权归平台所有</p>' } },
          { type: 'blank', data: null, style: { height: 24 } },
        ],
      }),
    'POST user.coupon/receive': () => done(null, '领取成功'),
  })
