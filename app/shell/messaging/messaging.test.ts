/*
 * Checks the messaging client and its pages from the outside: a test opens the app, acts as the
 * user or as somebody else's phone, and looks at the screen, the badges and the requests that went
 * out. Answers can be replaced by route; a replacement that returns undefined leaves the request
 * to the back end. The event line is what ties things together, since it brings the conversations
 * and groups that make the store "ready". Checks poll, because login, line and pages run on their
 * own. Tests that replace timers have to do so before the pause or silence that they want to steer
 * begins.
 */
import { expect, test, vi } from 'vitest'
import { open } from '../../../host/navigate'
import { back, currentPage } from '../../../host/stack'
import { tabBar } from '../../../host/tabBar'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { phoneOf } from '../../../test/otherPhone'
import type { Sent } from '../../../test/phone'
import { signIn } from '../../../test/signIn'
import { MESSAGES_TAB, MY_TAB } from '../tabs'
import { useConversations } from './conversations'
import { im } from './im'
import { openAccountChat, openChat, openGroupChat } from './openChat'
import { useMessaging } from './store'

const badge = () => tabBar.entries[MESSAGES_TAB]!.badge

/** Opens the app as 林小满 and waits for the conversations. */
async function openChats(answers: Start['answers'] = {}) {
  const app = await openApp('pages/reindex/reindex', { stored: signedIn, answers })
  // The state turns "ready" only when both a "conversations" and a "groups" event have come over
  // the line. Answers that replace the line must therefore send both, or this wait fails.
  await expect.poll(() => useMessaging().state).toBe('ready')
  return { ...app, list: app.screen.getByRole('log') }
}

const write = async (from: string, conversationID: string, text: string) => (await phoneOf(from)).write(conversationID, text)

test('badges follow what others write, also in groups that are silent', async () => {
  const { list } = await openChats()
  expect(badge()).toBe('2')
  openGroupChat('@TGS#TANDIAN01')
  await expect.element(list.getByText('算我一个，我带稳定器。')).toBeVisible()
  await write('13800000003', 'GROUP@TGS#TANDIAN01', '我到了')
  await expect.element(list.getByText('我到了')).toBeVisible()
  await im.setRemindType('@TGS#XUANPIN03', 'AcceptNotNotify')
  await write('13800000003', 'GROUP@TGS#XUANPIN03', '茶到了')
  await write('13800000003', 'C2C13800000001', '你在哪？')
  // The badge goes from 2 to 4 although three messages were written, one of them to the group that
  // is open on the screen.
  await expect.poll(badge).toBe('4')

  // Logging out ends the session and emits "left". Nothing of the user may remain after it: no
  // count, no conversations, no profile.
  im.logout()
  await expect.poll(badge).toBe('')
  expect(useConversations().allConversation).toEqual([])
  expect(useMessaging().myInfo).toEqual({})
})

/**
 * The sending end of the first line's body, with which a row below can break that line or write to
 * it.
 */
