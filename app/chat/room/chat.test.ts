/*
 * Drives the chat in a browser page by clicks, typing and pointer events, while phoneOf acts for
 * the people on the other side. Tests hand openApp answers for requests by name: undefined lets
 * the usual reply through, an object or a rejection replaces it, and a promise holds it back,
 * which fixes the order in which things happen. Locators look their element up anew at each use,
 * so one that was made early still works after pages have changed. Where nothing should happen,
 * im.profile() often serves as a round trip that gives a wrong effect the time to show.
 */
import { expect, test, vi } from 'vitest'
import { userEvent, type Locator } from 'vitest/browser'
import { back, currentPage } from '../../../host/stack'
import { tabBar } from '../../../host/tabBar'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { phoneOf } from '../../../test/otherPhone'
import { holdPhoto, photo } from '../../../test/photo'
import { signIn } from '../../../test/signIn'
import { useConversations } from '../../shell/messaging/conversations'
import { im } from '../../shell/messaging/im'
import { openChat } from '../../shell/messaging/openChat'
import { useMessaging } from '../../shell/messaging/store'
import { kept } from '../../shell/session'
import { MESSAGES_TAB } from '../../shell/tabs'

/** 林小满 opens a chat from the messages tab. */
async function openChatWith(name: string, answers: Start['answers'] = {}) {
  // The caller's answers are in place before the app starts, so they also cover the requests that
  // it makes while opening.
  const app = await openApp('pages_im/index/index', { stored: signedIn, answers })
  const { screen } = app
  await screen.getByRole('button', { name }).first().click()
  await arrive('pages_im/index/chat')
  const field = screen.getByRole('textbox')
  return {
    ...app,
    list: screen.getByRole('log'),
    // The name has to match exactly: without that, the button of a failed message, 发送失败，点击重发,
    // would match 发送 as well.
    write: async (text: string) => {
      await field.fill(text)
      await screen.getByRole('button', { name: '发送', exact: true }).click()
    },
  }
}

/**
 * Finds the whole article by a piece of its text, so that its read mark, links and pictures can be
 * looked up inside it.
 */
const message = (list: Locator, text: string) => list.getByRole('article').filter({ hasText: text })

/**
 * The events bubble because the recorder listens for pointerup on the window, not on the button.
 * How long the press lasts decides what it means: the default of 600 ms is a long press, and the
 * voice test passes its own times.
 */
const hold = async (element: Element, ms = 600) => {
  const place = { bubbles: true, cancelable: true, pointerId: 1, isPrimary: true, button: 0 }
  element.dispatchEvent(new PointerEvent('pointerdown', place))
  await new Promise(done => setTimeout(done, ms))
  element.dispatchEvent(new PointerEvent('pointerup', place))
}

