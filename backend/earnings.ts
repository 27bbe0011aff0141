/*
 * Answers what an influencer has earned: rewards for video tasks, figures for a period, and
 * commission lines. Rewards and lines are generated once from their index, then filtered and paged
 * per request. Only the account looked up at the start owns them; others get empty lists and zero
 * figures. Changes of the balance come from the wallet that is passed in, through the same route
 * as the rewards.
 */
import type { Hono } from 'hono'
import { answer, done, paged, refused, yuan } from './kit.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'
import type { Wallet } from './wallet.ts'

const tasks = ['蜀香里老火锅探店', '云朵烘焙坊下午茶', '南巷咖啡买一送一', '湖畔民宿周末体验', '椒麻记忆双人餐', '小熊亲子乐园年卡']

/** Review states by the tabs that show them. */
const reviews: Record<string, number> = { 1: 0, 3: 1, 4: 2 }
/** The same route lists what has changed the balance. */
const BALANCE = '2'

/** What influencers earn by tasks and by others' purchases. */
export function earnings(app: Hono, people: People, wallet: Wallet) {
  const xiaoman = people.withMobile('13800000001')!
  const rewards = Array.from({ length: 26 }, (_, at) => {
    // Odd positions are under review. Of the even ones, each third is refused: 0 and 6 give 2,
    // while 2 and 4 give 1. Only status 1 has an actual_money above zero.
    const status = at % 2 ? 0 : (at / 2) % 3 ? 1 : 2
    const money = 36 + ((at * 17) % 60)
    return {
      id: 701 + at,
      status,
      image_url: picture(tasks[at % tasks.length]!, 'food'),
      title: tasks[at % tasks.length]!,
      platform: at % 4 === 3 ? 'ks' : 'dy',
      create_time: `2026-12-${String(28 - at).padStart(2, '0')} 18:20`,
      money: yuan(money),
      actual_money: yuan(status === 1 ? money : 0),
      fail_reason: status === 2 ? '视频没有露出门头，请补拍后重新提交' : '',
    }
  })
  const lines = Array.from({ length: 17 }, (_, at) => {
    // Withdrawals fall on 4, 10 and 16. Their money is positive too, so scene tells the direction:
    // 20 is out, 10 is in.
    const isOut = at % 6 === 4
    return {
      id: 17 - at,
      describe: isOut ? '佣金提现到余额' : `好友购买「${tasks[at % tasks.length]!}」的佣金`,
      create_time: `2026-12-${String(29 - at).padStart(2, '0')} 10:${String(12 + at)}:00`,
      scene: isOut ? 20 : 10,
      scene_desc: { title: isOut ? '提现' : '推广佣金' },
      money: yuan(isOut ? 200 : 6.8 + at * 1.7),
    }
  })
  // Factors by period, picked by type minus one. Type 2 takes 0.4, so 8 orders become 3.2, rounded
  // to 3.
  const days = [1, 0.4, 6.2, 24]

  answer(app, '/api', people, {
    'POST user.user/myOrderList': ({ me, data }) =>
      done(
        data.type === BALANCE
          ? wallet.lines(me, data)
          : paged(me === xiaoman ? rewards.filter(({ status }) => status === reviews[data.type!]) : [], data),
      ),
    'POST user.user/myVideoInfo': ({ data }) => {
      // The position is needed, not just the record, as the figures grow with it: the first video
      // has 1280 plays and 26 shares.
      const at = rewards.findIndex(({ id }) => id === Number(data.id))
      if (at < 0) return refused('视频不存在')
      const play_num = 1280 + at * 640
      const rate = (part: number) => Math.round(play_num * part)
      return done({ play_num, share_num: rate(0.02), like_num: rate(0.08), comment_num: rate(0.01) })
    },
    'GET user.user/commisionStatis': ({ me, data }) => {
      const rate = me === xiaoman ? days[Number(data.type) - 1]! : 0
      const figures: [string, number | string][] = [
        ['有效订单数', Math.round(8 * rate)],
        ['有效金额', yuan(536 * rate)],
        ['结算佣金', yuan(42.9 * rate)],
        ['付款订单数', Math.round(11 * rate)],
        ['付款金额', yuan(742 * rate)],
        ['付款预估佣金', yuan(59.4 * rate)],
      ]
      // A rate of 0 marks a caller without earnings, whose total is left empty.
      return done({
        total: rate ? { total_income: '3268.40', withdraw_money: '1086.20' } : {},
        statis: figures.map(([key, val]) => ({ key, val })),
      })
    },
    'GET user.user/myCommisionList': ({ me, data }) => done(paged(me === xiaoman ? lines : [], data)),
  })
}
