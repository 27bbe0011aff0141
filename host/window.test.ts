/*
 * Mounts the phone host in a real browser with a single page entry and checks what it passes on to
 * the page and what it does to pictures. `open` mounts it, `opened` waits until the content can be
 * seen, and a test then works on the scroller of `currentPage`. `Listener` writes what it is told
 * to `heard`, which the tests share, so they have to run one after another.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { createApp, defineComponent, h } from 'vue'
import { onPullDown, onReachBottom, onTitleButton, onTitleSearch } from './page'
import PhoneHost from './PhoneHost.vue'
import type { PageEntry } from './registry'
import { back, currentPage, push } from './stack'

const heard: unknown[][] = []
const Listener = defineComponent(() => {
  onTitleButton((...values) => heard.push(['button', ...values]))
  onTitleSearch((...values) => heard.push(['search', ...values]))
  onReachBottom(() => heard.push(['bottom']))
  onPullDown(() => heard.push(['pulled']))
  return () => h('div', { style: 'height: 2000px' }, 'content')
})

/**
 * Each `open` puts its own cleanup here. The hook reads the variable only when it runs; handed
 * `end` itself, it would keep the empty function.
 */
let end = () => {}
afterEach(() => end())

/**
 * `entry` is spread last, so a test can replace the component too.
 */
function open(entry: Partial<PageEntry>) {
  heard.length = 0
  history.replaceState(null, '', '#')
  const component = () => Promise.resolve({ default: Listener })
  const entries = [{ path: 'here', title: '订单', component, ...entry }]
  const root = document.body.appendChild(document.createElement('div'))
  const app = createApp(PhoneHost, { pages: { entries, tabs: [], home: () => 'here' } })
  app.mount(root)
  end = () => {
    app.unmount()
    root.remove()
  }
}
const opened = () => expect.element(page.getByText('content')).toBeVisible()

test('the bar hands its buttons and its search to the page', async () => {
  open({ bar: { buttons: [{ text: '明细' }, { text: '设置' }], search: { placeholder: '请输入关键字' } } })
  await opened()
  await page.getByRole('button', { name: '设置' }).click()
  await page.getByPlaceholder('请输入关键字').fill('茶')
  // Unlike `submit()`, this fires the submit event. Filling the field has already reported the
  // same text with false.
  currentPage.value!.scroller!.parentElement!.querySelector('form')!.requestSubmit()
  expect(heard).toEqual([
    ['button', 1, '设置'],
    ['search', '茶', false],
    ['search', '茶', true],
  ])
})

test('the bottom is reached once, not at each step near it, and again once the page has grown', async () => {
  open({})
  await opened()
  const { scroller } = currentPage.value!
  // Scroll events go out as a frame is rendered. Without the wait, several positions would merge
  // into the last.
  async function scrollTo(...tops: number[]) {
    for (const top of tops) {
      scroller!.scrollTop = top
      await new Promise(requestAnimationFrame)
      await new Promise(requestAnimationFrame)
    }
  }
  // The browser cuts 5000 and 4990 down to the same end of the 2000px content, so the first three
  // visits count once; going to 0 and back makes the second.
  await scrollTo(100, 5000, 4990, 5000, 0, 5000)
  expect(heard).toEqual([['bottom'], ['bottom']])
  page.getByText('content').element().setAttribute('style', 'height: 4000px')
  await scrollTo(5000, 4990)
  expect(heard).toHaveLength(3)
})

test('a page whose code stays away says so, and shows when it comes after all', async () => {
  // Only `setTimeout` is faked, and the real one returns before the expectations below, which
  // poll.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  let arrive!: (code: { default: typeof Listener }) => void
  open({ component: () => new Promise(resolve => (arrive = resolve)) })
  await vi.advanceTimersByTimeAsync(20_000)
  vi.useRealTimers()
  await expect.element(page.getByRole('button', { name: '点击重试' })).toBeVisible()
  arrive({ default: Listener })
  await opened()
})

test('a picture that fails leaves its place calm until another one comes', async () => {
  open({})
  await opened()
  const picture = document.body.appendChild(new Image())
  picture.src = '/none.png'
  await expect.poll(() => picture.style.opacity).toBe('0')
  picture.src = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>'
  await expect.poll(() => picture.style.opacity).toBe('')
  picture.remove()
})

test('pictures that are still on their way wait while another page covers theirs', async () => {
  const dot = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>'
  const Pictures = defineComponent(() => () => [
    h('img', { src: dot, alt: 'there' }),
    h('img', { loading: 'lazy', src: '/below.png', style: 'margin-top: 9000px' }),
    h('img', { loading: 'lazy', src: '/changed.png' }),
  ])
  open({ component: () => Promise.resolve({ default: Pictures }) })
  const picture = page.getByAltText('there')
  // An image without a source counts as complete too, hence the check for `src`.
  await expect.poll(() => picture.query()?.matches('[src]') && (picture.element() as HTMLImageElement).complete).toBe(true)
  const pictures = [...currentPage.value!.scroller!.querySelectorAll('img')]
  // Its first bytes have come.
  Object.defineProperties(pictures[1], { naturalWidth: { value: 3 }, naturalHeight: { value: 4 } })
  const sources = () => pictures.map(picture => picture.getAttribute('src'))
  push('here')
  // The loaded picture keeps its source; the two unfinished ones lose theirs.
  await expect.poll(sources).toEqual([dot, null, null])
  // A source set while covered has to win over the one that was taken away.
  pictures[2]!.src = '/other.png'
  back()
  await expect.poll(sources).toEqual([dot, '/below.png', '/other.png'])
  // The ratio comes from the natural size of 3 by 4 defined above.
  expect(pictures[1]!.style.aspectRatio).toBe('auto 3 / 4')
})
