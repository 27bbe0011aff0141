/*
 * Holds the whole state of the chat in memory and works out how it looks to one person. Messages
 * lie in a single list that only grows, and what belongs to whom isn't stored but decided by
 * `partnerIn` from the current members and groups. Marks of what was read or deleted are positions
 * in that list, so removing or reordering messages would shift them for everybody. People and
 * groups are compared as objects, which keeps chats together when a number changes. The seeds are
 * added while the book is created, after the people and groups that they name.
 */
import { contacts, seededGroups, seededMessages, seededUnread, type GroupSeed, type Role, type Said } from './messagingSeeds.ts'
import { perPerson, type People } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'

/** Somebody who chats. They stay who they are when their number changes, which is what the wire knows them by. */
export interface Peer {
  mobile: string
  nickName: string
  avatarUrl: string
}

export interface Group extends Omit<GroupSeed, 'members'> {
  members: { peer: Peer; role: Role }[]
}

export interface Message extends Said {
  ID: string
  /** Nobody for what the service says itself. */
  from?: Peer
  to: Peer | Group
  /** In seconds. */
  time: number
  isRevoked?: boolean
  /** Nobody sees it any more. */
  isGone?: boolean
}

const NOTICES = 'SYSTEM'
/** What a conversation is with. */
export type Partner = Peer | Group | typeof NOTICES

const isGroup = (partner: Partner): partner is Group => typeof partner === 'object' && 'groupID' in partner
const idOf = (partner: Partner) =>
  partner === NOTICES ? NOTICES : isGroup(partner) ? `GROUP${partner.groupID}` : `C2C${partner.mobile}`

