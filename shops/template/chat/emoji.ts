import { emoji } from '../../../ui/emoji'

/** HTML with the pictures in place of their names. */
export const withEmoji = (html: string) =>
  html.replace(/\[[^[\]]+\]/g, name => {
    const picture = emoji.get(name)
    return picture ? `<img src="${picture}" alt="${name}" style="display: inline; width: 25px; margin: 0 3px">` : name
  })
