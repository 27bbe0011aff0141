import { emoji } from '../../ui/emoji'

/** How a link travels in a text. Nothing else in a text from outside is more than its letters. */
const anchor = /<a href=(https?:\/\/\S+?)>\1<\/a>/g

/** A text as it is sent: with its links as anchors. Those that are anchors already stay as they are. */
export const withAnchors = (text: string) =>
  text.replace(/<a\s[^>]*>.*?<\/a>|https?:\/\/\S+/gs, found =>
    found.startsWith('<') ? found : `<a href=${found}>${found}</a>`,
  )

/** A text as it was written. */
export const withoutAnchors = (text: string) => text.replace(anchor, '$1')

export type TextPart = { text: string } | { link: string } | { name: string; picture: string }

/** What a text shows: letters, links and emoji. */
export function partsOf(text: string): TextPart[] {
  const parts: TextPart[] = []
  let end = 0
  const addText = (upTo: number) => {
    if (upTo > end) parts.push({ text: text.slice(end, upTo) })
  }
  for (const { 0: found, 1: link, index } of text.matchAll(new RegExp(`${anchor.source}|\\[[^[\\]]+\\]`, 'g'))) {
    const picture = emoji.get(found)
    if (!picture && !(link && URL.canParse(link))) continue
    addText(index)
    parts.push(picture ? { name: found, picture } : { link: link! })
    end = index + found.length
  }
  addText(text.length)
  return parts
}

const fileKinds = ['zip', 'docx', 'doc', 'xlsx', 'xls', 'ppt', 'pdf']

/** The kind of file that a text shares: it is the file's address then and nothing else. */
export function sharedFile(text: string) {
  const kind = /^https?:\/\/\S+\.(\w+)$/i.exec(text)?.[1]?.toLowerCase()
  return kind && fileKinds.includes(kind) ? kind : undefined
}
