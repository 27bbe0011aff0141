import type { Hono } from 'hono'
import { answer, answerMerchants, done, refused, yuan } from './kit.ts'
import type { OrderBook } from './orderBook.ts'
import { inTab } from './orders.ts'
import { perPerson, type People, type Person } from './people.ts'

/** What a merchant has at the back office; amounts are in yuan. */
export interface Merchant {
  /** The balance, all of which can be withdrawn. */
  money: number
  /** All income so far, and what is still to come in. */
  total_money: number
  nosettled_money: number
  /** Who follows the shop, and who collected it. */
  fans: number
  collectors: number
  /** Where withdrawals go, by the fields of its form. */
  account?: Record<string, string>
}

/** What a merchant has who is new here. */
const nothing = { money: 0, total_money: 0, nosettled_money: 0, fans: 0, collectors: 0 }
const seeded: Record<string, Merchant> = {
  '13800000001': {
    money: 12_860.5,
    total_money: 86_420,
    nosettled_money: 1936.8,
    fans: 3268,
    collectors: 1420,
    account: { bank_account: '林小满', bank_card: '6222021202038864213', idcard: '330106199203152824', mobile: '13800000001' },
  },
}
export const createMerchants = () => perPerson(({ mobile }: Person): Merchant => ({ ...(seeded[mobile] ?? nothing) }))

export type Merchants = ReturnType<typeof createMerchants>

/** A merchant's money, and how the shop is doing. */
export function merchant(app: Hono, people: People, merchants: Merchants, book: OrderBook) {
  answerMerchants(app, people, {
    'GET cash.cash/index': ({ me }) => {
      const { money, total_money, nosettled_money } = merchants(me)
      return done({
        supplier: { money: yuan(money), total_money: yuan(total_money) },
        tj_data: { nosettled_money: yuan(nosettled_money) },
      })
    },
    'GET cash.cash/account': ({ me }) => done({ model: merchants(me).account ?? null }),
    'POST cash.cash/account': ({ me, data }) => {
      merchants(me).account = data
      return done(null, '保存成功')
    },
    'POST cash.cash/apply': ({ me, data }) => {
      const mine = merchants(me)
      const money = Number(data.money)
      if (!mine.account) return refused('请先设置提现账户')
      if (!(money > 0)) return refused('请输入正确的提现金额')
      if (money > mine.money) return refused('可提现余额不足')
      mine.money = Math.round((mine.money - money) * 100) / 100
      return done(null, '申请成功，预计1-3个工作日到账')
    },

    'POST index/index': ({ me }) => {
      const { fans, collectors } = merchants(me)
      const sold = book.all().filter(({ shop }) => shop.owner === me)
      return done({
        data: {
          order_data: { fav_user_total: { ytd: fans } },
          top_data: { fav_count: collectors },
          wait_data: {
            order: {
              delivery: sold.filter(inTab.delivery!).length,
              refund: sold.filter(({ lines }) => lines.some(({ refund }) => refund && !refund.refunded)).length,
            },
          },
        },
      })
    },
    // The newest day first.
    'GET statistics.sales/earningsDay': ({ me }) =>
      done(merchants(me).total_money ? [{ total_money: '386.50', total_num: 1286 }] : []),
  })

  const cards = new Map<Person, Record<string, string>[]>()
  answer(app, '/api', people, {
    'POST merchant.bank/listBank': ({ me }) => done(cards.get(me) ?? []),
    'POST merchant.bank/addBank': ({ me, data: { user_name = '', bank_number = '', bank_name = '', bank_address = '' } }) => {
      if (!/^\d{12,19}$/.test(bank_number)) return refused('请输入正确的银行卡号')
      cards.set(me, [{ user_name, bank_number, bank_name, bank_address, default: '1' }])
      return done(null, '绑定成功')
    },
  })
}
