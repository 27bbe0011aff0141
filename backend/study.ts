/*
 * Sells study cards through a payment ticket and serves their pictures by redirecting to generated
 * ones.
 */
import type { Hono } from 'hono'
import { answer, done, refused } from './kit.ts'
import type { Payments } from './payments.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'

/** Cards that make somebody an apprentice, by the price of each. */
const cards = new Map([
  [1, 100],
  [2, 200],
  [3, 300],
  [4, 1],
])

export function study(app: Hono, people: People, payments: Payments) {
  answer(app, '/api', people, {
    'POST study.study/createOrder': ({ me, data }) => {
      // The type is made a number to match the map's keys; an unknown one finds no price and is
      // refused.
      const price = cards.get(Number(data.study_type))
      return price ? done(payments.ticket(me, price, () => {})) : refused('卡片不存在')
    },
  })
  app.get('/images/:card{postulator[1-4]\\.jpg}', ({ req, redirect }) => {
    // Character 10 is the digit after `postulator`: `postulator2.jpg` gives 2, hence index 1, 烘焙.
    // The route's pattern admits only 1 to 4.
    const word = ['照相馆', '烘焙', '瑜伽', '手作包'][Number(req.param('card').at(10)) - 1]!
    return redirect(picture(word, 'scene', '750x1400'))
  })
}
