import { emoji } from '../../../ui/emoji'

/** What somebody typed, as HTML that shows it to the letter. */
export const typed = (text: string) => text.replace(/[<&]/g, sign => `&#${sign.charCodeAt(0)};`)

/** HTML with the pictures in place of their names. */
export const withEmoji = (html: string) =>
  html.replace(/\[[^[\]]+\]/g, name => {
    const picture = emoji.get(name)
    return picture ? `<img src="${picture}" alt="${name}" style="display: inline; width: 25px; margin: 0 3px">` : name
  })
