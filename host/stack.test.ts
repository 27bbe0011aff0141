/*
 * Runs the page stack in a real browser and checks that the stack, the pages' events and the
 * browser's history agree. Each test gets a newly mounted host with two tabs and two other paths,
 * all drawn by one component, which logs its events in `seen` and asks `hold` whether to stay
 * open. Tests navigate by the stack's functions, by the history or by taps, and mostly compare
 * `routes()` with what must be open. A `popstate` comes later than the call that causes it, and
 * the stack may then travel by itself, so such steps are awaited and their outcome is polled.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, type Locator } from 'vitest/browser'
import { createApp, defineComponent, h, nextTick, ref } from 'vue'
import { atRest, touch } from '../test/atRest'
import { open, openFor } from './navigate'
import { onBackPress, onHide, onLoad, onShow } from './page'
import PhoneHost from './PhoneHost.vue'
import { back, coverPage, currentPage, openPages, push, relaunch, replace, switchTab } from './stack'
import { standIn } from './standIn'

const seen: string[] = []
/**
 * Pages call it through a closure, so a test can swap it while they are open.
 */
let hold = () => false

/** Says what happens to it, and has something to lose: a text and a place. */
const Notebook = defineComponent(() => {
  const text = ref('')
  let name = ''
  onLoad(query => {
    name = query.name ?? 'home'
    seen.push(`load ${name}`)
  })
  onShow(() => seen.push(`show ${name}`))
  onHide(() => seen.push(`hide ${name}`))
  onBackPress(() => hold())
  return () =>
    h('div', { style: 'height: 3000px' }, [
      h('input', { value: text.value, onInput: (event: Event) => (text.value = (event.target as HTMLInputElement).value) }),
      h('p', name),
    ])
})

const component = () => Promise.resolve({ default: Notebook })
const entries = ['tab/one', 'tab/two', 'note', 'other'].map(path => ({ path, title: path, component }))

let end = () => {}
function start() {
  const root = document.body.appendChild(document.createElement('div'))
  const app = createApp(PhoneHost, { pages: { entries, tabs: ['tab/one', 'tab/two'], home: () => 'tab/one' } })
  app.mount(root)
  end = () => {
    app.unmount()
    root.remove()
  }
}

const routes = () => openPages().map(({ entry, query }) => entry.path + (query.name ?? ''))
/**
 * The timeout lets every other `popstate` listener run first, whatever the order in which they
 * were added.
 */
const travelled = () => new Promise(done => window.addEventListener('popstate', () => setTimeout(done), { once: true }))

beforeEach(async () => {
  seen.length = 0
  hold = () => false
  // Without a trace in `history.state`, the start opens home and doesn't restore the pages of the
  // test before.
  history.replaceState(null, '', '#')
  start()
  await expect.element(page.getByText('home')).toBeVisible()
  touch()
})
afterEach(async () => {
  await atRest()
  end()
})

test('a page keeps its state and place under another of the same kind and hears when it returns', async () => {
  open('note', { name: 'a' })
  await page.getByRole('textbox').fill('milk')
  currentPage.value!.scroller!.scrollTop = 700
  open('note', { name: 'b' })
  await expect.element(page.getByText('b', { exact: true })).toBeVisible()
  // Both notes are the same component, so an empty field shows that b has an instance of its own.
  await expect.element(page.getByRole('textbox')).toHaveValue('')
  back()
  await expect.element(page.getByRole('textbox')).toHaveValue('milk')
  await expect.poll(() => currentPage.value!.scroller!.scrollTop).toBe(700)
  // `settle()` tells the page that leaves before the new one is mounted, hence each hide before
  // the next load. Coming back adds no second load, as a stayed alive.
  expect(seen).toEqual([
    'load home', 'show home', 'hide home', 'load a', 'show a', 'hide a', 'load b', 'show b', 'hide b', 'show a',
  ]) // prettier-ignore
})

test('the browser goes back as the phone does, unless the page holds it', async () => {
  open('note', { name: 'a' })
  open('note', { name: 'b' })
  history.back()
  await travelled()
  expect(routes()).toEqual(['tab/one', 'notea'])
  hold = () => true
  // A held press has already taken the browser from depth 2 to 1, and `follow()` travels forward
  // again. The second round shows that this can be repeated.
  for (let press = 1; press <= 2; press++) {
    history.back()
    await travelled()
    expect(routes()).toEqual(['tab/one', 'notea'])
    await expect.poll(() => location.hash).toBe('#/note?name=a')
  }
})

