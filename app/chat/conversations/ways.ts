/*
 * Lists the ways to begin a conversation, each with the function that runs it.
 */
import { ScanLine, UserRoundPlus } from '@lucide/vue'
import { open } from '../../../host/navigate'
import { scan } from '../../../host/scan'
import { groupOf, joinScannedGroup } from '../../shell/messaging/joinScannedGroup'

export const findPerson = () => open('pages_im/index/search', { type: 'user' })

async function scanGroup() {
  // A scan without a result becomes empty text; no group is joined unless groupOf finds an ID.
  const groupID = groupOf((await scan()) ?? '')
  if (groupID) await joinScannedGroup(groupID)
}

/** How new conversations come about. */
export const ways = [
  { name: '扫一扫', icon: ScanLine, run: scanGroup },
  { name: '添加好友', icon: UserRoundPlus, run: findPerson },
]
