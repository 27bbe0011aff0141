import { openOutside } from '../host/outside'
import { confirm } from '../host/say'
import { markOf, unanswered } from './changes'
import type { Outcome } from './outcome'

/** What the user is asked before such a page opens, in place of its long address. */
export const paymentPage = { named: '前往付款页面' }

/** Who goes back from the question pays nothing. */
export const saysPaid = async () =>
  !(await confirm({ text: '刚才的付款完成了吗？', confirm: '还没有，去付款', cancel: '已完成付款' }))

/**
 * For what a page outside takes the money for, which `openPage` leads to. Nobody tells what came of it there, so who pays
 * again is asked.
 */
export function paidOutside(thing: string, openPage = openOutside) {
  const mark = markOf(['paid outside', thing])
  return {
    /** Remembers it from before its payment page opens, as some browsers show that in place of the app. */
    async payAt(address: string, tell?: (fault: string) => unknown) {
      await unanswered.add(mark)
      const opened = await openPage(address, { ...paymentPage, tell })
      if (!opened) void unanswered.delete(mark)
      return opened
    },
    /** Pays it in a way that tells what came of it, unless the answer gets lost. */
    pay: <T>(send: () => Promise<Outcome<T>>) => unanswered.during(mark, send),
    async hasPaid() {
      if (!(await unanswered.has(mark))) return false
      const hasPaid = await saysPaid()
      if (!hasPaid) void unanswered.delete(mark)
      return hasPaid
    },
  }
}

/** The same for a payment from the balance that got no answer, of which the pages outside and later orders know nothing. */
export const paidFromBalance = (thing: string) => paidOutside(`balance ${thing}`)
