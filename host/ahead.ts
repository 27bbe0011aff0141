import { NoAnswer, type HttpAnswer } from './http'

/*
 * What a page opens on is asked for while the rest of its code is still on its way, by a small script with a copy of this
 * code. The page then gets that answer.
 */

declare global {
  interface Window {
    askedAhead?: Map<string, Promise<HttpAnswer>>
  }
}

export function keepAhead(question: string, answer: Promise<HttpAnswer>) {
  window.askedAhead = (window.askedAhead ?? new Map<string, Promise<HttpAnswer>>()).set(question, answer)
  // The page hears of it.
  answer.catch(() => {})
}

/** The answer to a question that was asked ahead. It is given once. */
export function answeredAhead(question: string): Promise<HttpAnswer> | undefined {
  const answer = window.askedAhead?.get(question)
  window.askedAhead?.delete(question)
  return answer?.catch(({ message }: Error) => {
    throw new NoAnswer(message)
  })
}