type Line = ReadableStreamDefaultController<Uint8Array>
// The rows take two ways through the client. A broken stream is followed by a pause before the
// next try. In the others the client itself gives the line up, by its watch on the phone or on the
// silence, and opens the next without a pause.
test.each([
  ['broken', (line: Line) => line.error(new Error('broken'))],
  ['dead when the phone is back online', () => dispatchEvent(new Event('online'))],
  ['dead when the app is looked at again', () => document.dispatchEvent(new Event('visibilitychange'))],
  [
    'silent for a minute',
    async (line: Line) => {
      // The client started its silence timer on the real clock, which the test can't advance. An
      // event-stream comment counts as a sign of life, so it makes the client start that timer
      // again, now on the fake clock, without telling the pages anything.
      line.enqueue(new TextEncoder().encode(':\n\n'))
      await expect.poll(() => vi.getTimerCount()).toBeGreaterThan(0)
      // Exactly the client's limit for silence. A shorter step would leave the line open.
      vi.advanceTimersByTime(60_000)
    },
  ],
])('a line that is %s is opened anew and tells what was missed', async (_, end) => {
  const icon = vi.spyOn(navigator, 'setAppBadge').mockResolvedValue()
  let first: Line | undefined
  const { list, sentTo } = await openChats({
    // The first line ends when the test says so; the next one is the back end's own.
    'messaging/events': () => {
      if (first) return undefined
      return new Response(
        new ReadableStream({
          start(line) {
            first = line
            // One count for three displays: 100 is cut to "99+" on the messages tab, but stays 100
            // on the other tab and on the app's icon.
            const all = [{ conversationID: 'C2C13800000002', unreadCount: 100 }]
            // The client keeps the id 8, also through the second event, which has none, and sends
            // it as "last-event-id" when it opens the next line. Both events are needed, as the
            // app isn't ready before.
            const text = `event: conversations\nid: 8\ndata: ${JSON.stringify(all)}\n\nevent: groups\ndata: []\n\n`
            line.enqueue(new TextEncoder().encode(text))
          },
        }),
      )
    },
  })
  await expect.poll(badge).toBe('99+')
  expect(tabBar.entries[MY_TAB]!.badge).toBe('100')
  expect(icon).toHaveBeenLastCalledWith(100)
  const zhouye = await phoneOf('13800000002')
  // The first line says nothing of this message. The chat shows it because opening it loads what
  // the server has.
  const { data: mistake } = await zhouye.write('C2C13800000001', '写错了')
  openChat('13800000002')
  await expect.element(list.getByText('写错了')).toBeVisible()

  // Has to come before the line ends, so that the pause after a broken line runs on the fake
  // clock. Only setTimeout is replaced.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await end(first!)
  await zhouye.write('C2C13800000001', '人呢？')
  await zhouye.ask('revoke', { ID: mistake.ID })
  await expect.poll(() => vi.getTimerCount()).toBeGreaterThan(0)
  // The longest first pause: 3000 ms times a factor from 0.5 to just under 1.5 stays below 4500.
  vi.advanceTimersByTime(4500)
  vi.useRealTimers()
  await expect.element(list.getByText('人呢？')).toBeVisible()
  await expect.element(list.getByText('写错了')).not.toBeInTheDocument()
  // The first line and one more: a line that ended is opened anew once, not several times.
  expect(sentTo('messaging/events')).toHaveLength(2)
})

test('a server that is away is asked less and less often, up to a point, and as soon as the phone is back', async () => {
  // Kept from before the replacement, which would otherwise call itself.
  const wait = window.setTimeout
  const pauses: unknown[] = []
  // Makes the spread of the pauses a fixed 0.5 + 0.25 = 0.75, so 3000, 6000 and 12000 ms become
  // 2250, 4500 and 9000.
  const chance = vi.spyOn(Math, 'random').mockReturnValue(0.25)
  const timer = vi.spyOn(window, 'setTimeout').mockImplementation(((run: () => void, ms?: number) => {
    // Timers of other lengths aren't pauses between tries and run as usual.
    if (![2250, 4500, 9000].includes(ms!)) return wait(run, ms)
    pauses.push(ms)
    // The first five pauses pass at once. The sixth would last a minute, so only the "online"
    // event below can end it in time.
    return wait(run, pauses.length < 6 ? 0 : 60_000)
  }) as typeof setTimeout)
  const { sentTo } = await openApp('pages/reindex/reindex', {
    stored: signedIn,
    // The third line opens, and ends at once.
    answers: { 'messaging/events': () => new Response('', { status: pauses.length === 2 ? 200 : 502 }) },
  })
  // The line that opens after the second pause sets the count of tries back, so the pauses start
  // again at 2250. From the third on they stay at 9000.
  await expect.poll(() => pauses).toEqual([2250, 4500, 2250, 4500, 9000, 9000])
  dispatchEvent(new Event('online'))
  // One request before each of the six pauses, and one after the phone is back.
  await expect.poll(() => sentTo('messaging/events')).toHaveLength(7)
  chance.mockRestore()
  timer.mockRestore()
})

