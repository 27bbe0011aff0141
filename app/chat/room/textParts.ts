/*
 * Cuts a message into letters, links that webAddress accepts and emoji that the table knows, in
 * their order.
 */
import { emoji } from '../../../ui/emoji'
import { webAddress } from '../../../ui/webAddress'
import { anchor } from '../texts'

type TextPart = { text: string } | { link: string } | { name: string; picture: string }

/** What a text shows: letters, links and emoji. */
export function partsOf(text: string): TextPart[] {
  const parts: TextPart[] = []
  let end = 0
  const addText = (upTo: number) => {
    if (upTo > end) parts.push({ text: text.slice(end, upTo) })
  }
  for (const { 0: found, 1: link, index } of text.matchAll(new RegExp(`${anchor.source}|\\[[^[\\]]+\\]`, 'gu'))) {
    const picture = emoji.get(found)
    // What is skipped isn't lost: end stays put, so the next addText takes it along, as with [这个].
    if (!picture && !webAddress(link ?? '')) continue
    addText(index)
    parts.push(picture ? { name: found, picture } : { link: link! })
    end = index + found.length
  }
  addText(text.length)
  return parts
}
