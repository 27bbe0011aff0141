import { webAddress } from '../../ui/webAddress'

/**
 * How a link travels in a text. Nothing else in a text from outside is more than its letters, nor is a link that turns the
 * direction of writing to look like another.
 */
export const anchor = /<a href=(https?:\/\/[^\s\p{Bidi_Control}]+?)>\1<\/a>/gu

/** What a sentence puts after a link, unless it closes what the link itself has opened. */
function withoutTail(link: string): string {
  const last = link.at(-1)!
  const ends = last === ')' ? link.split(')').length > link.split('(').length : /[.,;:!?'"[\]{}<>]/.test(last)
  return ends ? withoutTail(link.slice(0, -1)) : link
}

/** A text as it is sent: with its links as anchors. Those that are anchors already stay as they are. */
export const withAnchors = (text: string) =>
  // Chinese letters and signs end a link: there is no blank before them.
  text.replace(/<a\s[^>]*>.*?<\/a>|https?:\/\/[!-~]+/gs, found => {
    if (found.startsWith('<')) return found
    const link = withoutTail(found)
    return webAddress(link) ? `<a href=${link}>${link}</a>${found.slice(link.length)}` : found
  })

/** A text as it was written. */
export const withoutAnchors = (text: string) => text.replace(anchor, '$1')

/** The kinds of files that receivers can open. */
export const openable = ['zip', 'docx', 'doc', 'xlsx', 'ppt', 'pdf']

/** A file's kind by the ending of its name or address. */
export const kindOf = (name: string) => /\.(\w+)$/.exec(name)?.[1]?.toLowerCase() ?? ''

/** The kind of file that a text shares: it is the file's address then and nothing else. */
export function sharedFile(text: string) {
  const kind = /^https?:\/\/\S+$/i.test(text) && kindOf(text)
  return kind && [...openable, 'xls'].includes(kind) ? kind : undefined
}
