import { openOutside } from '../host/outside'
import { confirm } from '../host/say'
import { markOf, unanswered } from './changes'
import type { Outcome } from './outcome'

const forget = (marks: string[]) => void Promise.all(marks.map(unanswered.delete))

/** Asks who may have paid. Who says that they haven't isn't asked again; who goes back from the question pays nothing. */
async function hasPaid(marks: string[]) {
  const known = await Promise.all(marks.map(unanswered.has))
  if (!known.includes(true)) return false
  const pays = await confirm({ text: '刚才的付款完成了吗？', confirm: '还没有，去付款', cancel: '已完成付款' })
  if (pays) forget(marks)
  return !pays
}

/**
 * For what a page outside takes the money for, which `openPage` leads to. Nobody tells what came of it there, so who pays
 * again is asked, also at a cashier that knows it by another of its names.
 */
export function paidOutside(names: string[], openPage = openOutside) {
  const marks = names.map(name => markOf(['paid outside', name]))
  return {
    /** Remembers it from before its payment page opens, which some browsers show in place of the app. */
    async payAt(address: string, tell?: (fault: string) => unknown) {
      await Promise.all(marks.map(unanswered.add))
      const opened = await openPage(address, { named: '前往付款页面', tell, takesPlace: true })
      if (opened === false) forget(marks)
      return opened
    },
    hasPaid: () => hasPaid(marks),
  }
}

/** The same for a payment from the balance that got no answer, of which the pages outside and later orders know nothing. */
export function paidFromBalance(name: string) {
  const mark = markOf(['paid from the balance', name])
  return {
    pay: <T>(send: () => Promise<Outcome<T>>) => unanswered.during(mark, send),
    hasPaid: () => hasPaid([mark]),
  }
}
