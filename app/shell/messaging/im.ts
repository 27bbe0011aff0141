import { promiseTimeout, until } from '@vueuse/core'
import { EventSourceParserStream, type EventSourceMessage } from 'eventsource-parser/stream'
import type { Data } from '../../../host/client'
import { createBus } from '../../../host/events'
import { toast } from '../../../host/say'
import { parseJson } from '../../../host/text'
import { Refusal } from '../../../ui/outcome'
import { config } from '../config'
import { getPlain } from '../direct'
import type { Reading } from '../replies'
import { commit, NO_ANSWER, type Send } from '../requests'
import { endLogin } from '../login'
import { createService, dataOf } from '../service'
import { currentUser, token, type User } from '../session'
import { readUserInfo } from '../userInfo'
import {
  readConversation,
  readConversations,
  readFriends,
  readGroup,
  readGroups,
  readMembers,
  readMessages,
  readPage,
  readProfile,
  readProfiles,
} from './read'
import type { Conversation, Group, Message, Profile } from './records'
import { useMessaging } from './store'

interface ImEvents {
  /** The line is open. */
  ready: undefined
  /** The user has been logged out. Tells whether they are expected back: then they only have to sign in again. */
  left: boolean
  error: { code?: number; message?: string }
  received: Message[]
  /** Messages that were read or taken back. */
  changed: Message[]
  conversations: Conversation[]
  groups: Group[]
  blacklist: string[]
}

/** So long the next tries wait for a server that didn't answer. Longer pauses would keep the chats away once it is back. */
const PAUSES = [3000, 6000, 12_000]
/** So long a question waits for the login, and a line for a word. */
const PATIENCE = 10_000
const SILENCE = 60_000

const events = createBus<ImEvents>()

/** Somebody signed in, or about to be. It ends with the log-out, and with it whatever still runs for them. */
interface Session {
  userID: string
  signature: string
  ends: AbortController
  /** A message goes when the one before it has arrived or failed, so that none overtakes another. */
  lastSent: Promise<unknown>
}
let session: Session | undefined
let trying: (Pick<Session, 'userID' | 'ends'> & { login: Promise<Session> }) | undefined

/** What the codes say that end the app's own login. */
const isLoggedOut = (reason: unknown) => reason instanceof Refusal && reason.code < 0

const serverFor = (signature: () => string, reading: Reading) => createService(config.messagingUrl, signature, reading)

/**
 * Gets a signature, which the main back end gives the signed-in user for their own number only. Nothing comes back when no
 * answer came; what was refused rejects.
 */
async function sign(userID: string, { signal }: AbortController) {
  const answer = await getPlain<string>('user.useropen/getUserSig', { app_id: config.app_id, token: token() })
  signal.throwIfAborted()
  if (!answer) return
  if (answer.code !== 1) throw new Refusal('登录失败', answer.code)
  const reply = await serverFor(() => answer.data, { endings: {} })('login', { userID })
  signal.throwIfAborted()
  // The messaging server's codes say nothing of the app's own login.
  if (reply.came === 'refusal') throw new Refusal(reply.envelope.msg, 0)
  return reply.came === 'answer' ? answer.data : undefined
}

/** Who is expected back. */
let expected = ''

function leave(back = '') {
  // Of a login that has ended the user reads elsewhere.
  session?.ends.abort(new Error(''))
  session = undefined
  expected = back
  events.emit('left', !!back)
}

/** A session that is open stays so until the new one is. */
async function enter(userID: string, ends: AbortController) {
  const messaging = useMessaging()
  if (!session) messaging.state = 'signingIn'
  try {
    let signature = await sign(userID, ends)
    for (let tries = 0; !signature; tries++) {
      await pause(tries, ends)
      ends.signal.throwIfAborted()
      signature = await sign(userID, ends)
    }
    if (session || (expected && expected !== userID)) leave()
    session = { userID, signature, ends, lastSent: Promise.resolve() }
    messaging.state = 'syncing'
    void listen(session)
    return session
  } catch (reason) {
    if (!session && !ends.signal.aborted) messaging.state = isLoggedOut(reason) ? 'signedOut' : 'refused'
    throw reason
  } finally {
    if (trying?.ends === ends) trying = undefined
  }
}

/** Who asks before the login is through waits for it; after a refusal it is tried anew. */
async function signedIn() {
  const messaging = useMessaging()
  if (messaging.state === 'refused') void imLogin(currentUser())
  await until(() => messaging.state).not.toBe('signingIn', { timeout: PATIENCE })
  if (session) return session
  if (messaging.state !== 'signedOut') throw new Error(NO_ANSWER)
  // Who only lacks a number goes on without another login: pages offer to bind one.
  const user = currentUser()
  if (user && !user.mobile) throw new Error('请先绑定手机号')
  endLogin()
  throw new Error('请先登录')
}