/** What somebody has done with a conversation. Positions count all messages there ever were. */
interface Mark {
  /**
   * The position of the first message not yet read: with 48 here, messages 0 to 47 count as read.
   */
  readUpTo: number
  deletedUpTo: number
  isPinned: boolean
  messageRemindType: string
}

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
  const others = contacts.map((nickName, at): Peer => ({
    mobile: `138000000${11 + at}`,
    nickName,
    avatarUrl: picture(nickName.slice(-1), 'face'),
  }))
  const peerOf = (userID = ''): Peer | undefined => people.withMobile(userID) ?? others.find(({ mobile }) => mobile === userID)

  // Serves to find the people whom the seeds name, and isn't extended when somebody joins later.
  const everybody: Peer[] = [...people.all(), ...others]
  const peerNamed = (name: string) => everybody.find(({ nickName }) => nickName === name)!

  const groups = seededGroups.map((group): Group => ({
    ...group,
    members: group.members.map((name, at) => ({ peer: peerNamed(name), role: at ? 'member' : 'owner' })),
  }))
  const messages: Message[] = []
  const marksOf = perPerson<Peer, Map<Partner, Mark>>(() => new Map())
  const profiles = new Map<Peer, { nick: string; avatar: string }>()
  const friends = [...['林小满', '周野', '许知夏'].map(peerNamed), ...others]

  const profileOf = (peer: Peer) => ({
    userID: peer.mobile,
    nick: peer.nickName,
    avatar: peer.avatarUrl,
    ...profiles.get(peer),
  })

  const memberOf = (group: Group | undefined, peer?: Peer) => group?.members.find(member => member.peer === peer)
  const groupWith = (groupID = '') => groups.find(group => group.groupID === groupID)
  /** The group, when somebody is one of its members. */
  const ownGroup = (groupID: string | undefined, peer: Peer) => {
    const group = groupWith(groupID)
    return memberOf(group, peer) && group
  }

  /** Whom or what somebody means by the id of a conversation. */
  function partnerOf(id = '', me: Peer): Partner | undefined {
    if (id === NOTICES) return NOTICES
    // The reverse of `idOf`: 5 and 3 are the lengths of the prefixes "GROUP" and "C2C". A group is
    // found only for its members, so a guessed id leads nowhere.
    return id.startsWith('GROUP') ? ownGroup(id.slice(5), me) : id.startsWith('C2C') ? peerOf(id.slice(3)) : undefined
  }

  function markOf(me: Peer, partner: Partner) {
    const own = marksOf(me)
    // Starts with the last `seededUnread` seeded messages as unread, so that there is something
    // new to see.
    const mark = own.get(partner) ?? {
      readUpTo: seededMessages.length - seededUnread,
      deletedUpTo: 0,
      isPinned: false,
      messageRemindType: 'AcceptAndNotify',
    }
    // Stored even when it was only asked for, since callers change the mark they get back and
    // expect that to last.
    own.set(partner, mark)
    return mark
  }

  const profileOfGroup = ({ members, ...group }: Group, me: Peer) => ({
    ...group,
    memberCount: members.length,
    selfInfo: {
      role: members.find(({ peer }) => peer === me)?.role,
      messageRemindType: markOf(me, groupWith(group.groupID)!).messageRemindType,
    },
  })

  /** The conversation that a message belongs to for somebody; none when it isn't theirs to see. */
  function partnerIn({ from, to, type, isGone }: Message, me: Peer): Partner | undefined {
    if (isGone) return
    // Comes before the look at writer and receiver: a request to join carries its applicant as the
    // writer and would otherwise turn up in the chat between the two.
    if (type === 'notice') return to === me ? NOTICES : undefined
    // Messages of a dismissed group, or of one that somebody has left, vanish for them without
    // being touched.
    if (isGroup(to)) return groups.includes(to) && memberOf(to, me) ? to : undefined
    const other = from === me ? to : to === me ? from : undefined
    // Who has left for good has no number.
    return other?.mobile ? other : undefined
  }
  const messagesIn = (partner: Partner, me: Peer) =>
    messages.slice(markOf(me, partner).deletedUpTo).filter(message => partnerIn(message, me) === partner)

  function add(said: Said & Pick<Message, 'from' | 'to'> & { ID?: string }, time = Date.now()) {
    // An id that comes with the message replaces the numbered one. Time is taken in milliseconds
    // and kept in whole seconds.
    const message: Message = { ID: `m${messages.length + 1}`, ...said, time: Math.floor(time / 1000) }
    messages.push(message)
    return message
  }
  for (const [from, to, minutes, said] of seededMessages) {
    const whole: Said = typeof said === 'string' ? { type: 'text', payload: { text: said } } : said
    add({ ...whole, from: peerNamed(from), to: groupWith(to) ?? peerNamed(to) }, Date.now() - minutes * 60_000)
  }

  /** Whoever was here from the start knows the others; everybody else, whom they have written with. */
  function friendsOf(me: Peer) {
    if (friends.includes(me)) return friends.filter(friend => friend !== me)
    const partners = new Set(messages.map(message => partnerIn(message, me)))
    // Messages that aren't theirs, notices and groups are dropped, which leaves people, each once
    // thanks to the set.
    return [...partners].flatMap(partner => (!partner || partner === NOTICES || isGroup(partner) ? [] : partner))
  }

  function seenBy(me: Peer, message: Message) {
    // Needs a message that `me` can see, since the id of its conversation is derived from
    // `partnerIn`.
    const { ID, type, payload, cloudCustomData, from, to, time } = message
    const isOwn = from === me
    const sender = from && profileOf(from)
    return {
      ID,
      type,
      payload,
      cloudCustomData,
      time,
      conversationID: idOf(partnerIn(message, me)!),
      flow: isOwn ? 'out' : 'in',
      from: sender?.userID ?? '',
      nick: sender?.nick ?? '',
      avatar: sender?.avatar ?? '',
      to: isGroup(to) ? to.groupID : to.mobile,
      status: 'success',
      isRevoked: !!message.isRevoked,
      isPeerRead: isOwn && !isGroup(to) && messages.indexOf(message) < markOf(to, me).readUpTo,
    }
  }

  function conversation(partner: Partner, me: Peer) {
    const group = isGroup(partner) ? partner : undefined
    const mark = markOf(me, partner)
    const all = messagesIn(partner, me)
    const last = all.at(-1)
    const isUnread = (message: Message) =>
      messages.indexOf(message) >= mark.readUpTo && message.type !== 'tip' && message.from !== me
    return {
      conversationID: idOf(partner),
      type: partner === NOTICES ? NOTICES : group ? 'GROUP' : 'C2C',
      unreadCount: all.filter(isUnread).length,
      isPinned: mark.isPinned,
      userProfile: partner === NOTICES || isGroup(partner) ? undefined : profileOf(partner),
      groupProfile: group && profileOfGroup(group, me),
      lastMessage: last && {
        messageForShow: previews[last.type] ?? last.payload.text,
        isRevoked: !!last.isRevoked,
        fromAccount: last.from?.mobile ?? '',
        fromName: last.from ? profileOf(last.from).nick : '',
        lastTime: last.time,
      },
    }
  }

  /** Those that are pinned first, and the latest of each before the others. */
  const conversationsOf = (me: Peer) =>
    [...new Set(messages.map(message => partnerIn(message, me)).reverse())]
      .filter(partner => partner !== undefined)
      .filter(partner => messagesIn(partner, me).length)
      .map(partner => conversation(partner, me))
      .sort((a, b) => Number(b.isPinned) - Number(a.isPinned))

  return {
    groups,
    messages,
    peerOf,
    profileOf,
    setProfile: (me: Peer, profile: { nick: string; avatar: string }) => profiles.set(me, profile),
    friendsOf,
    memberOf,
    groupWith,
    ownGroup,
    groupsOf: (me: Peer) => groups.filter(group => memberOf(group, me)).map(group => profileOfGroup(group, me)),
    profileOfGroup,
    partnerOf,
    markOf,
    partnerIn,
    messagesIn,
    add,
    seenBy,
    conversation,
    conversationsOf,
  }
}

export type MessageBook = ReturnType<typeof createMessageBook>
