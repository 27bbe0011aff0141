import { promiseTimeout } from '@vueuse/core'
import { EventSourceParserStream, type EventSourceMessage } from 'eventsource-parser/stream'
import type { Data } from '../../../host/client'
import { createBus } from '../../../host/events'
import { config } from '../config'
import { getPlain } from '../direct'
import { createService, ServiceRefusal } from '../service'
import { token, type User } from '../session'
import type { Conversation, Friend, Group, Member, Message, MessagePage, Profile } from './records'

interface ImEvents {
  ready: undefined
  /** The user has been logged out. */
  notReady: undefined
  error: { code?: number; message?: string }
  received: Message[]
  /** Messages that were read or taken back. */
  changed: Message[]
  conversations: Conversation[]
  groups: Group[]
  blacklist: string[]
}

/** So long the next try waits for a server that didn't answer. */
const PAUSE = 3000

const events = createBus<ImEvents>()
let signature = ''
/** Ends with the log-out, and with it whatever still runs for the user. */
let session = new AbortController()

const service = createService(config.messagingUrl, () => signature)

async function ask<T>(route: string, data?: Data) {
  const { signal } = session
  const answer = await service<T>(route, data)
  signal.throwIfAborted()
  return answer
}

/**
 * Gets a signature, which the main back end gives the signed-in user for their own number only. It tries until there is
 * an answer, and rejects what was refused.
 */
async function sign(userID: string) {
  const { signal } = session
  for (;;) {
    try {
      const answer = await getPlain<string>('user.useropen/getUserSig', { app_id: config.app_id, token: token() })
      signal.throwIfAborted()
      if (answer && answer.code !== 1) throw new ServiceRefusal('登录失败', answer.code)
      if (answer) {
        signature = answer.data
        return await ask('login', { userID })
      }
    } catch (reason) {
      if (signal.aborted || reason instanceof ServiceRefusal) throw reason
    }
    await promiseTimeout(PAUSE)
  }
}

/** Hears the server until the log-out. After a break the server first tells what was missed. */
async function listen(userID: string) {
  const { signal } = session
  let last = ''
  const hear = ({ id = last, event, data }: EventSourceMessage) => {
    last = id
    events.emit(event as keyof ImEvents, JSON.parse(data))
  }
  while (!signal.aborted) {
    try {
      const headers = { token: signature, 'last-event-id': last }
      const answer = await fetch(`${config.messagingUrl}/events`, { headers, signal })
      if (answer.status === 401) await sign(userID)
      if (answer.ok) {
        events.emit('ready', undefined)
        await answer
          .body!.pipeThrough(new TextDecoderStream())
          .pipeThrough(new EventSourceParserStream())
          .pipeTo(new WritableStream({ write: hear }), { signal })
      }
    } catch (reason) {
      // Anything else is a broken line, which is opened anew.
      if (reason instanceof ServiceRefusal && !signal.aborted) im.logout()
    }
    await promiseTimeout(PAUSE)
  }
}

/** The instant-messaging client. The server knows by the signature who asks. */
export const im = {
  on: events.on,
  /** Rejects when it is refused, or when somebody else logs in meanwhile. */
  async login(userID: string) {
    im.logout()
    await sign(userID)
    void listen(userID)
  },
  logout() {
    session.abort()
    session = new AbortController()
    signature = ''
    events.emit('notReady', undefined)
  },
  profile: () => ask<Profile>('profile'),
  setProfile: (profile: Omit<Profile, 'userID'>) => ask('setProfile', profile),
  blacklist: () => ask<string[]>('blacklist'),
  /** Nobody comes back for an id that the service doesn't know. */
  users: (userIDList: string[]) => ask<Profile[]>('users', { userIDList }),
  friends: () => ask<Friend[]>('friends'),

  conversation: (conversationID: string) => ask<Conversation>('conversation', { conversationID }),
  /** The chat with somebody known by their cloud account. */
  conversationWith: (friend_uid: string) => ask<string>('conversationWith', { friend_uid }),
  /** Nobody waits for it: the next conversation list tells. */
  setRead: (conversationID: string) => void ask('setRead', { conversationID }).catch(() => {}),
  /** The same. */
  deleteConversation: (conversationID: string) => void ask('deleteConversation', { conversationID }).catch(() => {}),
  pin: (conversationID: string, isPinned: boolean) => ask('pin', { conversationID, isPinned }),

  messages: (conversationID: string, nextReqMessageID: string, count: number) =>
    ask<MessagePage>('messages', { conversationID, nextReqMessageID, count }),
  /** The message as the service keeps it. One that is sent twice arrives once. */
  send: ({ ID, conversationID, type, payload, cloudCustomData }: Message) =>
    ask<Message>('send', { ID, conversationID, type, payload, cloudCustomData }),
  revoke: ({ ID }: Message) => ask('revoke', { ID }),

  /** What follows rejects with the words of whoever refuses. */
  searchGroup: (groupID: string) => ask<Group>('searchGroup', { groupID }),
  joinGroup: (groupID: string) => ask('joinGroup', { groupID, applyMessage: '我想申请加入贵群，望批准！' }),
  handleApplication: ({ ID }: Message, handleAction: 'Agree' | 'Reject', handleMessage: string) =>
    ask('handleApplication', { ID, handleAction, handleMessage }),
  createGroup: (group: Pick<Group, 'groupID' | 'type' | 'name'>) => ask<Group>('createGroup', group),
  quitGroup: (groupID: string) => ask('quitGroup', { groupID }),
  dismissGroup: (groupID: string) => ask('dismissGroup', { groupID }),
  setGroup: (groupID: string, change: { name: string } | { notification: string } | { inviteOption: 'FreeAccess' }) =>
    ask('setGroup', { groupID, ...change }),
  setRemindType: (groupID: string, messageRemindType: string) => ask('setRemindType', { groupID, messageRemindType }),
  /** Without a count there are as many as the service sees fit. */
  members: (groupID: string, count?: number) => ask<Member[]>('members', { groupID, count }),
  addMember: (groupID: string, userID: string) => ask('addMember', { groupID, userIDList: [userID] }),
  removeMembers: (groupID: string, userIDList: string[]) =>
    ask('removeMembers', { groupID, userIDList, reason: '你违规了，我要踢你！' }),
}

/** Logs the signed-in user in. The app works on without messaging when that fails. */
export async function imLogin({ mobile, nickName, avatarUrl }: User) {
  if (!token()) return im.logout()
  try {
    await im.login(mobile)
    const { signal } = session
    await promiseTimeout(500)
    signal.throwIfAborted()
    await im.setProfile({ nick: nickName, avatar: avatarUrl })
  } catch {
    // Refused, or logged out meanwhile.
  }
}
