/*
 * Names a member, passing over empty names down to userID.
 */
import type { Member } from '../../shell/messaging/records'

export const memberName = ({ nameCard, nick, userID }: Member) => nameCard || nick || userID
