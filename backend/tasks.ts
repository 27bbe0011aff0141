/*
 * Adds each submitted card to a list in memory, numbered from 900 and marked with its sender.
 */
import type { Hono } from 'hono'
import { answer, done } from './kit.ts'
import type { People } from './people.ts'

export const tasks = (app: Hono, people: People) => {
  const cards: Record<string, unknown>[] = []
  answer(app, '/api', people, {
    'POST plus.live.Task/addCard': ({ me, data }) => {
      // id and user_id follow the spread, so submitted data can't replace them.
      cards.push({ ...data, id: 900 + cards.length, user_id: me.user_id })
      return done(null, '名片添加成功')
    },
  })
}
