import { done, need } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/** Of the cards that make somebody an apprentice. */
const prices = [100, 200, 300, 1]

export function study({ answer, app, payments }: World) {
  answer('/api', {
    'POST study.study/createOrder': ({ me, data }) =>
      done(payments.ticket(me, need(prices[Number(data.study_type) - 1], '卡片不存在'), () => {})),
  })
  app.get('/images/:card{postulator[1-4]\\.jpg}', ({ req, redirect }) => {
    const word = ['照相馆', '烘焙', '瑜伽', '手作包'][Number(req.param('card').at(10)) - 1]!
    return redirect(picture(word, 'scene', '750x1400'))
  })
}
