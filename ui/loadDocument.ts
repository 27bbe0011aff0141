import { requestElsewhere } from '../host/http'
import { webAddress } from './webAddress'

/** The HTML text at an http(s) address, or nothing when none can be had. Only RichText may show it. */
export async function loadDocument(address: string) {
  const url = webAddress(address)
  if (!url) return
  url.searchParams.set('accept', 'text/html, text/plain')
  const answer = await requestElsewhere(url.href).catch(() => undefined)
  // Of what users upload to the app's own server, nothing comes as one of these.
  const isDocument = /^text\/(html|plain)\b/i.test(answer?.headers.get('content-type') ?? '')
  if (answer?.status === 200 && isDocument && typeof answer.body === 'string') return answer.body
}
