/*
 * Lets people send gifts to the authors of videos and reports what the gifts have brought. A sent
 * gift moves its price out of the sender's coins and adds it to two tallies, one by video and one
 * by receiver. The coins map belongs to the caller of createGifts, so balances changed here are
 * seen there.
 */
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
  /** What gifts brought each video, and each person. */
  const points = new Map<string, number>()
  // Keys are text because ids arrive as text in requests; a numeric user_id must be converted
  // before the lookup.
  const earned = new Map([['1001', 1280], ['1002', 5630], ['1003', 946], ['1004', 3075]])
  const add = (to: Map<string, number>, id: string, price: number) => to.set(id, (to.get(id) ?? 0) + price)
  answer(app, '/api', people, {
    'GET gift.gift/lists': () => done(gifts),
    'GET gift.gift/getVideoInfo': ({ data }) => done({ gift_points: points.get(data.video_id!) ?? 0 }),
    'GET gift.gift/getPoints': ({ data }) => done({ gift_points: earned.get(data.user_id!) ?? 0 }),
    'GET gift.gift/get': ({ me }) => done({ gift_points: earned.get(String(me.user_id)) ?? 0 }),
    'POST gift.gift/send': ({ me, data }) => {
      const gift = gifts.find(({ id }) => String(id) === data.gift_id)
      const balance = coins.get(me) ?? 0
      // Checked before anything changes, so a refusal leaves all three maps as they were. With 70
      // coins, the gift for 66 leaves 4, and the one for 520 is refused.
      if (!gift || balance < gift.price) return refused('金币余额不足')
      coins.set(me, balance - gift.price)
      add(points, data.video_id!, gift.price)
      add(earned, data.receive_id!, gift.price)
      return done()
    },
  })
}
