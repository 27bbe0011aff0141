import { until } from '@vueuse/core'
import { io, type ManagerOptions, type SocketOptions } from 'socket.io-client'
import { onUnmounted, reactive } from 'vue'
import { readAnswer } from '../../../host/answer'
import { $api, ask } from '../core/api'
import { kept, own } from '../core/kept'
import type { ShopEnvelope } from '../core/request'
import { useAppStore } from '../core/stores/app'
import {
  formatInput,
  formatMessage,
  type ChatInput,
  type ChatQuestion,
  type ChatViewMessage,
  type ChatWireMessage,
} from './messages'

/** An acknowledgement; without fields when none came, be it that the connection was lost. */
type Reply<T> = Partial<ShopEnvelope<T>>

/** What the chat server tells by itself. */
interface Told {
  message?: ChatWireMessage
  customer_service: { name: string }
  title: string
}

type Presence = 'connecting' | 'waiting' | 'online' | 'offline' | 'busy'

/** What the page says of the customer service then. */
const headers: Record<string, (told: Told) => [title: string, state: Presence]> = {
  customer_service_access: ({ customer_service }) => [customer_service.name, 'online'],
  customer_service_online: ({ customer_service }) => [customer_service.name, 'online'],
  customer_service_offline: ({ customer_service }) => [customer_service.name, 'offline'],
  customer_service_busy: ({ customer_service }) => [customer_service.name, 'busy'],
  waiting_queue: ({ title }) => [title, 'waiting'],
  no_customer_service: () => ['暂无客服在线...', 'waiting'],
  customer_service_break: () => ['客服服务结束', 'offline'],
}
/** Their messages count even when something went wrong. */
const alwaysHeard = ['no_customer_service', 'customer_service_break']

/** The shop's chat settings go over these. */
const connection: Partial<ManagerOptions & SocketOptions> = {
  forceNew: true,
  reconnectionAttempts: 5,
  reconnectionDelay: 1000,
  reconnectionDelayMax: 5000,
  randomizationFactor: 0.5,
  timeout: 20_000,
  ackTimeout: 20_000,
  transports: ['websocket', 'polling'],
  tryAllTransports: true,
}

interface History {
  page: number
  per_page: number
  /** The newest message of the first page: the other pages are counted from it. */
  last_id: number
  totalPage: 0
  loadStatus?: 'loading' | 'loadmore' | 'nomore'
  total?: number
  lastPage?: number
}
const newHistory = (): History => ({ page: 0, per_page: 10, last_id: 0, totalPage: 0 })

const WAITING = -1
const FAILED = 1

/** Tells whether a message from here and one of the history are the same. */
function contentOf({ mode, content }: ChatViewMessage) {
  if ('item' in content) return `${mode} ${content.item.id}`
  return 'path' in content ? content.path : 'text' in content && content.text
}

/**
 * The customer's talk with the shop while the page lives. Every connection begins with the newest page of the history;
 * what was sent and isn't in it is sent again. `onNewest` runs when the end of the list has changed.
 */
