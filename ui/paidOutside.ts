import { confirm } from '../host/say'
import { markOf, unanswered } from './changes'

/** For an order that a page outside takes the money for. Nobody tells what came of it there, so who pays again is asked. */
export function paidOutside(order: string) {
  const mark = markOf(['paid outside', order])
  return {
    /** Remembers whether the page has opened. */
    opens: (opened: boolean) => void (opened && unanswered.add(mark)),
    /** Who goes back from the question pays nothing. */
    hasPaid: async () =>
      unanswered.has(mark) && !(await confirm({ text: '刚才的付款完成了吗？', confirm: '还没有，去付款', cancel: '已完成付款' })),
  }
}
