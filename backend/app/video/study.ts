/*
 * Sells cards that make somebody an apprentice. An order is noted as unpaid and a payment ticket
 * is returned; the callback of the payment marks it as paid and sends the first message, from the
 * teacher or from customer service.
 */
import { done, need, refused } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'
import type { Messaging } from '../chat/messaging.ts'
import type { CustomerService } from '../my/my.ts'

/** The cards that make somebody an apprentice, in yuan. */
const cards = Object.entries({ '1号卡片': 100, '2号卡片': 200, '3号卡片': 300, 技能互换: 1 })

interface Apprenticeship {
  me: Person
  /** Without one, customer service finds somebody. */
  teacher?: Person
  card: string
  isPaid: boolean
}

/** Sells apprenticeships. They begin with a message to who has paid. */
export function study({ answer, app, payments, people }: World, { say }: Messaging, { agentFor }: CustomerService) {
  const all: Apprenticeship[] = []

  answer('/api', {
    'POST study.study/createOrder': ({ me, data }) => {
      // Types count from 1: type 2 reads index 1, the card for 200.
      const [card, price] = need(cards[Number(data.study_type) - 1], '卡片不存在')
      const teacher = people.withCloudId(data.teacher_uni_id)
      if (teacher === me) return refused('不能拜自己为师')
      // An unpaid order for the same teacher and card is taken up again, so repeated attempts
      // don't pile up. Two orders without a teacher match too.
      const known = all.find(one => one.me === me && one.teacher === teacher && one.card === card)
      if (known?.isPaid) return refused('您已购买过这张卡片，请在消息中查看')
      const only = known ?? { me, teacher, card, isPaid: false }
      if (!known) all.push(only)
      const begin = () => {
        only.isPaid = true
        const text = `「${card}」已付款成功，欢迎拜师学艺！想学什么、什么时候有空，在这里告诉我。`
        say({ type: 'text', payload: { text }, from: teacher ?? agentFor(me), to: me })
      }
      return done(payments.ticket(me, price, begin, { only }))
    },
  })
  app.get('/images/:card{postulator[1-4]\\.jpg}', ({ req, redirect }) => {
    // The word postulator fills positions 0 to 9, so position 10 is the digit: 3 gives index 2.
    const word = ['照相馆', '烘焙', '瑜伽', '手作包'][Number(req.param('card').at(10)) - 1]!
    return redirect(picture(word, 'scene', '750x1400'))
  })
}
