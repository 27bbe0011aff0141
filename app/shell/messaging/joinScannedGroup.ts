import { confirm } from '../../../host/say'
import { im } from './im'
import { openGroupChat } from './openChat'

/** The group that a scanned text invites to: "$" stands there for the "#" of its id. Nothing for any other text. */
export function groupOf(text: string) {
  const [mark, id = ''] = text.split('$')
  return mark === '@TGS' ? `@TGS#${id}` : undefined
}

/** What the code of a group says. */
export function GroupQrText(groupID: string) {
  const [mark, id] = groupID.split('#')
  return id === undefined ? groupID : `${mark}$${id}`
}

export async function joinScannedGroup(groupID: string) {
  try {
    await im.joinGroup(groupID)
  } catch {
    // A refusal is the group's own matter.
    return
  }
  const wanted = await confirm({ title: '提示', text: '加群成功，是否立即前往？', confirm: '立即前往' })
  if (wanted) await openGroupChat(groupID)
}
