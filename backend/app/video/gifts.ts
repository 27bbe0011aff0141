/*
 * Lets viewers spend coins on gifts for authors and reports what gifts have brought. A gift is two
 * ledger entries, a purchase for the sender and a tip for the author, and an author's total is the
 * sum of the tips. Totals per video are kept apart, in a map that starts empty.
 */
import { done, need, refused } from '../../kit.ts'
import { daysAgo } from '../../world/clock.ts'
import { enter, entriesOf, held, sumOf } from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

const kinds = [
  { id: 2, name: '鲜花', file: 'xianhua.svga', img: 'xianhua.png', price: 1 },
  { id: 1, name: '跑车', file: 'paoche.svga', img: 'paoche.png', price: 10 },
  { id: 3, name: '咖啡', file: 'kafei.svga', img: 'kafei.png', price: 66 },
  { id: 4, name: '火箭', file: 'huojian.svga', img: 'huojian.png', price: 520 },
  { id: 5, name: '城堡', file: 'chengbao.svga', img: 'chengbao.png', price: 5200 },
]

/** What authors got so far, and have spent since. */
const seeded = { 13800000001: 1280, 13800000002: 5630, 13800000003: 946, 13800000004: 3075 }

/** Gifts for the authors of videos: gold coins that go from one to the other. */
export function gifts({ answer, people }: World) {
  // Each past tip is followed by a purchase of the same size, so it adds nothing to the balance
  // but still counts as earned: 1280 in, 1280 out, 1280 earned.
  for (const [mobile, coins] of Object.entries(seeded)) {
    const author = people.withMobile(mobile)!
    enter(author, 'coins', 'tip', coins, '往期礼物', { at: daysAgo(60) })
    enter(author, 'coins', 'purchase', -coins, '往期消费', { at: daysAgo(59) })
  }
  // Counts tips alone, so spending never lowers it. An unknown author has 0.
  const earnedBy = (author?: Person) => (author ? sumOf(entriesOf(author, 'coins').filter(({ kind }) => kind === 'tip')) : 0)
  /** What gifts brought each video. */
  const points = new Map<string, number>()
  answer('/api', {
    'GET gift.gift/lists': () => done(kinds),
    'GET gift.gift/getVideoInfo': ({ data }) => done({ gift_points: points.get(data.video_id!) ?? 0 }),
    'GET gift.gift/getPoints': ({ data }) => done({ gift_points: earnedBy(people.withId(Number(data.user_id))) }),
    'GET gift.gift/get': ({ me }) => done({ gift_points: earnedBy(me) }),
    'POST gift.gift/send': ({ me, data }) => {
      // Compared as text, so the id may arrive as a number or a string.
      const gift = kinds.find(({ id }) => String(id) === String(data.gift_id))
      const author = need(people.withId(Number(data.receive_id)), '作者不存在')
      if (author === me) return refused('不能给自己送礼物')
      // Checked before the first entry, so that a refusal leaves both sides unchanged.
      if (!gift || held(me, 'coins') < gift.price) return refused('金币余额不足')
      enter(me, 'coins', 'purchase', -gift.price, `送出${gift.name}`)
      enter(author, 'coins', 'tip', gift.price, `收到${gift.name}`, { from: me })
      points.set(data.video_id!, (points.get(data.video_id!) ?? 0) + gift.price)
    },
  })
}
