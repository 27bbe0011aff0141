import { expect, test, vi } from 'vitest'
import { currentPage } from '../../../host/stack'
import { tabBar } from '../../../host/tabBar'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { phoneOf } from '../../../test/otherPhone'
import { MESSAGES_TAB, MY_TAB } from '../tabs'
import { useConversations } from './conversations'
import { im } from './im'
import { openAccountChat } from './openChat'
import { useMessaging } from './store'

const badge = () => tabBar.entries[MESSAGES_TAB]!.badge

/** Opens the app as 林小满 and waits for the conversations. */
async function openChats(answers: Start['answers'] = {}) {
  const app = await openApp('pages/reindex/reindex', { stored: signedIn, answers })
  const conversations = useConversations()
  await expect.poll(() => conversations.allConversation.length).toBeGreaterThan(0)
  return { ...app, conversations }
}

const texts = () =>
  useConversations().currentMessageList.map(message => (message.type === 'text' ? message.payload.text : message.type))

const write = async (from: string, conversationID: string, text: string) =>
  (await phoneOf(from)).write(conversationID, text)

test('the badge and the open chat follow what others write', async () => {
  const { conversations } = await openChats()
  expect(badge()).toBe('2')

  await conversations.checkoutConversation('GROUP@TGS#TANDIAN01')
  await expect.poll(() => conversations.currentMessageList.length).toBe(3)
  await write('13800000003', 'GROUP@TGS#TANDIAN01', '我到了')
  await write('13800000003', 'C2C13800000001', '你在哪？')
  await expect.poll(badge).toBe('4')
  expect(texts().slice(2)).toEqual(['算我一个，我带稳定器。', '我到了'])

  im.logout()
  await expect.poll(badge).toBe('')
  expect(conversations.allConversation).toEqual([])
  expect(useMessaging().myInfo).toEqual({})
})

test('a broken line is opened anew and tells what was missed', async () => {
  const icon = vi.spyOn(navigator, 'setAppBadge').mockResolvedValue()
  let broken: (() => void) | undefined
  const { conversations, sentTo } = await openChats({
    // The first line breaks when the test says so; the next one is the back end's own.
    'messaging/events': () => {
      if (broken) return undefined
      return new Response(
        new ReadableStream({
          start(line) {
            broken = () => line.error(new Error('broken'))
            const list = [{ conversationID: 'C2C13800000002', unreadCount: 100 }]
            line.enqueue(new TextEncoder().encode(`event: conversations\nid: 8\ndata: ${JSON.stringify(list)}\n\n`))
          },
        }),
      )
    },
  })
  await expect.poll(badge).toBe('99+')
  expect(tabBar.entries[MY_TAB]!.badge).toBe('100')
  expect(icon).toHaveBeenLastCalledWith(100)
  await conversations.checkoutConversation('C2C13800000002')
  await expect.poll(() => texts().at(-1)).toBe('今晚七点试播，你方便吗？')

  vi.useFakeTimers({ toFake: ['setTimeout'] })
  broken!()
  await write('13800000002', 'C2C13800000001', '人呢？')
  await vi.waitFor(() => expect(vi.getTimerCount()).toBeGreaterThan(0))
  vi.advanceTimersByTime(3000)
  vi.useRealTimers()
  await expect.poll(() => texts().at(-1)).toBe('人呢？')
  expect(sentTo('messaging/events')).toHaveLength(2)
})

test('a page that opens first waits for the login, which goes on until it is through', async () => {
  const failures = [() => Promise.reject(new TypeError('no answer')), () => new Response('', { status: 401 })]
  const { screen, sentTo } = await openApp('pages_im/index/group_user?group_id=%40TGS%23XUANPIN03', {
    stored: signedIn,
    answers: {
      'user.useropen/getUserSig': () => (failures.length === 2 ? failures.shift()!() : undefined),
      'messaging/events': () => failures.shift()?.(),
    },
  })
  await expect.element(screen.getByText('何家茶园'), { timeout: 12_000 }).toBeVisible()
  expect(sentTo('user.useropen/getUserSig')).toHaveLength(3)
})

