import { done, refused } from '../../kit.ts'
import { enter, held } from '../../world/ledger.ts'
import type { World } from '../../world/world.ts'

const kinds = [
  { id: 2, name: '鲜花', file: 'xianhua.svga', img: 'xianhua.png', price: 1 },
  { id: 1, name: '跑车', file: 'paoche.svga', img: 'paoche.png', price: 10 },
  { id: 3, name: '咖啡', file: 'kafei.svga', img: 'kafei.png', price: 66 },
  { id: 4, name: '火箭', file: 'huojian.svga', img: 'huojian.png', price: 520 },
  { id: 5, name: '城堡', file: 'chengbao.svga', img: 'chengbao.png', price: 5200 },
]

/** Gifts for the authors of videos, paid in gold coins. */
export function gifts({ answer }: World) {
  /** What gifts brought each video, and each person. */
  const points = new Map<string, number>()
  const earned = new Map([
    ['1001', 1280],
    ['1002', 5630],
    ['1003', 946],
    ['1004', 3075],
  ])
  const add = (to: Map<string, number>, id: string, price: number) => to.set(id, (to.get(id) ?? 0) + price)
  answer('/api', {
    'GET gift.gift/lists': () => done(kinds),
    'GET gift.gift/getVideoInfo': ({ data }) => done({ gift_points: points.get(data.video_id!) ?? 0 }),
    'GET gift.gift/getPoints': ({ data }) => done({ gift_points: earned.get(data.user_id!) ?? 0 }),
    'GET gift.gift/get': ({ me }) => done({ gift_points: earned.get(String(me.user_id)) ?? 0 }),
    'POST gift.gift/send': ({ me, data }) => {
      const gift = kinds.find(({ id }) => String(id) === String(data.gift_id))
      if (!gift || held(me, 'coins') < gift.price) return refused('金币余额不足')
      enter(me, 'coins', 'purchase', -gift.price, `送出${gift.name}`)
      add(points, data.video_id!, gift.price)
      add(earned, String(data.receive_id), gift.price)
    },
  })
}