test('two people chat with each other', async () => {
  const { screen, list, write } = await openChatWith('周野')
  const zhouye = await phoneOf('13800000002')
  await expect.element(list.getByText('今晚七点试播，你方便吗？')).toBeVisible()

  await screen.getByRole('button', { name: '表情' }).click()
  await screen.getByRole('button', { name: '[玫瑰]' }).click()
  await write('方便的[玫瑰]看 https://a.example/1?x=1&y=2 这里')
  await expect.element(message(list, '方便的').getByText('未读')).toBeVisible()
  await expect.element(message(list, '方便的').getByRole('link')).toHaveAttribute('href', 'https://a.example/1?x=1&y=2')
  await expect.element(message(list, '方便的').getByRole('img', { name: '[玫瑰]' })).toBeVisible()
  // A conversation between two is named after the other side, so on the peer's phone it carries
  // the number of the user who is signed in here.
  await zhouye.ask('setRead', { conversationID: 'C2C13800000001' })
  await expect.element(message(list, '方便的').getByText('已读')).toBeVisible()

  const field = screen.getByRole('textbox')
  await field.fill('几点')
  // Enter sends nothing here: the next word joins the same message, and the locator below counts
  // the line break between them as a blank.
  await userEvent.keyboard('{Enter}')
  // The last word is still being spelled out.
  field.element().dispatchEvent(new CompositionEvent('compositionstart', { bubbles: true }))
  await userEvent.keyboard('到')
  await screen.getByRole('button', { name: '发送' }).click()
  await expect.element(message(list, '几点 到')).toBeVisible()
  await expect.element(field).toHaveValue('')
  await zhouye.write('C2C13800000001', '那七点见')
  await expect.element(list.getByText('那七点见')).toBeVisible()
  // Nothing is read under another page, nor while the app is out of sight.
  const visibility = vi.spyOn(document, 'visibilityState', 'get')
  const turn = (state: DocumentVisibilityState) => {
    // The state changes before the event goes out, since listeners read it when they are called.
    visibility.mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  // Three ways to be away with the chat still open: under its details, under a profile, and with
  // the document hidden. In each round one message has to raise the badge to 1, and coming back
  // has to clear it.
  for (const [leave, comeBack] of [
    [() => screen.getByRole('button', { name: '聊天详情' }).click(), back],
    [() => screen.getByRole('button', { name: '查看资料' }).click(), back],
    [() => turn('hidden'), () => turn('visible')],
  ] as const) {
    await leave()
    await zhouye.write('C2C13800000001', '带上相机')
    await expect.poll(() => tabBar.entries[MESSAGES_TAB]!.badge).toBe('1')
    // The poll above is content with the first 1 that it sees. After a round trip the badge must
    // still be 1, which shows that the message wasn't marked as read a moment later.
    await im.profile()
    expect(tabBar.entries[MESSAGES_TAB]!.badge).toBe('1')
    comeBack()
    await expect.poll(() => tabBar.entries[MESSAGES_TAB]!.badge).toBe('')
  }
  visibility.mockRestore()
  back()
  await expect.poll(() => tabBar.entries[MESSAGES_TAB]!.badge).toBe('')

  const zhixia = await phoneOf('13800000003')
  await zhixia.write('C2C13800000001', '周末有空吗')
  await expect.poll(() => tabBar.entries[MESSAGES_TAB]!.badge).toBe('1')
  // The first row that bears either name has to be the one with the newest message, so this checks
  // the order of the list as well as its preview.
  await expect.element(screen.getByRole('button', { name: /许知夏|周野/ }).first()).toHaveTextContent('周末有空吗')
  await expect.element(screen.getByText('周野：算我一个，我带稳定器。')).toBeVisible()
})

test('nothing that a peer sends is more than letters in the page', async () => {
  const { list } = await openChatWith('周野')
  const zhouye = await phoneOf('13800000002')
  // The third has http addresses, but its letters differ from where it leads, and the anchor
  // pattern takes a link only if both are the same. The others have no http address at all.
  const texts = [
    '<img src=x onerror=alert(1)>',
    '<a href=javascript:alert(1)>javascript:alert(1)</a>',
    '<a href=https://good.example>https://bad.example</a>',
    'file:///etc/secret.pdf',
  ]
  for (const text of texts) await zhouye.write('C2C13800000001', text)
  for (const text of texts) await expect.element(list.getByText(text, { exact: true })).toBeInTheDocument()
  // elements() doesn't wait, so this count means something only after the loop above has seen the
  // four texts in the list.
  expect(list.getByRole('link').elements()).toHaveLength(0)
})

test('a message that fails says so and is sent again, also after the user was elsewhere', async () => {
  let broken = true
  let release = () => {}
  // While this is empty, pop() gives undefined and a send goes through at once. A promise in it
  // holds the next send until release is called.
  const gates: Promise<void>[] = []
  const { screen, list, write } = await openChatWith('周野', {
    'messaging/send': () => (broken ? { code: 0, msg: '繁忙' } : gates.pop()),
  })
  await write('在路上了')
  const again = screen.getByRole('button', { name: '发送失败，点击重发' })
  await expect.element(again).toBeVisible()
  back()
  // The page is opened afresh, so the failed message has to come from what is kept outside it.
  await screen.getByRole('button', { name: '周野' }).first().click()
  await expect.element(message(list, '在路上了')).toBeVisible()
  broken = false
  const zhouye = await phoneOf('13800000002')
  await zhouye.write('C2C13800000001', '到哪了')
  await expect.element(message(list, '到哪了')).toBeVisible()
  // With the reply held back, the failure mark has to go when the user clicks, not when the send
  // succeeds.
  gates.push(new Promise(open => (release = open)))
  await again.click()
  await expect.element(again).not.toBeInTheDocument()
  release()
  // The message was written before 到哪了 but sent again after it, so it moves to the end of the list
  // here, as it does on the peer's phone below.
  await expect.element(list.getByRole('article').last().getByText('未读')).toBeVisible()
  expect((await zhouye.reads('C2C13800000001')).at(-1)!.payload.text).toBe('在路上了')
})

// The last column counts the messages that still wait after the new login: 1 for the writer, 0 for
// somebody else.
test.each([
  ['is sent by its writer once they have signed in again', '13800000001', 1],
  ['goes to nobody else who signs in', '13800000003', 0],
])('a message that failed before the login ended %s', async (_, mobile, count) => {
  let fails = true
  let hasEnded = false
  const { screen, write, sentTo } = await openChatWith('周野', {
    'messaging/send': () => (fails ? { code: 0, msg: '繁忙' } : undefined),
    'messaging/events': () => (hasEnded ? new Response('', { status: 401 }) : undefined),
    'user.useropen/getUserSig': () => (hasEnded ? { code: -1, msg: '登录失效' } : undefined),
  })
  await write('在路上了')
  const again = screen.getByRole('button', { name: '发送失败，点击重发' })
  await expect.element(again).toBeVisible()
  hasEnded = true
  // Being online again makes the app ask for events. The 401 and the refused signature together
  // then leave it signed out.
  dispatchEvent(new Event('online'))
  await expect.poll(() => useMessaging().state).toBe('signedOut')
  // Both are reset before the login, which needs a signature that is granted.
  fails = hasEnded = false
  await again.click()
  await signIn(screen, mobile)
  await expect.poll(() => useMessaging().state).toBe('ready')
  expect(useConversations().unsent).toHaveLength(count)
  if (count) await again.click()
  await expect.poll(() => useConversations().unsent).toEqual([])
  // The first send failed, and the click while signed out adds none. So the writer ends with 1 + 1
  // = 2 requests and somebody else with 1 + 0 = 1.
  expect(sentTo('messaging/send')).toHaveLength(1 + count)
})

test('a chat that was opened while there was no line loads once it is back', async () => {
  let line = false
  // A rejected TypeError is what fetch gives when there is no network, unlike a reply that reports
  // an error.
  const answer = () => (line ? undefined : Promise.reject(new TypeError('no line')))
  const { screen } = await openApp('pages_im/index/chat?conversationID=C2C13800000002', {
    stored: signedIn,
    answers: { 'messaging/events': answer, 'messaging/conversation': answer, 'messaging/messages': answer },
  })
  await expect.element(screen.getByRole('button', { name: '点击重试' })).toBeVisible()
  // Nobody clicks the retry button: the chat has to load by itself.
  line = true
  await expect.element(screen.getByText('今晚七点试播，你方便吗？')).toBeVisible()
})

test('messages arrive in the order in which they were written, and wait for none of an earlier login', async () => {
  let release = () => {}
  // pop() takes from the end: the first send waits for release, the second would pass at once, and
  // the third never gets an answer. Later ones find the list empty and pass.
  const gates = [new Promise<void>(() => {}), undefined, new Promise<void>(open => (release = open))]
  const { write, sentTo } = await openChatWith('周野', {
    'messaging/send': () => gates.pop(),
  })
  await write('第一句')
  await write('第二句')
  // Both messages are written by now. If the second didn't wait for the first, it would have
  // arrived before it.
  release()
  const zhouye = await phoneOf('13800000002')
  const written = async () => (await zhouye.reads('C2C13800000001', 2)).map(({ payload }) => payload.text)
  await expect.poll(written).toEqual(['第一句', '第二句'])

  await write('没有回音')
  // The third request must be on its way before the logout, or there would be nothing left hanging
  // for the next login to wait for.
  await expect.poll(() => sentTo('messaging/send')).toHaveLength(3)
  im.logout()
  await im.login('13800000001')
  await write('第三句')
  // The unanswered message is missing here, and the one after it got through although the earlier
  // send never ended.
  await expect.poll(written).toEqual(['第二句', '第三句'])
})

test('a picture and a file are sent, a file is known by its name, and a video that cannot be played says so', async () => {
  const { screen, list } = await openChatWith('周野')
  const more = screen.getByRole('button', { name: '更多' })
  await more.click()
  // A real PNG of 40 by 20, so that createImageBitmap can read its size for the message.
  const canvas = new OffscreenCanvas(40, 20)
  canvas.getContext('2d')!.fillRect(0, 0, 40, 20)
  await userEvent.upload(
    screen.getByLabelText('上传图片'),
    new File([await canvas.convertToBlob()], 'a.png', { type: 'image/png' }),
  )
  await expect.element(list.getByRole('article').last().getByText('未读')).toBeVisible()
  await more.click()
  await userEvent.upload(screen.getByLabelText('上传文件'), new File(['x'], '脚本.pdf', { type: 'application/pdf' }))
  await expect.element(list.getByRole('button', { name: '脚本.pdf' })).toBeVisible()
  const zhouye = await phoneOf('13800000002')
  // The file counts as a text: fileMessage sends the address of a stored file that way and keeps
  // the type file for blob: addresses.
  await expect
    .poll(async () => (await zhouye.reads('C2C13800000001')).map(({ type }) => type))
    .toEqual(['text', 'picture', 'text'])
  expect((await zhouye.reads('C2C13800000001')).at(-1)!.payload.text).toMatch(/^http.*\.pdf$/)

  const payload = { videoUrl: `${location.origin}/gone.mp4`, videoFormat: 'mp4' }
  await zhouye.ask('send', { ID: 'film', conversationID: 'C2C13800000001', type: 'video', payload })
  await screen.getByRole('button', { name: '播放视频' }).click()
  await expect.element(screen.getByText('视频无法播放')).toBeVisible()
})

test('a picture that takes long goes to the chat that it was chosen in, and to nobody once its sender has logged out', async () => {
  let store: (answer: object) => void
  const { screen, sentTo } = await openChatWith('周野', {
    'file.upload/image': () => new Promise(answer => (store = answer)),
  })
  const stored = { code: 1, data: { file_path: 'https://a.example/a.png' } }
  async function begin(count: number) {
    await screen.getByRole('button', { name: '更多' }).click()
    await userEvent.upload(screen.getByLabelText('上传图片'), new File(['x'], 'a.png', { type: 'image/png' }))
    // Waits for the request because store is set only when it comes in. Called sooner, it would be
    // undefined in the first round and the first upload's in the second.
    await expect.poll(() => sentTo('file.upload/image')).toHaveLength(count)
  }
  await begin(1)
  openChat('13800000003')
  await expect.element(screen.getByText('小满，上次的样品收到了吗？')).toBeVisible()
  // The upload ends while another chat is open, yet the message must go to the chat where the
  // picture was chosen.
  store!(stored)
  await expect.poll(() => sentTo('messaging/send').map(({ data }) => data.conversationID)).toEqual(['C2C13800000002'])

  await begin(2)
  im.logout()
  // The same account signs in again, so comparing users wouldn't be enough: the picture belongs to
  // a login that has ended.
  await im.login('13800000001')
  store!(stored)
  await im.profile()
  expect(sentTo('messaging/send')).toHaveLength(1)
})

test('a photo that is still being made ready goes to its own chat, and nowhere once somebody else has signed in', async () => {
  const { screen, sentTo } = await openChatWith('周野')
  async function begin(name: string) {
    await screen.getByRole('button', { name: '更多' }).click()
    const file = await photo(name)
    const held = holdPhoto()
    await userEvent.upload(screen.getByLabelText('上传图片'), file)
    // begin returns while the photo is still held, and the function that it gives back lets the
    // work go on.
    return held()
  }
  let letGo = await begin('a.jpg')
  openChat('13800000003')
  await expect.element(screen.getByText('小满，上次的样品收到了吗？')).toBeVisible()
  letGo()
  await expect.poll(() => sentTo('messaging/send').map(({ data }) => data.conversationID)).toEqual(['C2C13800000002'])

  letGo = await begin('b.jpg')
  // The stored user changes without a logout, so the check can't rest on the messaging connection
  // having closed.
  kept.set('user_id', '2')
  letGo()
  await new Promise(resolve => setTimeout(resolve, 200))
  // The one upload is that of a.jpg. The second photo is dropped even before it is uploaded, and
  // as that can't be polled for, a fixed wait comes first.
  expect(sentTo('file.upload/image')).toHaveLength(1)
})

test('a conversation is deleted once that is confirmed', async () => {
  const { screen } = await openApp('pages_im/index/index', { stored: signedIn })
  const row = screen.getByRole('button', { name: /^何家茶园/ })
  // The second round starts by looking for the row again, which proves that 取消 deleted nothing.
  for (const answer of ['取消', '确定']) {
    await expect.element(row).toBeVisible()
    await hold(row.element())
    await screen.getByRole('button', { name: answer }).click()
    await im.profile()
  }
  await expect.element(row).not.toBeInTheDocument()
})

test('what is pinned reads so when the page opens again', async () => {
  const { screen } = await openChatWith('周野')
  const pin = screen.getByRole('switch')
  await screen.getByRole('button', { name: '聊天详情' }).click()
  await pin.click()
  // The notice shows that the change was made. Going back before it could reopen the page with the
  // old state.
  await expect.element(screen.getByText('置顶成功')).toBeVisible()
  back()
  await screen.getByRole('button', { name: '聊天详情' }).click()
  await expect.element(pin).toHaveAttribute('aria-checked', 'true')
})

test('older messages come above without a jump, and none that was taken back meanwhile', async () => {
  let release = () => {}
  const gate = new Promise<void>(open => (release = open))
  const app = await openApp('pages_im/index/index', {
    stored: signedIn,
    answers: {
      'messaging/messages': async ({ data }, say) => {
        // The page is fetched before the gate, so it still holds the message that is taken back
        // while it waits. The list has to leave that message out by itself.
        const page = await say()
        // Requests for older messages name the one to go on from. The first page doesn't, and
        // comes without delay.
        if (data.nextReqMessageID) await gate
        return page
      },
    },
  })
  const zhixia = await phoneOf('13800000003')
  const { data: mistake } = await zhixia.write('C2C13800000001', '写错了')
  for (let day = 1; day <= 20; day++) await zhixia.write('C2C13800000001', `第${day}天`)
  await app.screen.getByRole('button', { name: '许知夏' }).click()
  const list = app.screen.getByRole('log')
  await expect.element(list.getByText('第20天')).toBeVisible()
  const scroller = list.element().parentElement!
  // The browser cuts this down to the farthest place there is, which is the oldest row loaded so
  // far.
  scroller.scrollTo({ top: -10_000 })
  const place = () => Math.round(list.getByText('第8天').element().getBoundingClientRect().top)
  await expect.poll(place).toBeGreaterThan(0)
  // The rows that the view has jumped over get their heights.
  let before = 0
  // The left side is read before the assignment on the right, so this compares the last position
  // with the new one and is true once two polls in a row agree.
  await expect.poll(() => before === (before = place())).toBe(true)
  await zhixia.ask('revoke', { ID: mistake.ID })
  await im.profile()
  release()
  await expect.element(list.getByText('小满，上次的样品收到了吗？')).toBeInTheDocument()
  await expect.element(list.getByText('写错了')).not.toBeInTheDocument()
  // The older rows are in the list by now, and the row of the eighth day must not have moved by a
  // pixel.
  expect(place()).toBe(before)
})

test('a voice message goes out when the button was held long enough', async () => {
  const { screen, list } = await openChatWith('周野')
  const listen = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  // A stream from an AudioContext stands in for the microphone: it is silent, but MediaRecorder
  // can record it.
  listen.mockImplementation(() => Promise.resolve(new AudioContext().createMediaStreamDestination().stream))
  await screen.getByRole('button', { name: '语音', exact: true }).click()
  const speak = screen.getByRole('button', { name: '按住 说话' })
  await hold(speak.element(), 300)
  await expect.element(screen.getByText('录音时间太短')).toBeVisible()
  // The recorder counts from when it has the stream and wants at least 1000 ms. The 300 above are
  // too few, and 1200 leave 200 for getting the stream.
  await hold(speak.element(), 1200)
  await expect.element(list.getByRole('button', { name: '播放语音' })).toBeVisible()

  listen.mockRejectedValue(new DOMException('', 'NotAllowedError'))
  // The press is over at once, but a refused microphone is dealt with before a short press: the
  // user gets the dialog, and then the text field back.
  await hold(speak.element(), 0)
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByRole('textbox')).toBeVisible()
  listen.mockRestore()
})