test('an error of the server is shown, unless it only says that there is no line', async () => {
  const errors = [{ code: 2801, message: '账号在别处登录' }, { code: 2800, message: '网络错误' }]
  const stream = errors.map(error => `event: error\ndata: ${JSON.stringify(error)}\n\n`).join('')
  const { screen } = await openApp('pages/reindex/reindex', {
    stored: signedIn,
    answers: { 'messaging/events': () => new Response(stream) },
  })
  await expect.element(screen.getByText('账号在别处登录')).toBeVisible()
})

test.each([
  { id: 'C2C13800000002', query: { toAccount: '周野', type: 'C2C', isPinned: 'false' } },
  { id: 'GROUP@TGS#TANDIAN01', query: { toAccount: '周末探店达人群', type: 'GROUP', isPinned: 'false' } },
])('$id opens its chat', async ({ id, query }) => {
  const { conversations } = await openChats()
  await conversations.checkoutConversation(id)
  expect(currentPage.value).toMatchObject({ entry: { path: 'pages_im/index/chat' }, query })
  expect(conversations.toAccount).toBe(id.replace(/^C2C|^GROUP/, ''))
})

test('the author of a video is found also by who asks before the login is through', async () => {
  await openApp('pages/reindex/reindex', { stored: signedIn })
  await openAccountChat('cloud-1002')
  await arrive('pages_im/index/chat', { toAccount: '周野' })
})

test('a chat with nobody opens nothing', async () => {
  const { conversations, screen } = await openChats()
  await conversations.checkoutConversation('C2C13900000000')
  await expect.element(screen.getByText('没有找到可聊天对象')).toBeVisible()
  expect(currentPage.value?.entry.path).toBe('pages/reindex/reindex')
})

test('a guest who wants to chat signs in first', async () => {
  await openApp('pages/reindex/reindex')
  await useConversations().checkoutConversation('C2C13800000002')
  await arrive('pages/login/openlogin')
  await openApp('pages_im/index/chat?conversationID=C2C13800000002')
  await arrive('pages/login/openlogin')
})

test('a page of messages that comes late stays out of the chat opened since', async () => {
  let answerLate: (answer: unknown) => void
  const { conversations, screen, sentTo } = await openChats({
    'messaging/messages': ({ data }: { data: Record<string, string> }) =>
      data.conversationID === 'C2C13800000002' ? new Promise(answer => (answerLate = answer)) : undefined,
  })
  await conversations.checkoutConversation('C2C13800000002')
  await conversations.getMessageList()
  await expect.element(screen.getByText('你拉的太快了')).toBeVisible()
  await expect.element(screen.getByRole('log')).toBeVisible()

  await conversations.checkoutConversation('C2C13800000003')
  await expect.poll(() => conversations.currentMessageList.length).toBe(2)
  answerLate!({ code: 1, data: { messageList: [{ ID: 'late', time: 0 }], nextReqMessageID: '', isCompleted: false } })
  await im.blacklist()
  expect(sentTo('messaging/messages')).toHaveLength(2)
  expect(texts()).toEqual([
    '小满，上次的样品收到了吗？',
    '收到了，包装很好看，周五前把视频发给你。',
  ])
})

test('after a page that failed the next one can be asked for', async () => {
  let refuse = true
  const { conversations } = await openChats({
    'messaging/messages': () => (refuse ? { code: 0, msg: '繁忙' } : undefined),
  })
  await conversations.checkoutConversation('C2C13800000003')
  await expect.poll(() => conversations.isLoading).toBe(false)
  refuse = false
  await conversations.getMessageList()
  expect(conversations.currentMessageList).toHaveLength(2)
  // The line may bring what a page brought already.
  conversations.receiveMessage(conversations.currentMessageList.slice(1))
  expect(conversations.currentMessageList).toHaveLength(2)
})

test('a signature is good for its own number only', async () => {
  await openApp('pages/reindex/reindex')
  const zhouye = await phoneOf('13800000002')
  expect(await zhouye.ask('login', { userID: '13800000001' })).toMatchObject({ code: 0 })
  expect(await zhouye.ask('login', { userID: '13800000002' })).toMatchObject({ code: 1 })
  const nobody = await phoneOf('13900000000')
  expect(await nobody.ask('conversation', { conversationID: 'C2C13800000002' })).toMatchObject({ code: -1 })
})