/** Gets the session another signature, unless the app's own login has ended too. */
async function renewSignature(own: Session): Promise<boolean> {
  const login = token()
  try {
    const signature = await sign(own.userID, own.ends)
    if (!signature) throw new Error(NO_ANSWER)
    own.signature = signature
    return true
  } catch (reason) {
    if (!isLoggedOut(reason)) throw reason
    if (login !== token()) return renewSignature(own)
    endLogin()
    return false
  }
}

/** Rejects with words for the user where nothing could be sent. */
const send: Send = async <T>(route: string, data?: Data) => {
  const own = await signedIn()
  const server = serverFor(() => own.signature, { endings: { '-1': '' }, renew: () => renewSignature(own) })
  const reply = await server<T>(route, data)
  return own.ends.signal.aborted ? { came: 'ending' } : reply
}

const ask = <T = unknown>(route: string, data?: Data) => dataOf(send<T>(route, data))

type How = Parameters<typeof commit>[3]
/** What the user has changed: whether it is done, or why it isn't, they have read by then. */
const change = (route: string, data: Data, how?: How) =>
  commit(send, route, data, how).catch((reason: Error) => void toast(reason.message))
/** The same for what only sets how something stands. */
const set = (route: string, data: Data, how?: How) => change(route, data, { again: true, ...how })

const readers: Record<string, (sent: unknown) => unknown> = {
  received: readMessages,
  changed: readMessages,
  conversations: readConversations,
  groups: readGroups,
  blacklist: sent => sent,
  error: sent => sent ?? {},
}

/**
 * Ends a line that may be dead without having closed: when nothing has come for long, and when the phone is back, which may
 * have lost it meanwhile.
 */
function watchLine({ signal }: AbortController) {
  const line = new AbortController()
  const end = () => line.abort()
  const whileOpen = { signal: line.signal }
  signal.addEventListener('abort', end, whileOpen)
  addEventListener('online', end, whileOpen)
  document.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && end(), whileOpen)
  let silence = 0
  function heard() {
    clearTimeout(silence)
    silence = window.setTimeout(end, SILENCE)
  }
  heard()
  return { line, heard }
}

/** Comes before the next try, until the phone is back at the latest. Phones that lost the server together come back one by one. */
async function pause(tries: number, ends: AbortController) {
  const { line } = watchLine(ends)
  const isBack = new Promise(back => line.signal.addEventListener('abort', back))
  await Promise.race([isBack, promiseTimeout((PAUSES[tries] ?? PAUSES.at(-1)!) * (0.5 + Math.random()))])
  line.abort()
}

/** Hears the server until the log-out. After a break the server first tells what was missed. */
async function listen(own: Session) {
  const { userID, ends } = own
  const { signal } = ends
  let last = ''
  /** What has to come before the pages know what there is. */
  const awaited = new Set(['conversations', 'groups'])
  const hear = ({ id = last, event = '', data }: EventSourceMessage) => {
    last = id
    const read = readers[event]
    if (!read) return
    events.emit(event as keyof ImEvents, read(parseJson(data)) as never)
    if (awaited.delete(event) && !awaited.size) useMessaging().state = 'ready'
  }
  let tries = 0
  while (!signal.aborted) {
    const { line, heard } = watchLine(ends)
    try {
      const headers = { token: own.signature, 'last-event-id': last }
      const answer = await fetch(`${config.messagingUrl}/events`, { headers, signal: line.signal })
      if (answer.status === 401) own.signature = (await sign(userID, ends)) ?? own.signature
      if (answer.ok) {
        tries = 0
        events.emit('ready', undefined)
        const write = (message: EventSourceMessage) => {
          heard()
          hear(message)
        }
        await answer
          .body!.pipeThrough(new TextDecoderStream())
          .pipeThrough(new EventSourceParserStream({ onComment: heard }))
          .pipeTo(new WritableStream({ write }), { signal: line.signal })
      }
    } catch (reason) {
      // Anything else is a broken line, which is opened anew.
      if (reason instanceof Refusal && !signal.aborted) {
        leave(userID)
        useMessaging().state = isLoggedOut(reason) ? 'signedOut' : 'refused'
      }
    }
    const isGivenUp = line.signal.aborted
    line.abort()
    if (!isGivenUp) await pause(tries++, ends)
  }
}

