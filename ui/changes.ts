import { onDisk } from '../host/onDisk'
import { confirm, hideLoading, takeBack, toast } from '../host/say'
import type { Outcome } from './outcome'

/*
 * A change that gets no answer may be done all the same, so who sends it again is asked first. The phone remembers it from
 * before it is sent, as the app may end while it waits, until it turns out to be done, or is refused at the first try.
 * Orders and sums taken off a balance are looked for before anybody is asked.
 */

/** So long the phone remembers them. */
const LASTING = 3_600_000

/** When each was sent, by a mark that doesn't tell what it was. */
const inStore = onDisk('changes', 'unanswered')
/** Where the phone has no room for them, they live as long as the document. */
const spare = new Map<string, number>()

/** Tells one change from another. Who corrects a password means the same change. */
export function markOf(sent: unknown[]) {
  const text = JSON.stringify(sent, (name, value: unknown) => (/password/i.test(name) ? undefined : value))
  let mark = 0
  for (const character of text) mark = (Math.imul(mark, 31) + character.codePointAt(0)!) | 0
  return String(mark)
}

export const unanswered = {
  async has(mark: string) {
    const sent =
      spare.get(mark) ?? (await inStore<number | undefined>('readonly', marks => marks.get(mark)).catch(() => undefined))
    return Date.now() - (sent ?? 0) < LASTING
  },
  add: (mark: string) => inStore('readwrite', marks => marks.put(Date.now(), mark)).catch(() => void spare.set(mark, Date.now())),
  delete(mark: string) {
    spare.delete(mark)
    return inStore('readwrite', marks => marks.delete(mark)).catch(() => {})
  },
  /** Sends a change, and remembers it for as long as nobody knows what came of it. */
  async during<T>(mark: string, send: () => Promise<Outcome<T>>) {
    const isAgain = await this.has(mark)
    // Without a network nothing goes.
    if (navigator.onLine) await this.add(mark)
    const outcome = await send()
    // The refusal of a second try says nothing of the first.
    if (outcome || (outcome === false && !isAgain)) void this.delete(mark)
    return outcome
  },
}

/** What a change does with money, as its user calls it. */
export type MoneyAct = '付款' | '提现'

/** So begin the words that refuse a change which is sent again: what stands in its way may be the first try. */
const PERHAPS_DONE = '刚才可能已经成功：'

/** The change that has just ended without an answer. */
let last = ''

/** Sends a change, which is known again by what was `sent` for whom. `send` gets what a refusal begins with. */
export async function sendOnce<T>(
  sent: unknown[],
  send: (refusal: string) => Promise<Outcome<T>>,
  act: MoneyAct | '提交' = '提交',
): Promise<Outcome<T>> {
  const mark = markOf(sent)
  const isAgain = await unanswered.has(mark)
  if (isAgain) {
    hideLoading()
    const question = { text: `刚才没有收到答复，可能已经${act}。要再${act}一次吗？`, confirm: `再次${act}` }
    if (!(await confirm(question))) return false
  }
  const outcome = await unanswered.during(mark, () => send(isAgain ? PERHAPS_DONE : ''))
  if (outcome === undefined) last = mark
  return outcome
}

/**
 * Sends a change and, only where no answer comes, looks for what came of it. `look` gives something once it has seen that the
 * change is done: that it was refused a look, or sees nothing, proves nothing.
 */
export async function sendAndLook<T, Found>(
  send: () => Promise<Outcome<T>>,
  look: () => Promise<Found | undefined>,
): Promise<Outcome<T | Found>> {
  last = ''
  const outcome = await send()
  const mark = last
  if (outcome !== undefined) return outcome
  const found = await look()
  if (found !== undefined) void unanswered.delete(mark)
  return found
}

/** The same for what is seen by comparing: `read` reads it silently beside the change, and once more. */
export function sendAndCompare<Seen, T, Found>(
  read: () => Promise<Seen | undefined>,
  send: () => Promise<Outcome<T>>,
  found: (before: Seen, now: Seen) => Found | undefined,
) {
  const first = read()
  return sendAndLook(send, async () => {
    const [before, now] = [await first, await read()]
    return before === undefined || now === undefined ? undefined : found(before, now)
  })
}

/** Places orders. `newest` silently reads the numbers of the buyer's latest orders, the newest first. */
export const placingFrom =
  <Number extends string | number>(newest: () => Promise<Number[] | undefined>) =>
  /** `send` places the order and leads on to it; `leadOn` leads on to one that turned out to be placed. */
  (send: () => Promise<Outcome<unknown>>, leadOn: (number: Number) => void) =>
    sendAndCompare(newest, send, (before, [number]) => {
      // One that was the newest but one is so again once the newest has gone.
      if (number === undefined || before.includes(number)) return
      takeBack()
      toast('订单已提交')
      leadOn(number)
      return true
    })

/** Takes sums off a balance, which `readBalance` reads silently. Gives true where one without an answer turns out to be gone. */
export const withdrawalsFrom =
  (readBalance: () => Promise<number | undefined>) =>
  <Answer>(sum: number, send: () => Promise<Outcome<Answer>>) =>
    sendAndCompare(readBalance, send, (before, now) => {
      // What costs nothing leaves no trace.
      if (!(sum > 0) || (before - now).toFixed(2) !== sum.toFixed(2)) return
      takeBack()
      return true
    })
