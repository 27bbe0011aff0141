/*
 * Answers what an app asks while a video is being published, and adds the finished record to the
 * `videos` array that the caller passed in. That array is changed in place, so whoever else holds
 * it sees the new video. Goods are read from the catalogue once, when the routes are set up.
 */
import type { Hono } from 'hono'
import { answer, done } from './kit.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'
import { createCatalogue } from './shops/catalogue.ts'
import type { StoredVideo } from './videos.ts'

/** What publishing a video asks for: what lies behind a shared link, the goods that it can sell, and its place in the list. */
export function publishing(app: Hono, people: People, videos: StoredVideo[]) {
  answer(app, '/cloud', people, {
    'POST analyze': ({ data: { url = '' } }) =>
      done(
        /douyin|kuaishou/.test(url)
          ? {
              code: 0,
              msg: '',
              data: {
                playUrl: '/clip.webm',
                coverUrl: picture('湖边日落', 'scene', '720x1280'),
                awemeId: '7310086421',
                description: '湖边的日落，等了一个小时终于拍到了',
                width: 720,
                height: 1280,
                duration: 6,
              },
            }
          : { code: 1, msg: '暂不支持这个链接' },
      ),
    'POST addvdInfo': ({ me, data }) => {
      // A record is stored only if it names the caller as its author. What was sent is spread
      // first, so the new id, state, time and counts replace any that came with it.
      const record = data as unknown as StoredVideo
      if (record.userInfo.Uid !== me.user_id) return done({ code: 0 })
      const _id = `video-${crypto.randomUUID()}`
      videos.push({ ...record, _id, state: 0, update: Date.now(), comment: 0, share: 0 })
      return done({ code: 1, vdoc: _id })
    },
  })

  const goods = createCatalogue('shop').goods.map(({ id, title, image, price, stock }) => ({
    id: String(id),
    goodsId: String(id),
    skuId: String(id),
    storeId: '3001',
    goodsName: title,
    thumbnail: image,
    price: price[0],
    quantity: stock,
  }))
  // An empty search matches every title. Otherwise part of a title is enough, but an id must match
  // whole.
  answer(app, '/buyer/distribution/goods', people, {
    'GET findByIds': ({ data }) => ({ result: goods.filter(({ id }) => data.ids!.split(',').includes(id)) }),
    'GET getAllByPage': ({ data: { searchContent = '' } }) => ({
      result: {
        records: goods.filter(({ goodsName, goodsId }) => goodsName.includes(searchContent) || goodsId === searchContent),
      },
    }),
  })
}
