import { requestElsewhere } from '../host/http'
import { webAddress } from './webAddress'

/** The HTML text at an http(s) address, or nothing when none can be had. Only RichText may show it. */
export async function loadDocument(address: string) {
  const url = webAddress(address)
  if (!url) return
  url.searchParams.set('accept', 'text/html, text/plain')
  const answer = await requestElsewhere(url.href).catch(() => undefined)
  if (answer?.status === 200 && typeof answer.body === 'string') return answer.body
}
