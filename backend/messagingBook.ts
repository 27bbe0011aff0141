/*
 * Holds the chats in memory: one list of messages for everybody, the groups, and a mark for each
 * person and conversation. No conversation is stored as such; conversationOf derives from a
 * message where it belongs for a given person, and the other views build on that. Marks are
 * positions in the common list, so reading or deleting moves a number and touches no message.
 * conversationsOf walks the list from its end, which puts the conversation with the latest message
 * first, and leaves out those with nothing to show.
 */
import {
  contacts,
  seededGroups,
  seededMessages,
  seededUnread,
  type Group,
  type Said,
} from './messagingSeeds.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'

interface Peer {
  mobile: string
  nickName: string
  avatarUrl: string
}

export interface Message extends Said {
  ID: string
  /** Nobody for what the service says itself. */
  from?: Peer
  /** A mobile number or a group's id. */
  to: string
  /** In seconds. */
  time: number
  isRevoked?: boolean
  /** Nobody sees it any more. */
  isGone?: boolean
}

/** What somebody has done with a conversation. Positions count all messages there ever were. */
interface Mark {
  /**
   * The first position not yet read: 7 means that 0 to 6 are read. deletedUpTo works the same way
   * for what is hidden.
   */
  readUpTo: number
  deletedUpTo: number
  isPinned: boolean
  messageRemindType: string
}

/**
 * Serves as both the id and the type of the conversation that gathers notices.
 */
const NOTICES = 'SYSTEM'

/**
 * A type that is missing here is previewed by the text of its payload.
 */
const previews: Partial<Record<Said['type'], string>> = {
  picture: '[图片]',
  file: '[文件]',
  sound: '[语音]',
  face: '[表情]',
  video: '[视频]',
  custom: '[自定义消息]',
}

