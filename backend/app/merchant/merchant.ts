/*
 * Serves a merchant's income, its withdrawal and the figures on the shop's front page. Income is
 * an account of its own in the ledger, apart from the balance. The payout account is stored on the
 * shop and has to be set before money can be withdrawn. The bank cards at the end are a separate
 * list, which the withdrawal doesn't look at.
 */
import type { Favourites } from '../mall/favourites.ts'
import { done, isToday, need, refused, yuan } from '../../kit.ts'
import { inTab } from '../orders/orderRecord.ts'
import { isOver } from '../../world/afterSales.ts'
import { earned, enter, entriesOf, expected, held, openWith, sumOf } from '../../world/ledger.ts'
import type { Person } from '../../world/people.ts'
import { followersOf, NO_SHOP } from '../../world/shops.ts'
import type { World } from '../../world/world.ts'

/** A merchant's money, and how the shop is doing. */
export function merchant({ answer, answerMerchants, people, shops, book, claims }: World, favourites: Favourites) {
  // Runs once when the routes are set up and gives the seeded merchant an income to start from.
  openWith(people.regular, 'income', 12_860.5, 86_420)

  answerMerchants({
    'GET cash.cash/index': ({ me }) =>
      done({
        supplier: { money: yuan(held(me, 'income')), total_money: yuan(earned(me, 'income')) },
        tj_data: { nosettled_money: yuan(expected(me, 'income')) },
      }),
    'GET cash.cash/account': ({ me }) => done({ model: shops.of(me)?.account ?? null }),
    'POST cash.cash/account': ({ me, data }) => {
      // Replaces the whole account with what the form sent, so fields left out are gone.
      need(shops.of(me), NO_SHOP).account = data
      return done(null, '保存成功')
    },
    'POST cash.cash/apply': ({ me, data }) => {
      const money = Number(data.money)
      // Someone without a shop ends here too, as there is no account to find.
      if (!shops.of(me)?.account) return refused('请先设置提现账户')
      // The negated test also catches text that isn't a number.
      if (!(money > 0)) return refused('请输入正确的提现金额')
      if (money > held(me, 'income')) return refused('可提现余额不足')
      // Entered as a negative amount, so what is held falls at once and a second request can't
      // draw on the same money.
      enter(me, 'income', 'withdrawal', -money, '提现到银行卡')
      return done(null, '申请成功，预计1-3个工作日到账')
    },

    'POST index/index': ({ me }) => {
      // May be undefined; the followers and collectors then show as 0 instead of failing.
      // Collectors add those the shop had before to the ones recorded by favourites.
      const shop = shops.of(me)
      return done({
        data: {
          order_data: { fav_user_total: { ytd: shop ? followersOf(shop) : 0 } },
          top_data: { fav_count: shop ? shop.before.collectors + favourites.collectionsOf(shop).length : 0 },
          wait_data: {
            order: {
              delivery: inTab(book.soldBy(me), 'delivery').length,
              refund: claims.soldBy(me).filter(claim => !isOver(claim)).length,
            },
          },
        },
      })
    },
    'GET statistics.sales/earningsDay': ({ me }) => {
      // The empty default is for someone without a shop, whose visits are undefined.
      const today = <T extends { at: number }>(all: T[] = []) => all.filter(({ at }) => isToday(at))
      // Only sales count, so a withdrawal made today doesn't lower the day's earnings.
      const income = today(entriesOf(me, 'income')).filter(({ kind }) => kind === 'sale')
      return done([{ total_money: yuan(sumOf(income)), total_num: today(shops.of(me)?.visits).length }])
    },
  })

  // Kept in memory by person, for as long as these routes live.
  const cards = new Map<Person, Record<string, string>[]>()
  answer('/api', {
    'POST merchant.bank/listBank': ({ me }) => done(cards.get(me) ?? []),
    'POST merchant.bank/addBank': ({ me, data: { user_name = '', bank_number = '', bank_name = '', bank_address = '' } }) => {
      if (!/^\d{12,19}$/.test(bank_number)) return refused('请输入正确的银行卡号')
      // The list never holds more than this one card, which is why it is marked as the default.
      cards.set(me, [{ user_name, bank_number, bank_name, bank_address, default: '1' }])
      return done(null, '绑定成功')
    },
  })
}