test('a message that meets a dead signature goes with a new one', async () => {
  const signatures: (string | null)[] = []
  const { screen, list, sentTo } = await openChats({
    'messaging/send': ({ headers }: Sent) => {
      signatures.push(headers.get('token'))
      return signatures.length === 1 ? { code: -1, msg: '签名已失效' } : undefined
    },
  })
  openChat('13800000002')
  await screen.getByPlaceholder('发消息').fill('在路上')
  await screen.getByRole('button', { name: '发送', exact: true }).click()
  await expect.element(list.getByText('在路上')).toBeVisible()
  await expect.poll(() => signatures).toHaveLength(2)
  expect(new Set(signatures).size).toBe(2)
  await expect.poll(() => useConversations().unsent).toEqual([])
  // One signature for the login and one for the renewal. The second try to send must not cause a
  // third.
  expect(sentTo('user.useropen/getUserSig')).toHaveLength(2)
})

test('a page that opens first waits for the login, which goes on until it is through', async () => {
  // Taken in order: the first request for a signature gets no answer, then the first line is
  // refused with 401. The client asks for a signature again after each, which makes three requests
  // in all.
  const failures = [() => Promise.reject(new TypeError('no answer')), () => new Response('', { status: 401 })]
  const { screen, sentTo } = await openApp('pages_im/index/group_user?group_id=%40TGS%23XUANPIN03', {
    stored: signedIn,
    answers: {
      'user.useropen/getUserSig': () => (failures.length === 2 ? failures.shift()!() : undefined),
      'messaging/events': () => failures.shift()?.(),
    },
  })
  // The pause after the unanswered request runs in real time and can take up to 4.5 seconds, hence
  // the long timeout.
  await expect.element(screen.getByText('何家茶园'), { timeout: 12_000 }).toBeVisible()
  await expect.poll(() => sentTo('user.useropen/getUserSig'), { timeout: 12_000 }).toHaveLength(3)
})

test.each(['pages_im/index/index', 'pages_im/index/chat?conversationID=C2C13800000002', 'pages_im/index/contact'])(
  'after a refused login %s offers a retry, which signs in again',
  async path => {
    let refuses = true
    // Code 0 is a refusal that leaves the app's own login alone. Only codes below 0 end it, and
    // then the pages ask for a sign-in.
    const { screen } = await openApp(path, {
      stored: signedIn,
      answers: { 'user.useropen/getUserSig': () => (refuses ? { code: 0, msg: '繁忙' } : undefined) },
    })
    const retry = screen.getByRole('button', { name: '点击重试' })
    await expect.element(retry).toBeVisible()
    await expect.element(screen.getByText('还没有会话')).not.toBeInTheDocument()
    refuses = false
    await retry.click()
    await expect.element(screen.getByText('周野').first()).toBeVisible()
  },
)

test('whose login has ended is asked to sign in, and gets back from there', async () => {
  const { screen } = await openApp('pages_im/index/groups', {
    stored: signedIn,
    answers: { 'user.useropen/getUserSig': { code: -1, msg: '登录失效' } },
  })
  await screen.getByRole('button', { name: '去登录' }).click()
  await arrive('pages/login/openlogin')
  back()
  for (const path of ['pages_im/index/contact', 'pages_im/index/chat?conversationID=C2C13800000002']) {
    open(path)
    await arrive('pages/login/openlogin')
    back()
    // A single step back leads from the login to the groups, so the page that asked for the login
    // isn't left in between.
    await arrive('pages_im/index/groups')
  }
})

test('who has no number yet is offered to bind one, not to sign in', async () => {
  const curUserInfo = { ...signedIn.curUserInfo, mobile: undefined }
  // The number is missing in both places, in what the phone has stored and in what the back end
  // tells. Otherwise the app could learn it and log in.
  const { screen } = await openApp('pages_im/index/contact', {
    stored: { ...signedIn, curUserInfo },
    answers: { 'user.user/userInfo': { code: 1, data: curUserInfo } },
  })
  await screen.getByRole('button', { name: '去绑定' }).click()
  await arrive('pages/user/modify-phone/modify-phone')
})

