/*
 * Turns what the messaging service sends, whose shape is unknown, into the types of './records'.
 * Each reader opens its input with `record` or `rows`, then builds a new object field by field, so
 * unlisted fields don't get through. Larger records are put together from smaller readers:
 * conversations use the profile and group readers, and pages use the message reader. List readers
 * drop entries without an id, while a message whose content can't be read stays as an empty custom
 * one.
 */
import { number, oneOf, record, rows, text, type Raw } from '../whole'
import type { Conversation, Friend, Group, Member, Message, MessagePage, Profile, Said } from './records'

/** Records of messaging are completed here, once, where they enter. */

const sizeOf = ({ url, width, height }: Raw) => ({ url: text(url), width: number(width), height: number(height) })

/**
 * Ties each reader in `payloads` to the payload of its own kind, so that one returning another
 * kind's shape doesn't compile.
 */
type PayloadOf<Type extends Said['type']> = Extract<Said, { type: Type }>['payload']

/** Nothing for what says nothing. */
const payloads: { [Type in Said['type']]: (payload: Raw) => PayloadOf<Type> | undefined } = {
  text: ({ text: words, name }) => (text(words) ? { text: text(words), name: text(name) } : undefined),
  picture({ imageInfoArray }) {
    // Sizes without an address go first; a picture left with none counts as unreadable.
    const sizes = rows(imageInfoArray)
      .map(sizeOf)
      .filter(({ url }) => url)
    return sizes.length ? { imageInfoArray: sizes } : undefined
  },
  file({ fileName, fileUrl }) {
    const url = text(fileUrl)
    // A missing name is taken from the end of the address: "files/a/plan.pdf" gives "plan.pdf".
    return url ? { fileUrl: url, fileName: text(fileName) || url.split('/').at(-1)! } : undefined
  },
  // A length of 0 becomes undefined, which the record allows for one that isn't known.
  sound: ({ url, second }) => (text(url) ? { url: text(url), second: number(second) || undefined } : undefined),
  face: ({ data }) => (text(data) ? { data: text(data) } : undefined),
  video: ({ videoUrl, videoFormat }) =>
    text(videoUrl) ? { videoUrl: text(videoUrl), videoFormat: text(videoFormat) } : undefined,
  // Unlike the kinds above, this one, `tip` and `notice` give a payload even when their fields are
  // empty.
  custom: ({ data, description, extension }) => ({
    data: text(data),
    description: text(description),
    extension: text(extension),
  }),
  tip: ({ text: words }) => ({ text: text(words) }),
  notice: ({ operationType, text: words }) => ({ operationType: number(operationType), text: text(words) }),
}

function readSaid({ type, payload, cloudCustomData }: Raw): Said {
  // Only a key of `payloads` may be looked up; any other kind ends as the empty custom message
  // below.
  const known = oneOf(Object.keys(payloads) as Said['type'][], type)
  const read = known && payloads[known](record(payload))
  // Somebody did say something: it keeps its place.
  return read
    ? ({ type: known, payload: read, cloudCustomData: text(cloudCustomData) } as Said)
    : { type: 'custom', payload: { data: '', description: '', extension: '' } }
}

/**
 * The filter needs both ids, but an unreadable payload costs no message its place. A flow other
 * than "out" is read as "in", and a status other than "fail" or "sending" as "success".
 */
export const readMessages = (sent: unknown): Message[] =>
  rows(sent)
    .filter(({ ID, conversationID }) => text(ID) && text(conversationID))
    .map(message => ({
      ...readSaid(message),
      ID: text(message.ID),
      conversationID: text(message.conversationID),
      flow: message.flow === 'out' ? 'out' : 'in',
      from: text(message.from),
      nick: text(message.nick),
      nameCard: text(message.nameCard),
      avatar: text(message.avatar),
      time: number(message.time),
      status: oneOf(['fail', 'sending'], message.status) ?? 'success',
      isRevoked: !!message.isRevoked,
      isPeerRead: !!message.isPeerRead,
    }))

