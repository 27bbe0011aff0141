import type { Outcome } from './outcome'

/**
 * Takes sums off a balance, none of them twice: what was sent may have been taken although its answer was lost. Then just
 * this sum is gone from the balance, which `readBalance` gives unless it can't be read.
 */
export function withdrawalsFrom(readBalance: () => Promise<number | undefined>) {
  /** The last try that nobody has confirmed or refused. */
  let tried: { sum: number; before: number } | undefined
  const isGone = (balance?: number) =>
    !!tried?.sum && balance !== undefined && (tried.before - balance).toFixed(2) === tried.sum.toFixed(2)

  /** Gives what came of it; true where a try without an answer turns out to be done. */
  return async function withdraw<Answer>(sum: number, send: () => Promise<Outcome<Answer>>): Promise<Outcome<Answer | true>> {
    const before = await readBalance()
    if (before === undefined) return
    // Who asks for another sum now wants that too.
    let outcome: Outcome<Answer | true> = (tried?.sum === sum && isGone(before)) || undefined
    if (!outcome) {
      tried = { sum, before }
      outcome = (await send()) ?? (isGone(await readBalance()) || undefined)
    }
    if (outcome !== undefined) tried = undefined
    return outcome
  }
}