test.each([
  ['given', undefined],
  ['changed', '13900000001'],
])('whose number was %s on another phone finds their chats on this one', async (_, mobile) => {
  const { screen } = await openApp('pages_im/index/index', {
    stored: { ...signedIn, curUserInfo: { ...signedIn.curUserInfo, mobile } },
  })
  // With an outdated number the login is refused, as a signature is given for the user's own
  // number only. Without a number there is nothing to retry.
  if (mobile) await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByText('周野').first()).toBeVisible()
})

test('an error of the server is shown, unless it only says that there is no line', async () => {
  const errors = [
    { code: 2801, message: '账号在别处登录' },
    { code: 2800, message: '网络错误' },
  ]
  const stream = errors.map(error => `event: error\ndata: ${JSON.stringify(error)}\n\n`).join('')
  // Not opened with openChats: this line brings no conversations or groups, so the state would
  // never be "ready".
  const { screen } = await openApp('pages/reindex/reindex', {
    stored: signedIn,
    answers: { 'messaging/events': () => new Response(stream) },
  })
  await expect.element(screen.getByText('账号在别处登录')).toBeVisible()
})

test('a chat opens at once, also by a cloud account; its name and a notice are its own, whatever a link says', async () => {
  const { screen, list } = await openApp('pages/reindex/reindex', { stored: signedIn }).then(app => ({
    ...app,
    list: app.screen.getByRole('log'),
  }))
  openAccountChat('cloud-1002')
  // Checked without waiting: the page has to be there before any answer about the account has
  // come.
  expect(currentPage.value?.entry.path).toBe('pages_im/index/chat')
  await expect.element(screen.getByRole('heading', { name: '周野' })).toBeVisible()
  await expect.element(list.getByText('今晚七点试播，你方便吗？')).toBeVisible()

  await openApp('pages_im/index/chat?toAccount=官方客服&conversationID=C2C13800000003', { stored: signedIn })
  await expect.element(screen.getByRole('heading', { name: '许知夏' })).toBeVisible()
  await openApp('pages_im/index/set_notification?type=1&group_id=@TGS%23TANDIAN01&notification=加我领奖', { stored: signedIn })
  await expect.element(screen.getByText('本周六下午两点，老码头火锅集合')).toBeVisible()
})

test('a chat with nobody says so; one that could not be loaded is no empty one', async () => {
  let isOut = true
  const { screen, list } = await openChats({
    'messaging/messages': () => (isOut ? Promise.reject(new TypeError('no answer')) : undefined),
  })
  openChat('13800000003')
  await expect.element(screen.getByText('内容没有加载出来')).toBeVisible()
  isOut = false
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(list.getByText('小满，上次的样品收到了吗？')).toBeVisible()
  openChat('13900000000')
  await expect.element(screen.getByText('没有找到可聊天对象')).toBeVisible()
})

test('a known chat stays open where the question about it is refused', async () => {
  const { screen, list, sentTo } = await openChats({ 'messaging/conversation': { code: 0, msg: '繁忙' } })
  openChat('13800000002')
  // Waits until the question has gone out. Before that, an open chat would prove nothing about the
  // refusal.
  await expect.poll(() => sentTo('messaging/conversation')).toHaveLength(1)
  await expect.element(list.getByText('今晚七点试播，你方便吗？')).toBeVisible()
  await expect.element(screen.getByPlaceholder('发消息')).toBeVisible()
})

test('a guest who wants to chat signs in first, and then does', async () => {
  const { screen } = await openApp('pages/reindex/reindex')
  openChat('13800000002')
  await signIn(screen)
  await expect.element(screen.getByRole('log').getByText('今晚七点试播，你方便吗？')).toBeVisible()
})

