/*
 * Shows people what they earn by the orders of those they brought in. The team is worked out
 * afresh from the invitations at each request, three levels deep, while sums and orders come from
 * the ledger. The pages also get their wording from here, together with the pictures for sharing.
 */
import { done, needsLogin, paged, timeOf, yuan } from '../../kit.ts'
import { picture, qrPicture } from '../../outside/pictures.ts'
import { commissionedOrders, commissionLeft, commissionOf, sumOf } from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/**
 * The keys are what the pages look up. The overview and the team list both send the whole object.
 */
const words = {
  index: {
    words: {
      referee: { value: '推荐人' },
      money: { value: '可提现佣金' },
      freeze_money: { value: '待结算佣金' },
      total_money: { value: '累计佣金' },
      cash: { value: '去提现' },
      not_agent: { value: '您还不是分销商，请先提交申请' },
      apply_now: { value: '立即加入' },
    },
  },
  cash_list: { title: { value: '提现明细' } },
  order: { title: { value: '分销订单' } },
  team: {
    title: { value: '我的团队' },
    words: { first: { value: '一级团队' }, second: { value: '二级团队' }, third: { value: '三级团队' } },
  },
  qrcode: { title: { value: '推广二维码' } },
}

/** Those who earn by the orders of the people whom they brought in. */
export function distribution({ answer, people }: World) {
  /** The people whom somebody brought in, whom those did, and whom those did. */
  function levelsOf(me: Person) {
    // Each level is built from the one before. If somebody invited two people and each of those
    // invited three, the levels hold 2 and 6, and the third holds whomever those 6 invited.
    const first = people.invitedBy(me)
    const second = first.flatMap(people.invitedBy)
    return [first, second, second.flatMap(people.invitedBy)]
  }
  // Relies on levelsOf returning exactly three levels, even when some are empty.
  function countsOf(me: Person) {
    const [first_num, second_num, third_num] = levelsOf(me).map(({ length }) => length)
    return { first_num, second_num, third_num }
  }
  // A buyer's orders are found through the person who brought them in, so the buyer must have a
  // referee. That holds for everyone in levelsOf. For the second and third levels it is a friend
  // further down, not the person who asks. Only settled orders count.
  const spentBy = (buyer: Person) =>
    commissionedOrders(buyer.referee!)
      .filter(({ from, state }) => from === buyer && state === 'settled')
      .reduce((sum, { price }) => sum + price, 0)

  answer('/api', {
    'GET plus.agent.agent/index': ({ me }) => {
      // No state is named here, unlike the frozen sum below, which asks for the pending commission
      // alone.
      const total = sumOf(commissionOf(me))
      return done({
        is_agent: people.invitedBy(me).length > 0,
        banner: picture('分销', 'scene', '750x300'),
        words,
        referee: me.referee?.nickName ?? '',
        user: { nickName: me.nickName },
        agent: {
          money: yuan(commissionLeft(me)),
          freeze_money: yuan(sumOf(commissionOf(me, 'pending'))),
          total_money: yuan(total),
        },
      })
    },
    'GET plus.agent.team/lists': ({ me, data }) => {
      // Levels are counted from 1 in the request, so '2' reads index 1. A missing level or one out
      // of range gives an empty list.
      const members = (levelsOf(me)[Number(data.level) - 1] ?? []).map(friend => ({
        user: { nickName: friend.nickName, avatarUrl: friend.avatarUrl, expend_money: yuan(spentBy(friend)) },
        create_time: timeOf(friend.joined).slice(0, 16),
        agent: people.invitedBy(friend).length ? countsOf(friend) : null,
      }))
      // The counts cover all three levels, whichever of them is listed.
      return done({ agent: countsOf(me), setting: { level: 3 }, words, list: paged(members, data) })
    },
    'GET plus.agent.order/lists': ({ me, data: { settled, ...data } }) => {
      // The filter works on the finished rows: '-1' keeps all, '1' the settled and '0' those in
      // any other state. It comes before paging so that pages stay full. Here first_money is the
      // commission and order_price what the buyer paid.
      const orders = commissionedOrders(me)
        .map(({ from, price, amount, state, number, at }) => ({
          order_master: { order_no: number },
          is_settled: Number(state === 'settled'),
          user: { nickName: from.nickName, avatarUrl: from.avatarUrl },
          first_user_id: me.user_id,
          first_money: yuan(amount),
          order_price: yuan(price),
          create_time: timeOf(at).slice(0, 16),
        }))
        .filter(({ is_settled }) => settled === '-1' || is_settled === Number(settled))
      return done({ list: paged(orders, data) })
    },
    // Nobody can have commission paid out by itself yet.
    'GET plus.agent.cash/lists': needsLogin(({ data }) => done({ list: paged([], data) })),
    'GET user.team/getShareData': ({ me }) =>
      done({
        background: picture('下载流量Zubo', 'scene', '750x1200'),
        url: qrPicture(`https://www.example.com/#/pages/promotion/promotion?referee_id=${me.user_id}`),
      }),
  })
}
