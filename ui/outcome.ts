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

/** The open page no longer knows how things stand, and reads them again. */
export const readAgain = () => void unconfirmed.trigger()

/** Gives the outcome on, after which the page reads again unless the change is done. */
export function settled<T>(outcome: Outcome<T>) {
  if (!outcome) readAgain()
  return outcome
}

/** Runs after changes that nobody confirmed, while the page that it is called in is open. */
export function onUnconfirmed(run: () => unknown) {
  const page = hasInjectionContext() && inject(pageKey, undefined)
  if (page) unconfirmed.on(() => void (currentPage.value === page && run()))
}