// Browsers pass over what is added between two presses of their back key, and so leave the app.
test('what the back key opens enters the history only when the user has touched it', async () => {
  open('note', { name: 'a' })
  const added = vi.spyOn(history, 'pushState')
  let gone = () => {}
  hold = () => {
    gone = coverPage(() => gone())
    return true
  }
  history.back()
  await travelled()
  // Two pages and a cover want 3 entries, but the back key has reset `touchedAt`, so `follow()`
  // goes no further than `furthest`, which is 2.
  await expect.poll(() => history.state.depth).toBe(2)
  expect(currentPage.value!.covers).toHaveLength(1)
  history.back()
  await travelled()
  await expect.poll(() => history.state.depth).toBe(2)
  expect(currentPage.value!.covers).toHaveLength(0)
  open('other')
  expect(added).not.toHaveBeenCalled()
  // The depth is still 2, yet this entry names all three pages, so that a reload would find them.
  expect(history.state.pages).toHaveLength(3)
  touch()
  await expect.poll(() => history.state.depth).toBe(3)
})

test('going back from a tab closes what lies over it, not the app', async () => {
  // Two pictures lie there, one after the other.
  let pictures = 2
  // The first press leaves 1 picture and the cover in place, so the history returns to depth 2.
  // The second reaches 0 and calls `gone()`, which leaves depth 1.
  const gone = coverPage(() => --pictures || gone())
  expect(history.state.depth).toBe(2)
  for (const left of [1, 0]) {
    history.back()
    await travelled()
    expect(pictures).toBe(left)
    expect(routes()).toEqual(['tab/one'])
    await expect.poll(() => history.state.depth).toBe(1 + left)
  }
})

test('closed pages leave the history, so that going back from a tab leaves the app', async () => {
  open('note', { name: 'a' })
  open('note', { name: 'b' })
  switchTab('tab/two')
  // The stack shrinks from three pages to one, so `follow()` travels by -2 and rewrites the first
  // entry, which named tab/one, only on arrival.
  await expect.poll(() => location.hash).toBe('#/tab/two')
  expect(history.state.pages).toHaveLength(1)
  open('other')
  history.back()
  await travelled()
  expect(routes()).toEqual(['tab/two'])
  expect(history.state.pages).toHaveLength(1)
})

test('a reload brings the whole stack back', async () => {
  open('note', { name: 'a' })
  open('note', { name: 'b' })
  end()
  start()
  await expect.element(page.getByText('b', { exact: true })).toBeVisible()
  history.back()
  await expect.element(page.getByText('a', { exact: true })).toBeVisible()
  expect(routes()).toEqual(['tab/one', 'notea'])
  end()
  start()
  // The entry ahead names its pages by ids from before the restart, so `restore()` creates them
  // from their addresses.
  history.forward()
  await expect.element(page.getByText('b', { exact: true })).toBeVisible()
  expect(routes()).toEqual(['tab/one', 'notea', 'noteb'])
})

test('a double tap on the arrow closes one page', async () => {
  open('note', { name: 'a' })
  open('note', { name: 'b' })
  // The first click notes b as what lies in front and closes it. The second has a `detail` of 2
  // and finds a there, so `onTap()` stops it.
  await page.getByRole('button', { name: '返回' }).dblClick()
  expect(routes()).toEqual(['tab/one', 'notea'])
})

const double = {
  click: (target: Locator) => target.dblClick(),
  // As an iPhone tells of it.
  async touch(target: Locator) {
    const { x, y, width, height } = target.element().getBoundingClientRect()
    // With `detail` 1 on both clicks, only `countTouch()` can tell that the second goes on from
    // the first.
    const place = { clientX: x + width / 2, clientY: y + height / 2, bubbles: true, cancelable: true, detail: 1 }
    for (let tap = 1; tap <= 2; tap++) {
      // Looked up for each tap, since the first takes the upper button away and the second lands
      // on the lower one.
      const hit = document.elementFromPoint(place.clientX, place.clientY)!
      hit.dispatchEvent(new PointerEvent('pointerup', { ...place, pointerType: 'touch' }))
      hit.dispatchEvent(new MouseEvent('click', place))
      await nextTick()
    }
  },
}