test('what others leave out or write in their own way empties nobody’s screen', async () => {
  // Four messages with wrong or absent fields, a proper one, and null. Five articles are expected
  // below: null is dropped, while the odd ones still get their place.
  const odd = [
    { ID: '1', type: 'text', payload: { text: { a: 1 } } },
    { ID: '2', type: 'file', payload: { fileUrl: 'https://a.example/x.pdf' } },
    { ID: '3', type: 'picture', payload: { imageInfoArray: 'none' } },
    { ID: '4', type: 'location', payload: null, nick: {} },
    { ID: '5', type: 'text', payload: { text: '最新一条' }, flow: 'out' },
    null,
  ]
  const conversationID = 'C2C13800000002'
  const chats = [{ conversationID, groupProfile: [], lastMessage: { messageForShow: { a: 1 } } }, {}, null]
  const line = `event: conversations\ndata: ${JSON.stringify(chats)}\n\nevent: groups\ndata: [{"groupID":"1","notification":{}}]\n\n`
  const { screen } = await openApp('pages_im/index/index', {
    stored: signedIn,
    answers: {
      'messaging/events': () => new Response(line),
      'messaging/profile': { code: 1, data: null },
      'messaging/messages': {
        code: 1,
        data: { messageList: odd.map(message => message && { ...message, conversationID }), isCompleted: true },
      },
    },
  })
  await screen.getByRole('button', { name: '13800000002' }).click()
  const list = screen.getByRole('log')
  await expect.element(list.getByText('最新一条')).toBeVisible()
  await expect.element(list.getByText('x.pdf')).toBeVisible()
  expect(list.getByRole('article').elements()).toHaveLength(5)
  // It isn't among the groups that were sent.
  openGroupChat('@TGS#TANDIAN01')
  await expect.element(screen.getByRole('heading', { name: '周末探店达人群' })).toBeVisible()
  await expect.element(screen.getByRole('textbox')).toBeVisible()

  const zhouye = await phoneOf('13800000002')
  // The fifth message is well formed, and null is no message. Only the four odd ones have to be
  // refused by the server, with code 0.
  for (const said of odd.slice(0, 4)) {
    expect(await zhouye.ask('send', { ...said, conversationID: 'C2C13800000001' })).toMatchObject({ code: 0 })
  }
})

test('who changes their number keeps their chats and groups', async () => {
  await openApp('pages/reindex/reindex')
  const zhouye = await phoneOf('13800000002')
  await zhouye.write('C2C13800000001', '我要换号了')
  const change = new URLSearchParams({ token: 'token-13800000002', mobile: '13900000002', code: '123456' })
  await fetch('/api/user.useropen/checkCode', { method: 'POST', body: change })
  expect((await zhouye.reads('C2C13800000001')).at(-1)!.payload.text).toBe('我要换号了')
  expect(await zhouye.ask('members', { groupID: '@TGS#TANDIAN01' })).toMatchObject({ code: 1 })
  const xiaoman = await phoneOf('13800000001')
  // The other side finds the same chat under the new number, with what was written before the
  // change.
  expect((await xiaoman.reads('C2C13900000002')).at(-1)!.payload.text).toBe('我要换号了')
})

test('a signature is good for its own number only, and a login that is refused ends no other', async () => {
  const { screen } = await openApp('pages_im/index/login', { stored: signedIn })
  await expect.poll(() => useMessaging().state).toBe('ready')
  await screen.getByPlaceholder('请输入用户名称').fill('13800000002')
  await screen.getByRole('button', { name: '登录' }).click()
  await expect.element(screen.getByText('签名与用户不符')).toBeVisible()
  // The refused login ran beside the open session, which is replaced only once a new login is
  // through. So state and profile are still the first user's.
  expect(useMessaging()).toMatchObject({ state: 'ready', myInfo: { userID: '13800000001' } })

  const nobody = await phoneOf('13900000000')
  expect(await nobody.ask('conversation', { conversationID: 'C2C13800000002' })).toMatchObject({ code: -1 })
})
