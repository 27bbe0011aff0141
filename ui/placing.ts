import { confirm, toast } from '../host/say'
import type { Outcome } from './outcome'

/**
 * Places orders, none of them twice: one whose answer was lost may have been placed all the same. Then another number comes
 * as the buyer's `newest`, which is empty while they have ordered nothing, and nothing when it can't be read.
 */
export function placingFrom<Number extends string | number>(newest: () => Promise<Number | undefined>) {
  /** The newest order before the last try that nobody has confirmed. */
  let before: Number | undefined

  /** `send` places the order and leads on to it; `found` leads on to one that turned out to be placed. */
  return async function place(send: () => Promise<Outcome<unknown>>, found: (number: Number) => void) {
    const now = await newest()
    if (now === undefined) return
    if (before !== undefined && before !== now) {
      before = undefined
      // What is ordered may have changed since.
      const question = { text: '刚才的订单已经提交，要再下一单吗？', confirm: '再下一单', cancel: '查看订单' }
      if (!(await confirm(question))) return found(now)
    }
    before = now
    if ((await send()) !== undefined) return void (before = undefined)
    const then = await newest()
    if (then === undefined || then === now) return
    before = undefined
    toast('订单已提交')
    found(then)
  }
}
