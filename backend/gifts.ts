import type { Hono } from 'hono'
import { answer, done, refused } from './kit.ts'
import type { People, Person } from './people.ts'

const gifts = [
  { id: 2, name: '鲜花', file: 'xianhua.svga', img: 'xianhua.png', price: 1 },
  { id: 1, name: '跑车', file: 'paoche.svga', img: 'paoche.png', price: 10 },
  { id: 3, name: '咖啡', file: 'kafei.svga', img: 'kafei.png', price: 66 },
  { id: 4, name: '火箭', file: 'huojian.svga', img: 'huojian.png', price: 520 },
  { id: 5, name: '城堡', file: 'chengbao.svga', img: 'chengbao.png', price: 5200 },
]

/** Gifts for the authors of videos, paid in gold coins. */
export function createGifts(app: Hono, people: People, coins: Map<Person, number>) {
  const points = new Map<string, number>()
  answer(app, '/api', people, {
    'GET gift.gift/lists': () => done(gifts),
    'GET gift.gift/getVideoInfo': ({ data }) => done({ gift_points: points.get(data.video_id!) ?? 0 }),
    'POST gift.gift/send': ({ me, data }) => {
      const gift = gifts.find(({ id }) => String(id) === data.gift_id)
      const balance = coins.get(me) ?? 0
      if (!gift || balance < gift.price) return refused('金币余额不足')
      coins.set(me, balance - gift.price)
      points.set(data.video_id!, (points.get(data.video_id!) ?? 0) + gift.price)
      return done()
    },
  })
}
