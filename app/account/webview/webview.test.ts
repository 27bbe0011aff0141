/*
 * Opens the page at HOST with a small page framed in the web app's place, and checks what passes
 * between the two. frameFixture has to run before openApp, so that its observer is there when the
 * iframe appears; the list it returns fills up later and is therefore polled. The tests hold to
 * one order: the framed page announces itself, the token is asked for, and the token goes out
 * after the other messages. The later tests cover the ways out of the page.
 */
import { promiseTimeout } from '@vueuse/core'
import { expect, onTestFinished, test } from 'vitest'
import { open } from '../../../host/navigate'
import { currentPage, openPages } from '../../../host/stack'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { signIn } from '../../../test/signIn'

const HOST = 'pages/miniProgram/index'
const ready = { data: { action: 'initSuccess' } }
const answers = Object.fromEntries(['shop', 'takeaway', 'myPet'].map(name => [`shop_home_tab/${name}/`, {}]))

/** Frames a small page in place of the web app. It posts these, and what it hears comes back. */
function frameFixture(posts: object[], sandbox?: string) {
  // The same array hangs on window, so the framed script can push into it through parent.heard. A
  // sandbox without allow-same-origin cuts off that access, and the list then stays empty.
  const heard: unknown[] = []
  Object.assign(window, { heard })
  const observer = new MutationObserver(() => {
    const frame = document.querySelector('iframe')
    // The observer runs on every change to the page. A frame that has its srcdoc is left alone, as
    // setting it again would reload it and post everything twice.
    if (!frame || frame.srcdoc) return
    // Sandbox flags count from the next load of a frame, so they have to be set before srcdoc
    // starts one.
    if (sandbox) frame.setAttribute('sandbox', sandbox)
    frame.srcdoc = `<script>
      onmessage = ({ data }) => parent.heard.push(JSON.parse(data))
      for (const post of ${JSON.stringify(posts)}) parent.postMessage(post, '*')
    </script>`
  })
  observer.observe(document, { childList: true, subtree: true })
  onTestFinished(() => observer.disconnect())
  return heard
}

const templateId = { name: 'templateId', value: 17 }
/**
 * 'life' and 'movie' expect these strings although the test stores 120.1 and 30.2; of the cases
 * here, only 'takeaway' passes the stored place on.
 */
const hangzhou = { name: 'latandlon', value: { longitude: '120.26457', latitude: '30.18534' } }

test.each([
  ['shop', 'getCountySpecialUserInfo', [templateId]],
  ['takeaway', 'getOmtpUserInfo', [templateId, { name: 'latandlon', value: { longitude: 120.1, latitude: 30.2 } }]],
  ['life', 'getOmtpUserInfo', [hangzhou]],
  ['movie', 'getOmtpUserInfo', [hangzhou, { name: 'movie' }]],
  ['myPet', 'getMiravoUserInfo', []],
  ['jiudian', 'getHotelUserInfo', [{ name: 'jiudian' }]],
])('%s hears its messages in order and once, the token last', async (name, route, messages) => {
  // The unknown action must bring no answer, and the second ready must neither repeat the messages
  // nor ask for another token.
  const heard = frameFixture([{ data: { action: 'other' } }, ready, ready])
  const { sentTo } = await openApp(`${HOST}?page=${name}`, {
    stored: { ...signedIn, latandlon: { longitude: 120.1, latitude: 30.2 } },
    answers,
  })
  await expect.poll(() => heard).toEqual([...messages, { name: 'Authorization', value: expect.any(String) }])
  expect(sentTo(`user.useropen/${route}`)).toHaveLength(1)
})

test('a token whose answer was lost is asked for again', async () => {
  const heard = frameFixture([ready])
  // The first request pops the loss, the next one finds the list empty and gets undefined, so the
  // token can arrive only if the page asks twice.
  const losses = [lost]
  await openApp(`${HOST}?page=myPet`, {
    stored: signedIn,
    answers: { ...answers, 'user.useropen/getMiravoUserInfo': () => losses.pop() },
  })
  await expect.poll(() => heard).toEqual([{ name: 'Authorization', value: expect.any(String) }])
})

test.each([
  ['a guest', { identity: '达人' }],
  ['who was signed in before', { ...signedIn, token: 'ended' }],
])('%s signs in once, for the web app too', async (_, stored) => {
  const heard = frameFixture([ready])
  const { screen } = await openApp('pages/remy/remy', { stored, answers })
  open(HOST, { page: 'myPet' })
  await signIn(screen)
  await expect.poll(() => heard).toEqual([{ name: 'Authorization', value: expect.any(String) }])
  expect(currentPage.value!.entry.path).toBe(HOST)
})

test.each([
  ['another window', [], undefined],
  ['another origin in the frame', [ready], 'allow-scripts'],
])('%s gets no token', async (_, posts, sandbox) => {
  frameFixture(posts, sandbox)
  // Listens before the app opens, since the framed page may post as soon as it loads. Messages
  // without a data field are passed over.
  const arrived = new Promise(resolve => addEventListener('message', ({ data }) => data?.data && resolve(data)))
  const { sentTo } = await openApp(`${HOST}?page=life`, { stored: signedIn, answers })
  await expect.poll(() => document.querySelector('iframe')).toBeTruthy()
  // Posted by the window itself: the content is right, but the source isn't the frame.
  if (!posts.length) window.postMessage(ready, '*')
  expect(await arrived).toEqual(ready)
  // A request that must not happen can't be polled for, so a wrong one gets 200 ms to show up.
  await promiseTimeout(200)
  expect(sentTo('user.useropen/getOmtpUserInfo')).toEqual([])
})

test.each([
  ['a tab', 'pages/remy/remy?from=a', ['pages/remy/remy']],
  [
    'another page',
    'pages/index/agreement?navBarTitle=a',
    ['pages/reindex/reindex', 'pages/index/agreement', 'pages/index/agreement'],
  ],
  ['nowhere', '', ['pages/reindex/reindex']],
])('the capsule leads back to %s', async (_, opener, stack) => {
  const { screen } = await openApp(opener || HOST, { stored: signedIn })
  if (opener) open(HOST)
  await screen.getByRole('button', { name: '关闭' }).click()
  // HOST is gone from each stack. The agreement page is there twice: the one that opened HOST with
  // navBarTitle=a, and a new one on top, whose query is empty.
  expect(openPages().map(page => page.entry.path)).toEqual(stack)
  if (stack.length > 1) expect(currentPage.value!.query).toEqual({})
})

test('pages that the web app went through stay out of the way back', async () => {
  const { screen } = await openApp('pages/remy/remy', { stored: signedIn })
  open(HOST, { page: 'jiudian' })
  const frame = () => document.querySelector('iframe')!.contentWindow!
  await expect.poll(() => frame().document.querySelectorAll('li').length).toBe(2)
  // Each hash adds an entry to the history that frame and app share, so a single step back would
  // only take the frame from 'booking' to 'room'.
  frame().location.hash = 'room'
  frame().location.hash = 'booking'
  await screen.getByRole('button', { name: '关闭' }).click()
  await expect.poll(() => location.hash).toBe('#/pages/remy/remy')
})

test('a web app that does not load is left with a word', async () => {
  frameFixture([])
  const { screen } = await openApp('pages/remy/remy', {
    stored: signedIn,
    answers: { 'shop_home_tab/takeaway/': () => new Response('', { status: 502 }) },
  })
  open(HOST, { page: 'life' })
  await expect.element(screen.getByText('页面加载失败')).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/remy/remy')
})
