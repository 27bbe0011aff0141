import { requestElsewhere } from '../host/http'
import { webAddress } from './webAddress'

/** The HTML text at an http(s) address, or nothing when none can be had. Only RichText may show it. */
export async function loadDocument(address: string) {
  const url = webAddress(address)
  if (!url) return
  url.searchParams.set('accept', 'text/html, text/plain')
  const answer = await requestElsewhere(url.href).catch(() => undefined)
  // What users upload to the app's own server comes as one of these.
  const isUpload = /^((image|video|audio)\/|application\/octet-stream\b)/i.test(answer?.headers.get('content-type') ?? '')
  if (answer?.status === 200 && !isUpload && typeof answer.body === 'string') return answer.body
}