/** All chats: who wrote what, who is in which group, and what everybody has read. */
export function createMessageBook(people: People) {
  // A copy, so that changes to this book's groups leave the seeds as they were.
  const groups = structuredClone(seededGroups)
  // Has to grow at its end only: marks hold positions in it, so removing or reordering messages
  // would change what counts as read or deleted.
  const messages: Message[] = []
  const marks = new Map<string, Mark>()
  const profiles = new Map<string, { nick: string; avatar: string }>()
  const others: Peer[] = contacts.map(([mobile, nickName]) => ({
    mobile,
    nickName,
    avatarUrl: picture(nickName.slice(-1), 'face'),
  }))

  // Looks among the people first and then among the contacts; undefined when neither knows the
  // number.
  const peerOf = (userID = ''): Peer | undefined =>
    people.withMobile(userID) ?? others.find(({ mobile }) => mobile === userID)
  const profileOf = ({ mobile, nickName, avatarUrl }: Peer) => ({
    userID: mobile,
    nick: nickName,
    avatar: avatarUrl,
    ...profiles.get(mobile),
  })

  const memberOf = (group: Group | undefined, userID: string) => group?.members.find(member => member.userID === userID)
  const groupWith = (groupID = '') => groups.find(group => group.groupID === groupID)
  /** The group, when the user is one of its members. */
  const ownGroup = (groupID: string | undefined, userID: string) => {
    const group = groupWith(groupID)
    return memberOf(group, userID) && group
  }

  // Makes the mark when it is first asked for, so looking at a conversation stores one too. It
  // starts with the last seededUnread seeds unread: with 20 seeds and 3 unread it would stand at
  // 17.
  function markOf(userID: string, conversationID: string) {
    const key = `${userID} ${conversationID}`
    const mark = marks.get(key) ?? {
      readUpTo: seededMessages.length - seededUnread,
      deletedUpTo: 0,
      isPinned: false,
      messageRemindType: 'AcceptAndNotify',
    }
    marks.set(key, mark)
    return mark
  }

  // The members themselves are held back; their number and the user's own role go out instead.
  const profileOfGroup = ({ members, ...group }: Group, userID: string) => ({
    ...group,
    memberCount: members.length,
    selfInfo: {
      role: members.find(member => member.userID === userID)?.role,
      messageRemindType: markOf(userID, `GROUP${group.groupID}`).messageRemindType,
    },
  })

  /** The conversation that a message belongs to for somebody; none when it isn't theirs to see. */
  function conversationOf({ from, to, type, isGone }: Message, userID: string) {
    // The order matters: notices are settled before the last line, which needs a writer. When A
    // writes to B, A finds the message under C2C and B's number, B under C2C and A's number, and
    // anybody else gets undefined.
    if (isGone) return
    if (type === 'notice') return to === userID ? NOTICES : undefined
    if (ownGroup(to, userID)) return `GROUP${to}`
    if (from?.mobile === userID && peerOf(to)) return `C2C${to}`
    if (to === userID) return `C2C${from!.mobile}`
  }
  // Cut before it is filtered, because deletedUpTo counts the messages of all conversations, not
  // just of this one.
  const messagesIn = (id: string, userID: string) =>
    messages.slice(markOf(userID, id).deletedUpTo).filter(message => conversationOf(message, userID) === id)

  // An ID that comes with the message wins over the counted one, which lets send recognise a
  // repeat. The time is given in milliseconds and kept in whole seconds.
  function add(said: Said & { ID?: string; from?: Peer; to: string }, time = Date.now()) {
    const message: Message = { ID: `m${messages.length + 1}`, ...said, time: Math.floor(time / 1000) }
    messages.push(message)
    return message
  }
  for (const [from, to, minutes, said] of seededMessages) {
    // A seed that is a bare string is short for a text message. Positions follow the order of the
    // seeds, not their minutes.
    const whole: Said = typeof said === 'string' ? { type: 'text', payload: { text: said } } : said
    add({ ...whole, from: peerOf(from), to }, Date.now() - minutes * 60_000)
  }

  function seenBy(userID: string, message: Message) {
    const { ID, type, payload, cloudCustomData, from, to, time } = message
    // Decides the direction, and whether isPeerRead can be true at all: a message of one's own at
    // position 5 is read once the recipient's mark for the chat with the writer is 6 or more.
    const isOwn = from?.mobile === userID
    const sender = from && profileOf(from)
    return {
      ID,
      type,
      payload,
      cloudCustomData,
      time,
      conversationID: conversationOf(message, userID),
      flow: isOwn ? 'out' : 'in',
      from: sender?.userID ?? '',
      nick: sender?.nick ?? '',
      avatar: sender?.avatar ?? '',
      nameCard: memberOf(groupWith(to), sender?.userID ?? '')?.nameCard ?? '',
      to,
      status: 'success',
      isRevoked: !!message.isRevoked,
      isPeerRead: isOwn && messages.indexOf(message) < markOf(to, `C2C${userID}`).readUpTo,
    }
  }

  function conversation(id: string, userID: string) {
    const isNotices = id === NOTICES
    // The slices cut off the prefixes GROUP and C2C. A group that the user isn't in or a number
    // that nobody has leads to undefined, which callers take as no such conversation.
    const group = id.startsWith('GROUP') ? ownGroup(id.slice(5), userID) : undefined
    const peer = id.startsWith('C2C') ? peerOf(id.slice(3)) : undefined
    if (!group && !peer && !isNotices) return
    const mark = markOf(userID, id)
    const all = messagesIn(id, userID)
    const last = all.at(-1)
    // Tips and one's own messages never count as unread, while notices do.
    const isUnread = (message: Message) =>
      messages.indexOf(message) >= mark.readUpTo && message.type !== 'tip' && message.from?.mobile !== userID
    return {
      conversationID: id,
      type: isNotices ? NOTICES : group ? 'GROUP' : 'C2C',
      unreadCount: all.filter(isUnread).length,
      isPinned: mark.isPinned,
      userProfile: peer && profileOf(peer),
      groupProfile: group && profileOfGroup(group, userID),
      lastMessage: last && {
        messageForShow: previews[last.type] ?? last.payload.text,
        isRevoked: !!last.isRevoked,
        fromAccount: last.from?.mobile ?? '',
        fromName: last.from ? memberOf(group, last.from.mobile)?.nameCard || profileOf(last.from).nick : '',
        lastTime: last.time,
      },
    }
  }

  /** The latest first. */
  const conversationsOf = (userID: string) =>
    [...new Set(messages.map(message => conversationOf(message, userID)).reverse())]
      .filter(id => id !== undefined)
      .filter(id => messagesIn(id, userID).length)
      .map(id => conversation(id, userID))

  return {
    groups,
    messages,
    peerOf,
    profileOf,
    // Replaces an earlier profile as a whole; profileOf lays it over the peer's own name and
    // picture.
    setProfile: (userID: string, profile: { nick: string; avatar: string }) => profiles.set(userID, profile),
    // Can use seededPeople although it is declared further down, since it runs only after the
    // module has loaded. Each number has to be known to peerOf, because the result is taken as
    // present.
    friendsOf: (userID: string) =>
      [...seededPeople, ...contacts.map(([mobile]) => mobile)].filter(id => id !== userID).map(id => peerOf(id)!),
    memberOf,
    groupWith,
    ownGroup,
    groupsOf: (userID: string) =>
      groups.filter(group => memberOf(group, userID)).map(group => profileOfGroup(group, userID)),
    profileOfGroup,
    markOf,
    conversationOf,
    messagesIn,
    add,
    seenBy,
    conversation,
    conversationsOf,
  }
}

const seededPeople = ['13800000001', '13800000002', '13800000003']

export type MessageBook = ReturnType<typeof createMessageBook>
