import { createEventHook } from '@vueuse/core'
import { hasInjectionContext, inject } from 'vue'
import { pageKey } from '../host/page'
import { currentPage } from '../host/stack'

/**
 * How a change ended: what it gave once it was done, false when it was refused, and nothing when no answer came. It may
 * be done all the same then.
 */
export type Outcome<T = true> = T | false | undefined

/** What a back end refused, in its words. */
export class Refusal extends Error {
  constructor(
    message: string,
    /** What it calls the reason. */
    readonly code: number,
  ) {
    super(message)
  }
}

const unconfirmed = createEventHook()
const retry = createEventHook()

/** The open page no longer knows how things stand, and reads them again. */
export const readAgain = () => void unconfirmed.trigger()

/** Gives the outcome on, after which the page reads again unless the change is done. */
export function settled<T>(outcome: Outcome<T>) {
  if (!outcome) readAgain()
  return outcome
}

/** Who tries again to load something wants whatever else is missing on the open page, too. */
export const loadMissing = () => void retry.trigger()

/** Runs only while the page that it is called in is open. */
function whileOpen({ on }: typeof retry, run: () => unknown) {
  const page = hasInjectionContext() && inject(pageKey, undefined)
  if (page) on(() => void (currentPage.value === page && run()))
}
/** Runs after changes that nobody confirmed. */
export const onUnconfirmed = (run: () => unknown) => whileOpen(unconfirmed, run)
/** Runs after a tap on 点击重试. Records and lists that have failed come by themselves then. */
export const onRetry = (run: () => unknown) => whileOpen(retry, run)