/**
 * A page that names no next start is completed even when `isCompleted` is false, since there is
 * nothing to ask the next page with.
 */
export function readPage(sent: unknown): MessagePage {
  const { messageList, nextReqMessageID, isCompleted } = record(sent)
  return {
    messageList: readMessages(messageList),
    nextReqMessageID: text(nextReqMessageID),
    isCompleted: !!isCompleted || !text(nextReqMessageID),
  }
}

/**
 * It doesn't refuse an empty id: the list readers filter afterwards, and others put in the id they
 * hold.
 */
export function readProfile(sent: unknown): Profile {
  const { userID, nick, avatar } = record(sent)
  return { userID: text(userID), nick: text(nick), avatar: text(avatar) }
}
export const readProfiles = (sent: unknown) =>
  rows(sent)
    .map(readProfile)
    .filter(({ userID }) => userID)

/**
 * The outer `userID` is laid over the profile's own, so the two agree in the record.
 */
export const readFriends = (sent: unknown): Friend[] =>
  rows(sent)
    .map(({ userID, profile }) => ({ userID: text(userID), profile: readProfile({ ...record(profile), userID }) }))
    .filter(({ userID }) => userID)

/**
 * An unknown role makes a listed member a plain "member", but stays undefined in a group's
 * `selfInfo`, where it means no membership.
 */
const roles = ['owner', 'admin', 'member'] as const
export const readMembers = (sent: unknown): Member[] =>
  rows(sent)
    .map(member => ({
      ...readProfile(member),
      nameCard: text(member.nameCard),
      role: oneOf(roles, member.role) ?? 'member',
    }))
    .filter(({ userID }) => userID)

export function readGroup(sent: unknown): Group {
  const { groupID, type, name, avatar, notification, memberCount, selfInfo } = record(sent)
  const { role, messageRemindType } = record(selfInfo)
  return {
    groupID: text(groupID),
    type: oneOf(['work', 'meeting', 'live'], type) ?? 'public',
    name: text(name) || text(groupID),
    avatar: text(avatar),
    notification: text(notification),
    memberCount: number(memberCount),
    selfInfo: { role: oneOf(roles, role), messageRemindType: text(messageRemindType) || 'AcceptAndNotify' },
  }
}
export const readGroups = (sent: unknown) =>
  rows(sent)
    .map(readGroup)
    .filter(({ groupID }) => groupID)

/** Nothing for a kind that the app doesn't know. */
export function readConversation(sent: unknown): Conversation | undefined {
  const { conversationID, unreadCount, isPinned, userProfile, groupProfile, lastMessage } = record(sent)
  const id = text(conversationID)
  // The kind is read from the start of the id, and an id with another start gives no conversation.
  const type = (['C2C', 'GROUP', 'SYSTEM'] as const).find(kind => id.startsWith(kind))
  if (!type) return
  const last = record(lastMessage)
  // "GROUP42" leaves "42", which then overrides whatever id the enclosed profile or group carries.
  const other = id.slice(type.length)
  return {
    conversationID: id,
    type,
    unreadCount: number(unreadCount),
    isPinned: !!isPinned,
    userProfile: type === 'C2C' ? { ...readProfile(userProfile), userID: other } : undefined,
    groupProfile: type === 'GROUP' ? readGroup({ ...record(groupProfile), groupID: other }) : undefined,
    lastMessage: lastMessage
      ? {
          messageForShow: text(last.messageForShow),
          isRevoked: !!last.isRevoked,
          fromAccount: text(last.fromAccount),
          fromName: text(last.fromName),
          lastTime: number(last.lastTime),
        }
      : undefined,
  }
}
/**
 * An undefined conversation becomes an empty array, which `flatMap` flattens away.
 */
export const readConversations = (sent: unknown) => rows(sent).flatMap(conversation => readConversation(conversation) ?? [])
