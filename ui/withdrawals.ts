/**
 * Takes sums off a balance, none of them twice: what was sent may have been taken although its answer was lost. Then just
 * this sum is gone from the balance, which `readBalance` gives unless it can't be read.
 */
export function withdrawalsFrom(readBalance: () => Promise<number | undefined>) {
  /** The last try that nobody has confirmed. */
  let tried: { sum: number; before: number } | undefined
  const isGone = (balance?: number) =>
    !!tried?.sum && balance !== undefined && (tried.before - balance).toFixed(2) === tried.sum.toFixed(2)

  /** Gives the answer; true where an earlier try turns out to be done, and nothing sensible where none is. */
  return async function withdraw<Answer>(sum: number, send: () => Promise<Answer | undefined>) {
    const before = await readBalance()
    if (before === undefined) return false
    // Who asks for another sum now wants that too.
    let done: Answer | boolean = tried?.sum === sum && isGone(before)
    if (!done) {
      tried = { sum, before }
      done = (await send()) ?? isGone(await readBalance())
    }
    if (done) tried = undefined
    return done
  }
}
