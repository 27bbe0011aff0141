import { confirm, toast } from '../../../host/say'
import { Refusal } from '../../../ui/outcome'
import { im } from './im'
import { openGroupChat } from './openChat'

/**
 * The group that a scanned text invites to. Ids that the service gave have a "$" there for their "#"; those of groups
 * that were made in the app are 16 letters and digits. Nothing for any other text.
 */
export function groupOf(text: string) {
  const [mark, id = ''] = text.split('$')
  if (mark === '@TGS') return `@TGS#${id}`
  return /^[A-Za-z\d]{16}$/.test(text) ? text : undefined
}

/** What the code of a group says. */
export function GroupQrText(groupID: string) {
  const [mark, id] = groupID.split('#')
  return id === undefined ? groupID : `${mark}$${id}`
}

/** Joins a group. Says so where its owner must agree first; nothing else happens then. */
export async function join(groupID: string) {
  const isMember = await im.joinGroup(groupID)
  if (!isMember) toast('已申请加群，请等待群主同意')
  return isMember
}

export async function joinScannedGroup(groupID: string) {
  try {
    if (!(await join(groupID))) return
  } catch (reason) {
    // A refusal is the group's own matter.
    return reason instanceof Refusal ? undefined : toast((reason as Error).message)
  }
  const wanted = await confirm({ title: '提示', text: '加群成功，是否立即前往？', confirm: '立即前往' })
  if (wanted) openGroupChat(groupID)
}
