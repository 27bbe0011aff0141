/*
 * Keeps the influencers' cards in one list and answers the routes that show, add and remove them.
 * A new card starts with status 0 and goes to review. The caller passes in a check for running
 * tasks, which can stop a removal, and gets back a lookup by id over the same list.
 */
import type { Douyin } from '../../outside/douyin.ts'
import { asked, done, need, paged, refused } from '../../kit.ts'
import type { Person } from '../../world/people.ts'
import { review } from '../../world/shops.ts'
import type { World } from '../../world/world.ts'

const tags = ['美食', '探店', '亲子', '美妆', '穿搭', '旅行', '家居', '宠物', '健身']

/** The status is 1 once it is approved. */
export type InfluencerCard = Record<'account' | 'platform_id' | 'fans' | 'praise' | 'level' | 'sex', string> &
  Record<'id' | 'status', number> & { owner: Person }

/** Influencers' cards at Douyin. Gives the way to find one. */
export function influencers({ answer, people }: World, douyin: Douyin, isAtTask: (card: InfluencerCard) => boolean) {
  const about = { owner: people.regular, sex: '女' }
  const cards: InfluencerCard[] = [
    { ...about, id: 1, account: '小满爱探店', platform_id: 'zubo_33337', fans: '12800', praise: '256000', level: '4', status: 1 },
    { ...about, id: 2, account: '小满的厨房', platform_id: 'zubo_33374', fans: '860', praise: '9200', level: '2', status: 0 },
  ]
  // Counts on by itself, because the list shrinks: with card 1 removed, its length plus one would
  // give id 2 a second time.
  let lastId = cards.length

  const own = (me: Person) => cards.filter(({ owner }) => owner === me)

  answer('/api', {
    'GET daren.daren/index': ({ me, data }) => done(paged(own(me), data)),
    'GET daren.daren/tags': () => done(tags.map((name, at) => ({ id: at + 1, name }))),
    'POST video.douyinVideoDaren/getAuthUrl': ({ me }) => done({ url: douyin.authorisation(me) }),
    'POST daren.daren/add': ({ me, data }) => {
      if (!data.douyin_open_id) return refused('请先授权抖音账号')
      const { account = '', platform_id = '', fans = '', praise = '', level = '', sex = '' } = data
      const card = { id: ++lastId, owner: me, account, platform_id, fans, praise, level, sex, status: 0 }
      cards.push(card)
      review(card)
      return done(null, '提交成功，请等待审核')
    },
    'GET daren.daren/del': ({ me, data }) => {
      // Searches own cards only, so the id of somebody else's card counts as not found.
      const gone = need(asked(own(me), 'id', data), '名片不存在')
      if (isAtTask(gone)) return refused('名片还有进行中的任务，不能解绑')
      cards.splice(cards.indexOf(gone), 1)
      return done(null, '解绑成功')
    },
  })
  // Looks through the cards of all people, so the caller has to compare the owner.
  return (id: number) => cards.find(card => card.id === id)
}
