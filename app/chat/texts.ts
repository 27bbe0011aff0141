/** How a link travels in a text. Nothing else in a text from outside is more than its letters. */
export const anchor = /<a href=(https?:\/\/\S+?)>\1<\/a>/g

/** A text as it is sent: with its links as anchors. Those that are anchors already stay as they are. */
export const withAnchors = (text: string) =>
  text.replace(/<a\s[^>]*>.*?<\/a>|https?:\/\/\S+/gs, found =>
    found.startsWith('<') ? found : `<a href=${found}>${found}</a>`,
  )

/** A text as it was written. */
export const withoutAnchors = (text: string) => text.replace(anchor, '$1')

const fileKinds = ['zip', 'docx', 'doc', 'xlsx', 'xls', 'ppt', 'pdf']

/** The kind of file that a text shares: it is the file's address then and nothing else. */
export function sharedFile(text: string) {
  const kind = /^https?:\/\/\S+\.(\w+)$/i.exec(text)?.[1]?.toLowerCase()
  return kind && fileKinds.includes(kind) ? kind : undefined
}
