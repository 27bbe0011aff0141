import { defineStore } from 'pinia'
import { confirm, hideLoading, toast } from '../host/say'
import type { Outcome } from './outcome'

/*
 * Changes whose answer gets lost may be done all the same. Who sends one again is asked first; orders and sums taken off a
 * balance are looked for before that.
 */

/** Those to which no answer came since the app started, by what was sent for whom. */
const useUnanswered = defineStore('unanswered', () => ({ changes: new Set<string>() }))

/** So begin the words that refuse a change which is sent again: what stands in its way may be the first try. */
const PERHAPS_DONE = '刚才可能已经成功：'

/** Sends a change, which is known again by what was `sent` for whom. `send` gets what a refusal begins with. */
export async function sendOnce<T>(sent: unknown[], send: (refusal: string) => Promise<Outcome<T>>): Promise<Outcome<T>> {
  const unanswered = useUnanswered().changes
  const change = JSON.stringify(sent)
  const isAgain = unanswered.has(change)
  if (isAgain) {
    hideLoading()
    const question = { text: '刚才没有收到答复，内容可能已经提交。要再提交一次吗？', confirm: '再次提交' }
    if (!(await confirm(question))) return false
  }
  const outcome = await send(isAgain ? PERHAPS_DONE : '')
  unanswered.delete(change)
  if (outcome === undefined) unanswered.add(change)
  return outcome
}

/**
 * Sends a change that shows in something else, which is read beside it and, where no answer comes, once more. `found` tells
 * what came of it by both; where nothing differs, the first may have been read too late to prove anything.
 */
async function sendAndLook<Seen, T>(
  read: () => Promise<Seen | undefined>,
  send: () => Promise<Outcome<T>>,
  found: (before: Seen, now: Seen) => T | undefined,
): Promise<Outcome<T>> {
  const first = read()
  const outcome = await send()
  if (outcome !== undefined) return outcome
  const [before, now] = [await first, await read()]
  const done = before === undefined || now === undefined || before === now ? undefined : found(before, now)
  const { changes } = useUnanswered()
  // It was the last to be sent.
  if (done !== undefined) changes.delete([...changes].at(-1)!)
  return done
}

/** Places orders. `newest` silently reads the buyer's newest number, which is empty while they have ordered nothing. */
export const placingFrom =
  <Number extends string | number>(newest: () => Promise<Number | undefined>) =>
  /** `send` places the order and leads on to it; `leadOn` leads on to one that turned out to be placed. */
  (send: () => Promise<Outcome<unknown>>, leadOn: (number: Number) => void) =>
    sendAndLook(newest, send, (_, now) => {
      toast('订单已提交')
      leadOn(now)
      return true
    })

/** Takes sums off a balance, which `readBalance` reads silently. Gives true where one without an answer turns out to be gone. */
export const withdrawalsFrom =
  (readBalance: () => Promise<number | undefined>) =>
  <Answer>(sum: number, send: () => Promise<Outcome<Answer>>) =>
    sendAndLook<number, Answer | true>(
      readBalance,
      send,
      (before, now) => (before - now).toFixed(2) === sum.toFixed(2) || undefined,
    )
