/*
 * Keeps influencers' cards in memory and lets their owners list, add and remove them. A new card
 * waits with status 0; no timer approves it, but the first listing after its minute has passed
 * does. Other code gets a function that finds a card by its number, whoever owns it.
 */
import type { Hono } from 'hono'
import type { Douyin } from './douyin.ts'
import { answer, done, paged, refused } from './kit.ts'
import type { People, Person } from './people.ts'

/**
 * Figures such as `fans` are text because they are stored as the form sent them. Status 0 is
 * waiting and 1 is approved.
 */
interface Card {
  id: number
  owner: Person
  account: string
  platform_id: string
  fans: string
  praise: string
  level: string
  sex: string
  status: number
  /** When the review of a new card ends, in milliseconds. */
  approvedAt?: number
}

const tags = ['美食', '探店', '亲子', '美妆', '穿搭', '旅行', '家居', '宠物', '健身']

/** Influencers' cards at Douyin. Gives the way to find one. */
export function influencers(app: Hono, people: People, douyin: Douyin) {
  const owner = people.withMobile('13800000001')!
  const about = { owner, sex: '女', platform: 'douyin' }
  let cards: Card[] = [
    { ...about, id: 1, account: '小满爱探店', platform_id: 'zubo_33337', fans: '12800', praise: '256000', level: '4', status: 1 },
    { ...about, id: 2, account: '小满的厨房', platform_id: 'zubo_33374', fans: '860', praise: '9200', level: '2', status: 0 },
  ]

  // Counts on from the seeded cards and isn't lowered by a removal, so a number isn't given twice.
  let lastId = cards.length

  // Changes the stored card itself. The second seeded card has no `approvedAt` and so keeps
  // waiting.
  function reviewed(card: Card) {
    if (!card.status && card.approvedAt && Date.now() > card.approvedAt) card.status = 1
    return card
  }

  answer(app, '/api', people, {
    'GET daren.daren/index': ({ me, data }) => done(paged(cards.filter(({ owner }) => owner === me).map(reviewed), data)),
    'GET daren.daren/tags': () => done(tags.map((name, at) => ({ id: at + 1, name }))),
    'POST video.douyinVideoDaren/getAuthUrl': ({ me }) => done({ url: douyin.authorisation(me) }),
    'POST daren.daren/add': ({ me, data }) => {
      if (!data.douyin_open_id) return refused('请先授权抖音账号')
      const { account = '', platform_id = '', fans = '', praise = '', level = '', sex = '' } = data
      const approvedAt = Date.now() + 60_000
      cards.push({ id: ++lastId, owner: me, account, platform_id, fans, praise, level, sex, status: 0, approvedAt })
      return done(null, '提交成功，请等待审核')
    },
    'GET daren.daren/del': ({ me, data }) => {
      // Somebody else's card is refused just like one that doesn't exist.
      const card = cards.find(({ id, owner }) => String(id) === data.id && owner === me)
      if (!card) return refused('名片不存在')
      cards = cards.filter(other => other !== card)
      return done(null, '解绑成功')
    },
  })
  // Reads `cards` at each call, so it also sees the array that a removal puts in its place.
  return (id: number) => cards.find(card => card.id === id)
}