export function useChatSession(onNewest: () => void) {
  const state = reactive({
    /** The oldest first. */
    chatList: [] as ChatViewMessage[],
    customerUserInfo: {} as { avatar?: string },
    customerServerInfo: { title: '连接中...', state: 'connecting' as Presence },
    socketState: {
      /** Messages may be sent. */
      isConnect: true,
      isConnecting: false,
      /** Why none may, unless the connection is lost. */
      tip: '',
    },
    chatHistoryPagination: newHistory(),
  })
  const { socketState } = state
  const app = useAppStore()

  let socket: ReturnType<typeof io> | undefined
  /** A new connection fills its list before it shows. */
  let list = state.chatList
  /** The list is that of the connection. */
  let isOpen = false

  const inform = (title: string, now: Presence) => (state.customerServerInfo = { title, state: now })

  const request = async <T>(event: string, data: object = {}): Promise<Reply<T>> =>
    socket?.connected
      ? socket.emitWithAck(event, data).then(
          answer => readAnswer(answer) as Reply<T>,
          () => ({}),
        )
      : {}

  function giveUp(title: string) {
    inform(title, 'waiting')
    Object.assign(socketState, { isConnect: false, isConnecting: false })
    for (const message of state.chatList) if (message.isSendSucces === WAITING) message.isSendSucces = FAILED
  }

  const isKnown = ({ messageId }: ChatViewMessage, among = list) => among.some(other => other.messageId === messageId)

  function hear(event: string, { error, msg = '', data }: Reply<Told>) {
    if (event === 'custom_error') return inform(msg, 'offline')
    if (error === 0 && headers[event]) inform(...headers[event](data!))
    if (error === 0 && event === 'customer_service_break') Object.assign(socketState, { isConnect: false, tip: '当前服务已结束' })
    const message = (error === 0 || alwaysHeard.includes(event)) && data?.message && formatMessage(data.message)
    if (!message || isKnown(message)) return
    list.push(message)
    onNewest()
  }

  async function connected() {
    list = reactive([])
    state.chatHistoryPagination = newHistory()
    const token = kept.text(own('socketUserToken'))
    const { error, data } = await request<{ session_id: string; chat_user: { avatar?: string } }>('connection', {
      auth: 'user',
      token,
      session_id: kept.text(own('socketSessionId')),
    })
    if (!socket!.connected) return
    if (error !== 0) return giveUp('服务器异常！')
    kept.set(own('socketSessionId'), data!.session_id)
    state.customerUserInfo = data!.chat_user
    Object.assign(socketState, { isConnect: true, isConnecting: false, tip: '' })

    const login = await request<{ questions?: ChatQuestion[] }>('customer_login', { room_id: app.chat.room_id })
    const questions = login.data?.questions ?? []
    list.push({ from: 'customer_service', mode: 'template', date: Date.now(), content: { list: questions } })
    if (login.error === 0) await socketHistoryList()
    if (socket!.connected) open()
  }

  /** Shows the list of the new connection and sends what hasn't arrived by the last one. */
  function open() {
    const before = state.chatList
    const arrived = list.filter(message => message.from === 'customer' && !isKnown(message, before)).map(contentOf)
    const missing = before.filter(message => {
      if (message.isSendSucces === undefined) return false
      const at = arrived.indexOf(contentOf(message))
      if (at >= 0) arrived.splice(at, 1)
      return at < 0 && message.isSendSucces === WAITING
    })
    list.push(...missing)
    state.chatList = list
    isOpen = true
    onNewest()
    for (const message of missing) void deliver(message)
  }

  /** Asks for the next older page, or for the same one again when it failed. */
  async function socketHistoryList() {
    const history = state.chatHistoryPagination
    if (history.loadStatus === 'loading') return
    history.loadStatus = 'loading'
    const page = history.page + 1
    const { error, data } = await request<{
      messages: { total: number; last_page: number; data?: ChatWireMessage[] }
    }>('messages', { ...history, page })
    if (error !== 0) return void (history.loadStatus = 'loadmore')
    const { total, last_page, data: rows = [] } = data!.messages
    const older = rows.map(formatMessage).filter(message => message && !isKnown(message)) as ChatViewMessage[]
    list.unshift(...older.reverse())
    Object.assign(history, {
      total,
      lastPage: last_page,
      page,
      last_id: history.last_id || (rows[0]?.id ?? 0),
      loadStatus: page < last_page ? 'loadmore' : 'nomore',
    })
  }

  async function deliver(message: ChatViewMessage) {
    // The next connection sends it.
    if (!isOpen) return
    const input = message as ChatInput
    const { error, msg } = await request('message', {
      message: formatInput(input),
      ...(input.mode === 'text' && input.customData),
    })
    if (error === undefined && !isOpen) return
    message.isSendSucces = error ?? FAILED
    message.refusal = error ? msg : undefined
    if (error) onNewest()
  }

  function socketSendMsg(input: ChatInput) {
    state.chatList.push({ ...input, from: 'customer', date: Date.now(), isSendSucces: WAITING })
    onNewest()
    void deliver(state.chatList.at(-1)!)
  }

  let hasLeft = false
  async function start() {
    const answered = await ask($api.unifiedToken.unifiedToken<{ token: string }>())
    // Who has left may have signed out: the next user talks for themselves.
    if (hasLeft) return
    if (!answered) return giveUp('服务器异常！')
    kept.set(own('socketUserToken'), answered.token)
    // Opened by its address, the page may be there before the shop's settings.
    const address = await until(() => app.chat.chat_domain).toBeTruthy()
    if (hasLeft) return
    socket = io(address, { ...connection, ...app.chat })
    socket.on('connect', connected)
    socket.onAny((event, told) => hear(event, readAnswer(told) as Reply<Told>))
    const lost = () => {
      isOpen = false
      // It won't come back by itself when the server has sent it away.
      if (!socket!.active) giveUp('服务器异常！')
    }
    socket.on('disconnect', lost)
    socket.on('connect_error', lost)
    socket.io.on('reconnect_attempt', attempt => {
      Object.assign(socketState, { isConnect: false, isConnecting: true })
      inform(`重连中，第${attempt}次尝试...`, 'waiting')
    })
    socket.io.on('reconnect_failed', () => giveUp('重连失败，请刷新重试~'))
  }
  void start()

  /** Connects anew, once nothing does so by itself, and sends again what has failed with the last connection. */
  function reconnect() {
    socket?.close()
    for (const message of state.chatList) if (message.isSendSucces === FAILED) message.isSendSucces = WAITING
    socketState.isConnecting = true
    inform('连接中...', 'connecting')
    void start()
  }

  onUnmounted(() => {
    hasLeft = true
    void request('customer_logout')
    socket?.close()
  })

  return { state, socketSendMsg, socketHistoryList, reconnect }
}
