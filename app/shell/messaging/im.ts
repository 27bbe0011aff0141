import { promiseTimeout } from '@vueuse/core'
import { EventSourceParserStream, type EventSourceMessage } from 'eventsource-parser/stream'
import type { Data } from '../../../host/client'
import { createBus } from '../../../host/events'
import { config } from '../config'
import { getPlain } from '../direct'
import { createService } from '../service'
import { token, type User } from '../session'

export interface Profile {
  /** The user's mobile number. */
  userID: string
  nick: string
  avatar: string
}

export interface Group {
  groupID: string
  name: string
  avatar: string
  /** The group's notice. */
  notification: string
  memberCount: number
}

export interface Message {
  ID: string
  conversationID: string
  type: 'text'
  payload: { text: string }
  /** "out" for the user's own. */
  flow: 'in' | 'out'
  from: string
  nick: string
  avatar: string
  to: string
  /** In seconds. */
  time: number
  status: 'success' | 'fail'
  /** The time as a text, from the conversations' store. */
  newtime?: string
}

export interface Conversation {
  /** "C2C" and the other's user id, or "GROUP" and the group's id. */
  conversationID: string
  type: 'C2C' | 'GROUP' | 'SYSTEM'
  unreadCount: number
  isPinned: boolean
  userProfile?: Profile
  groupProfile?: Group
  lastMessage?: {
    messageForShow: string
    fromAccount: string
    /** In seconds. */
    lastTime: number
    /** The same as a text, from the conversations' store. */
    _lastTime?: string
  }
}

export interface MessagePage {
  /** Oldest first. */
  messageList: Message[]
  /** Where the next older page starts. */
  nextReqMessageID: string
  isCompleted: boolean
}

interface ImEvents {
  ready: undefined
  /** The user has been logged out. */
  notReady: undefined
  error: { code?: number; message?: string }
  received: Message[]
  conversations: Conversation[]
  groups: Group[]
  blacklist: string[]
}

/** So long a broken line rests before it is opened anew. */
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

/** Hears the server until the log-out. After a break the server first tells what was missed. */
async function listen({ signal }: AbortController) {
  let last = ''
  const hear = ({ id = last, event, data }: EventSourceMessage) => {
    last = id
    events.emit(event as keyof ImEvents, JSON.parse(data))
  }
  while (!signal.aborted) {
    try {
      const headers = { token: signature, 'last-event-id': last }
      const answer = await fetch(`${config.messagingUrl}/events`, { headers, signal })
      if (answer.status === 401) return im.logout()
      if (answer.ok) {
        events.emit('ready', undefined)
        await answer
          .body!.pipeThrough(new TextDecoderStream())
          .pipeThrough(new EventSourceParserStream())
          .pipeTo(new WritableStream({ write: hear }), { signal })
      }
    } catch {
      // A broken line is opened anew.
    }
    await promiseTimeout(PAUSE)
  }
}

/** The instant-messaging client. The server knows by the signature who asks. */
export const im = {
  on: events.on,
  async login(userID: string, userSig: string) {
    signature = userSig
    await ask('login', { userID })
    void listen(session)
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
  messages: (conversationID: string, nextReqMessageID: string, count: number) =>
    ask<MessagePage>('messages', { conversationID, nextReqMessageID, count }),
  /** Nobody waits for it: the next conversation list tells. */
  setRead: (conversationID: string) => void ask('setRead', { conversationID }).catch(() => {}),
  conversation: (conversationID: string) => ask<Conversation>('conversation', { conversationID }),
  /** The chat with somebody known by their cloud account. */
  conversationWith: (friend_uid: string) => ask<string>('conversationWith', { friend_uid }),
  /** Rejects when the group refuses. */
  joinGroup: (groupID: string) => ask('joinGroup', { groupID, applyMessage: '我想申请加入贵群，望批准！' }),
}

/** Logs the signed-in user in. The app works on without messaging when that fails. */
export async function imLogin({ mobile, nickName, avatarUrl }: User) {
  im.logout()
  if (!token()) return
  const { signal } = session
  try {
    const answer = await getPlain<string>('user.useropen/getUserSig', { app_id: config.app_id, token: token() })
    signal.throwIfAborted()
    if (answer?.code !== 1) return
    await im.login(mobile, answer.data)
    await promiseTimeout(500)
    signal.throwIfAborted()
    await im.setProfile({ nick: nickName, avatar: avatarUrl })
  } catch {
    // Refused, without an answer, or logged out meanwhile.
  }
}
