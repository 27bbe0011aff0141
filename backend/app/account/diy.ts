/*
 * Serves one composed page as data: its title settings and an ordered list of blocks, each with a
 * type, data and style. Blocks without entries have null as data and keep their wording or
 * measures in style. Wording and pictures are fixed here, while coupons, goods, stores and
 * articles are read at each request, so the page follows their current state. The first four goods
 * fill the product block and the next two the group purchase, as copies with assemble_num added so
 * that the shared rows stay untouched.
 */
import { articles } from '../mall/articles.ts'
import type { Coupons } from '../mall/coupons.ts'
import { done } from '../../kit.ts'
import { picture, type PictureKind } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/**
 * Builds an entry for the picture blocks. The text serves twice, as the caption and as the subject
 * of the picture, so changing a caption changes its picture request too. The size is width by
 * height and differs by block, 88x88 for the menu icons and 750x320 for the banner. Entries lead
 * to the ranking page unless a fourth argument names another.
 */
const linked = (text: string, kind: PictureKind, size: string, link_url = '/pages/reindex/rank') => ({
  text,
  image_url: picture(text, kind, size),
  link_url,
})

/** Pages that the back office composes: one with every kind of block. */
export const diy = ({ answer, goods, shops }: World, coupons: Coupons) =>
  answer('/api', {
    'GET index/diy': ({ user }) =>
      done({
        page: {
          params: {
            name: '年货节',
            share_title: '年货节开始啦，好货五折起',
            share_img: picture('年货节', 'food', '400x320'),
          },
          style: { titleTextColor: 'white', titleBackgroundColor: '#d3361e' },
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
            data: coupons.offered(user).slice(0, 3),
            style: {},
          },
          { type: 'special', data: articles.slice(0, 3), style: {} },
          {
            type: 'window',
            data: [linked('源头好货', 'goods', '400x500'), linked('火锅', 'food', '400x240'), linked('民宿', 'scene', '400x240')],
            style: {},
          },
          { type: 'title', data: null, style: { text: '大家都在买', link_url: '/pages/product/list/list' } },
          { type: 'product', data: goods.all.slice(0, 4), style: { paddingTop: 0 } },
          { type: 'title', data: null, style: { text: '和朋友一起买' } },
          {
            type: 'assembleProduct',
            data: goods.all.slice(4, 6).map(row => ({ ...row, assemble_num: 2 })),
            style: { paddingTop: 0 },
          },
          { type: 'guide', data: null, style: { paddingTop: 16 } },
          { type: 'title', data: null, style: { text: '附近门店' } },
          {
            type: 'store',
            data: shops.all.flatMap(({ stores }) => stores),
            style: { paddingTop: 0 },
          },
          { type: 'title', data: null, style: { text: '达人课堂' } },
          { type: 'article', data: articles.slice(0, 3), style: { display: 10, paddingTop: 0 } },
          {
            type: 'richText',
            data: null,
            style: { text: '<p style="text-align:center;color:#6f6e76">活动最终解释权归平台所有</p>' },
          },
          { type: 'blank', data: null, style: { height: 24 } },
        ],
      }),
  })