test.each([
  ['click', 'page'],
  ['touch', 'page'],
  ['click', 'dialog'],
  ['touch', 'dialog'],
] as const)('the second tap of a double %s is not for what lay beneath a %s', async (how, what) => {
  let taps = 0
  const show = ref(true)
  const lower = document.body.appendChild(document.createElement('div'))
  const Over = defineComponent(() => {
    const place = { style: 'position: fixed; inset: 0; z-index: 99' }
    return () => [
      h('button', { ...place, onClick: () => taps++ }, 'lower'),
      show.value && h('button', { ...place, onClick: leave }, 'upper'),
    ]
  })
  // Either way the first tap changes what `inFront()` gives: from the opened page to home, or from
  // the cover to the page under it.
  const gone = what === 'page' ? back : coverPage(() => {})
  if (what === 'page') open('other')
  function leave() {
    show.value = false
    gone()
  }
  const app = createApp(Over)
  app.mount(lower)
  await double[how](page.getByRole('button', { name: 'upper' }))
  expect([show.value, taps]).toEqual([false, 0])
  // A single click starts a new run and gets through, which shows that the 0 above came from the
  // stopped tap and not from a deaf button.
  await page.getByRole('button', { name: 'lower' }).click()
  expect(taps).toBe(1)
  app.unmount()
  lower.remove()
})

test('navigation that names no page, or a tab by a push, leaves the stack', () => {
  // The tab check and `create()` throw before anything is changed; `relaunch()` clears the tab
  // pages only after that.
  expect(() => push('/nowhere?x=1')).toThrow()
  expect(() => push('/tab/two')).toThrow()
  expect(() => replace('/nowhere')).toThrow()
  expect(() => relaunch('/nowhere')).toThrow()
  expect(routes()).toEqual(['tab/one'])
})

test('a page that gives way to the one beneath it leads back there', () => {
  open('note', { name: 'a' })
  open('other')
  // The address equals that of the page beneath, so this goes back instead of stacking a second
  // note a. Below, b differs from the tab beneath and takes a's place.
  currentPage.value!.replace('note', { name: 'a' })
  expect(routes()).toEqual(['tab/one', 'notea'])
  currentPage.value!.replace('note', { name: 'b' })
  expect(routes()).toEqual(['tab/one', 'noteb'])
})

test('an address typed by hand opens its page, home beneath it; a query reaches a tab that is open', async () => {
  // The lone % is no valid escape, on which `decodeURIComponent` would throw; it has to stay as it
  // is while the other value is decoded.
  relaunch('/note?name=100%&x=%E5%8C%97')
  expect(currentPage.value!.query).toEqual({ name: '100%', x: '北' })
  back()
  expect(routes()).toEqual(['tab/one'])
  await atRest()
  location.hash = '#/other'
  await expect.poll(routes).toEqual(['tab/one', 'other'])
  // The query makes `tabAt()` create a new page for the tab that is open, and `switchTab()` closes
  // what lay over it.
  location.hash = '#/tab/one?name=%E5%8C%97'
  await expect.poll(routes).toEqual(['tab/one北'])
})

test('a link that leads on from a tab by itself leaves the way back, though nothing was touched', async () => {
  push('/other')
  history.back()
  await travelled()
  location.hash = '#/tab/one?name=b'
  await expect.poll(routes).toEqual(['tab/oneb'])
  // Nothing was touched since the back key, so no entry may be added. The note moves into the one
  // that the typed address left ahead of the tab.
  push('/note?name=a')
  await expect.poll(() => location.hash).toBe('#/note?name=a')
  history.back()
  await travelled()
  expect(routes()).toEqual(['tab/oneb'])
})

test('the phone goes back home from a page that was opened alone, once it was touched', async () => {
  // `grounded()` puts home beneath, and the touch in `beforeEach` lets the single entry become
  // two.
  relaunch('/note?name=a')
  history.back()
  await travelled()
  expect(routes()).toEqual(['tab/one'])
})

test('what stands in for the phone goes with the page that asked for it', async () => {
  const pasted = standIn(
    defineComponent(() => () => h('p', 'paste here')),
    {},
  )
  await expect.element(page.getByText('paste here')).toBeVisible()
  location.hash = '#/other'
  expect(await pasted).toBeUndefined()
  expect(page.getByText('paste here').query()).toBeNull()
  expect(routes()).toEqual(['tab/one', 'other'])
})

test('a chosen value comes back to the opener, nothing when the page was just closed', async () => {
  const chosen = openFor<string>('other')
  // Taken from the page while it is open, as `currentPage` is another page by the second call.
  const { handBack } = currentPage.value!
  handBack('杭州')
  // A late second answer closes nothing more.
  handBack('上海')
  expect(await chosen).toBe('杭州')
  const none = openFor('other')
  back()
  expect(await none).toBeUndefined()
})