test('an own message is copied, taken back and written anew', async () => {
  const { screen, list, write } = await openChatWith('周野')
  await write('八点见')
  await expect.element(message(list, '八点见').getByText('未读')).toBeVisible()
  const words = list.getByText('八点见').element() as HTMLElement
  const tapped = vi.fn()
  // The listener sits on the words themselves, so the click that follows a long press has to be
  // stopped before it gets to them.
  words.addEventListener('click', tapped)
  await hold(words)
  // Letting go would open a picture.
  words.click()
  expect(tapped).not.toHaveBeenCalled()
  await screen.getByRole('menuitem', { name: '撤回' }).click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(list.getByText('你撤回了一条消息')).toBeVisible()
  await screen.getByRole('button', { name: '重新编辑' }).click()
  await expect.element(screen.getByRole('textbox')).toHaveValue('八点见')
})

test('who comes back from another chat finds the first one again', async () => {
  const { screen, list, write } = await openChatWith('周末探店达人群')
  await expect.element(screen.getByText('周末探店达人群(10)')).toBeVisible()
  await list.getByRole('button', { name: '许知夏的头像' }).first().click()
  await screen.getByRole('button', { name: '发送消息' }).click()
  await expect.element(list.getByText('小满，上次的样品收到了吗？')).toBeVisible()
  // Once back over the second chat and once over the profile that led to it.
  back()
  back()
  expect(currentPage.value!.query.toAccount).toBe('周末探店达人群')
  await write('我订位子')
  const zhixia = await phoneOf('13800000003')
  // The group is looked up by its own ID, so this fails if the text went to the chat that was
  // opened in between.
  await expect.poll(async () => (await zhixia.reads('GROUP@TGS#TANDIAN01')).at(-1)!.payload.text).toBe('我订位子')
})
