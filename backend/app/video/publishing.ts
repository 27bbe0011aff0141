/*
 * Serves the steps of publishing: a shared link is answered with a fixed sample clip, goods are
 * offered from the mall, and the finished record is pushed onto the list of videos that the caller
 * passed in. Whoever reads that same array sees the new video at once.
 */
import { now } from '../../world/clock.ts'
import { done, isText } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import type { StoredVideo } from './videoSeeds.ts'
import type { World } from '../../world/world.ts'

/** What publishing a video asks for: what lies behind a shared link, the goods that it can sell, and its place in the list. */
export function publishing({ answer, goods: mall }: World, videos: StoredVideo[]) {
  answer('/cloud', {
    'POST analyze': ({ data: { url = '' } }) => {
      // Code 1 means refused here and 0 success; addvdInfo below has it the other way round.
      if (!/douyin|kuaishou/.test(url)) return done({ code: 1, msg: '暂不支持这个链接' })
      const data = {
        playUrl: '/clip.webm',
        coverUrl: picture('湖边日落', 'scene', '720x1280'),
        awemeId: '7310086421',
        description: '湖边的日落，等了一个小时终于拍到了',
        width: 720,
        height: 1280,
        duration: 6,
      }
      return done({ code: 0, msg: '', data })
    },
    'POST addvdInfo': ({ me, data }) => {
      const record = data as unknown as StoredVideo
      const { userInfo, vdInfo } = record
      // The record must name the caller as its author and have text for both the address and the
      // title.
      if (userInfo?.Uid !== me.user_id || ![vdInfo?.playurl, vdInfo?.vdtitle].every(isText)) return done({ code: 0 })
      const _id = `video-${crypto.randomUUID()}`
      // The fields after the spread replace whatever was sent for them, so a new video gets its
      // own id, the current time and no comments or shares.
      videos.push({ ...record, _id, state: 0, update: now(), comment: 0, share: 0 })
      return done({ code: 1, vdoc: _id })
    },
  })

  // Built anew for each request, so price and stock are those of the moment.
  const goods = () =>
    mall.all.map(({ product_id, supplier, product_name, product_image, product_price, product_stock }) => ({
      id: String(product_id),
      goodsId: String(product_id),
      skuId: String(product_id),
      storeId: String(supplier.shop_supplier_id),
      goodsName: product_name,
      thumbnail: product_image,
      price: product_price,
      quantity: product_stock,
    }))
  answer('/buyer/distribution/goods', {
    'GET findByIds': ({ data }) => ({ result: goods().filter(({ id }) => data.ids!.split(',').includes(id)) }),
    'GET getAllByPage': ({ data: { searchContent = '' } }) => ({
      result: {
        records: goods().filter(({ goodsName, goodsId }) => goodsName.includes(searchContent) || goodsId === searchContent),
      },
    }),
  })
}