/** The instant-messaging client. The server knows by the signature who asks. */
export const im = {
  on: events.on,
  /** Rejects when it is refused, or when somebody else logs in meanwhile. Who is signed in already stays so. */
  login(userID: string) {
    if (session?.userID === userID) return Promise.resolve(session)
    if (trying?.userID === userID) return trying.login
    trying?.ends.abort()
    const ends = new AbortController()
    trying = { userID, ends, login: enter(userID, ends) }
    return trying.login
  },
  logout() {
    trying?.ends.abort()
    trying = undefined
    leave()
    useMessaging().state = 'signedOut'
  },
  profile: async () => readProfile(await ask('profile')),
  async setProfile(profile: Omit<Profile, 'userID'>) {
    await ask('setProfile', profile)
    Object.assign(useMessaging().myInfo, profile)
  },
  blacklist: () => ask<string[]>('blacklist'),
  /** Nobody comes back for an id that the service doesn't know. */
  users: async (userIDList: string[]) => readProfiles(await ask('users', { userIDList })),
  friends: async () => readFriends(await ask('friends')),

  conversation: async (conversationID: string) => readConversation(await ask('conversation', { conversationID })),
  /** The chat with somebody known by their cloud account. */
  conversationWith: (friend_uid: string) => ask<string>('conversationWith', { friend_uid }),
  /** Nobody waits for it: the next conversation list tells. */
  setRead: (conversationID: string) => void ask('setRead', { conversationID }).catch(() => {}),
  deleteConversation: (conversationID: string) => set('deleteConversation', { conversationID }),
  pin: (conversationID: string, isPinned: boolean) => set('pin', { conversationID, isPinned }),

  messages: async (conversationID: string, nextReqMessageID: string, count: number) =>
    readPage(await ask('messages', { conversationID, nextReqMessageID, count })),
  /** What the service keeps of it arrives as any other message does. One that is sent twice arrives once. */
  async send({ ID, conversationID, type, payload, cloudCustomData }: Message) {
    const own = await signedIn()
    const message = own.lastSent.then(() => {
      // Whoever has signed in since doesn't send it.
      own.ends.signal.throwIfAborted()
      return ask('send', { ID, conversationID, type, payload, cloudCustomData })
    })
    own.lastSent = message.catch(() => {})
    events.emit('received', readMessages([await message]))
  },
  revoke: ({ ID }: Message) => set('revoke', { ID }),

  searchGroup: async (groupID: string) => readGroup(await ask('searchGroup', { groupID })),
  /** Whether the user is in the group now. Some groups have an owner who must agree first. */
  async joinGroup(groupID: string) {
    const answer = await ask<{ isWaiting?: boolean } | null>('joinGroup', {
      groupID,
      applyMessage: '我想申请加入贵群，望批准！',
    })
    return !answer?.isWaiting
  },
  handleApplication: ({ ID }: Message, handleAction: 'Agree' | 'Reject', handleMessage: string) =>
    change('handleApplication', { ID, handleAction, handleMessage }, { refused: ({ msg }) => msg || '处理失败' }),
  /** There is one group at most for each id. */
  createGroup: (group: Pick<Group, 'groupID' | 'type' | 'name'>) =>
    set('createGroup', group, { refused: ({ msg }) => msg || '创建失败' }),
  quitGroup: (groupID: string) => change('quitGroup', { groupID }),
  dismissGroup: (groupID: string) => change('dismissGroup', { groupID }),
  setGroup: (groupID: string, change: { name: string } | { notification: string } | { inviteOption: 'FreeAccess' }) =>
    set('setGroup', { groupID, ...change }),
  setRemindType: (groupID: string, messageRemindType: string) => set('setRemindType', { groupID, messageRemindType }),
  members: async (groupID: string, page: { count: number; offset: number }) =>
    readMembers(await ask('members', { groupID, ...page })),
  addMember: (groupID: string, userID: string) => change('addMember', { groupID, userIDList: [userID] }),
  removeMembers: (groupID: string, userIDList: string[]) =>
    set('removeMembers', { groupID, userIDList, reason: '你违规了，我要踢你！' }, { refused: () => '群主不能移除' }),
}

/** Signs the user in who is signed in to the app. The app works on without messaging when that fails. */
export async function imLogin(user?: User) {
  if (!token() || !user?.mobile) return im.logout()
  try {
    const { ends } = await im.login(user.mobile)
    await promiseTimeout(500)
    ends.signal.throwIfAborted()
    await im.setProfile({ nick: user.nickName, avatar: user.avatarUrl })
  } catch {
    // Refused, or logged out meanwhile.
  }
}

/** Has the chats know the user by the number, name and picture that they have given themselves. */
export async function renewProfile() {
  const user = await readUserInfo()
  if (user) void imLogin(user)
}
