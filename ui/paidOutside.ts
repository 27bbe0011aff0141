import { confirm } from '../host/say'
import { markOf, unanswered } from './changes'
import type { Outcome } from './outcome'

/** What the user is asked before such a page opens, in place of its long address. */
export const paymentPage = { named: '前往付款页面' }

/** For what a page outside takes the money for. Nobody tells what came of it there, so who pays again is asked. */
export function paidOutside(thing: string) {
  const mark = markOf(['paid outside', thing])
  return {
    /** Remembers it where it may be paid from now on, as the page has opened. */
    mayBePaid: (may: boolean) => may && unanswered.add(mark),
    /** Pays it in a way that tells what came of it, unless the answer gets lost. */
    pay: <T>(send: () => Promise<Outcome<T>>) => unanswered.during(mark, send),
    /** Who goes back from the question pays nothing. */
    async hasPaid() {
      if (!(await unanswered.has(mark))) return false
      const hasNot = await confirm({ text: '刚才的付款完成了吗？', confirm: '还没有，去付款', cancel: '已完成付款' })
      if (hasNot) void unanswered.delete(mark)
      return !hasNot
    },
  }
}

/** The same for a payment from the balance that got no answer, of which the pages outside and later orders know nothing. */
export const paidFromBalance = (thing: string) => paidOutside(`balance ${thing}`)
