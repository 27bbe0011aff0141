import { computed, markRaw, reactive, shallowReactive } from 'vue'
import { readAddress, writeAddress, type Query } from './address'
import type { PageEntry, TitleBar } from './registry'

interface PageEvents {
  show: () => void
  hide: () => void
  reachBottom: () => void
  pullDown: () => unknown
  scroll: (top: number) => void
  /** The tab of the page was tapped while the page was open. */
  tabTap: () => void
  titleButton: (index: number, text: string) => void
  titleSearch: (text: string, confirmed: boolean) => void
  /** True keeps the page open. */
  backPress: () => boolean
}

export type PageEvent = keyof PageEvents
export type PageListener<Name extends PageEvent> = PageEvents[Name]

/** A page that lies in the stack or under a tab. */
export interface OpenPage {
  readonly id: number
  readonly entry: PageEntry
  address: string
  readonly query: Query
  title: string
  look: TitleBar['look']
  /** Its component lives from the first time it is seen. */
  seen: boolean
  /** It slides in over the page beneath, which stays in view until it has arrived. */
  arriving: boolean
  scroller: HTMLElement | undefined
  /** Ways to close what lies over the page, the newest last. */
  covers: (() => void)[]
  /** Closes the page; nothing when it is gone or another lies on top, so a late answer may ask for it. */
  close: () => void
  /** Closes it and gives its opener the value. */
  handBack: (value: unknown) => void
  /**
   * Opens another page or a tab in its place, or goes back to that one where it lies beneath; like `close`, it does nothing
   * once the page is no longer on top.
   */
  replace: (path: string, query?: Parameters<typeof writeAddress>[1]) => void
  /** Takes a value out of the address, where others could find it, and out of the browser's history. */
  forget: (name: string) => void
  /** The opener waits for this; it comes without a value when the page was just closed. */
  answer: ((value?: unknown) => void) | undefined
  listeners: { [Name in PageEvent]?: Set<PageEvents[Name]> }
}

export interface Pages {
  entries: PageEntry[]
  /** Paths of the pages that lie under the tab bar. */
  tabs: string[]
  /** The page that the app opens on, and that lies beneath a page that was opened alone. */
  home: () => string
}

/** A navigation that opened nothing; the stack is as it was. */
export class NavigationFailed extends Error {}

let entries = new Map<string, PageEntry>()
let tabs: string[] = []
let home = () => ''
/** Ids of an earlier document stay in the browser's history. */
let lastId = Date.now()

const stack = shallowReactive<OpenPage[]>([])
/** Tab pages stay alive while another tab is open. */
const tabPages = shallowReactive(new Map<string, OpenPage>())

export const currentPage = computed(() => stack.at(-1))
/** Everything that is alive, the tab pages first. */
export const livePages = computed(() => [...new Set([...tabPages.values(), ...stack])])

export const openPages = (): readonly OpenPage[] => stack
export const isTabPage = (page: OpenPage) => isTabPath(page.entry.path)

/** A page shows while it is on top, and while what lies on it lets it through. */
export function isInView(page: OpenPage) {
  for (let at = stack.length - 1; at >= 0; at--) {
    const here = stack[at]!
    if (here === page) return true
    if (!here.entry.seeThrough && !here.arriving) return false
  }
  return false
}

/** What one listener throws is reported and keeps neither the others nor the navigation from going on. */
export function tell<Name extends PageEvent>(page: OpenPage, name: Name, ...values: Parameters<PageEvents[Name]>) {
  const heard = [...(page.listeners[name] ?? [])] as ((...values: unknown[]) => unknown)[]
  return heard.map(listener => {
    try {
      return listener(...values)
    } catch (error) {
      reportError(error)
    }
  })
}

function create(address: string): OpenPage {
  const { path, query } = readAddress(address)
  const entry = entries.get(path)
  if (!entry) throw new NavigationFailed(`no page at "${path}"`)
  const page: OpenPage = reactive({
    id: ++lastId,
    entry: markRaw(entry),
    address: address.replace(/^\/*/, '/'),
    query,
    title: entry.title ?? '',
    look: entry.bar?.look,
    seen: false,
    arriving: false,
    scroller: undefined,
    covers: [],
    close() {
      if (currentPage.value === page) back()
    },
    handBack(value) {
      if (currentPage.value !== page) return
      page.answer?.(value)
      back()
    },
    replace(path, query) {
      if (currentPage.value !== page) return
      const address = writeAddress(path, query)
      if (stack.at(-2)?.address === address) return back()
      const open = isTab(path) ? switchTab : replace
      open(address)
    },
    forget(name) {
      delete page.query[name]
      page.address = writeAddress(entry.path, page.query)
      follow()
    },
    answer: undefined,
    listeners: markRaw<OpenPage['listeners']>({}),
  })
  return page
}

export const isTabPath = (path: string) => tabs.includes(path)
export const isTab = (address: string) => isTabPath(readAddress(address).path)

/**
 * The tab's page, which stays alive while another tab is open. An address with a query begins it anew: it is about
 * something else.
 */
function tabAt(address: string) {
  const { path, query } = readAddress(address)
  const open = tabPages.get(path)
  if (open && (!Object.keys(query).length || open.address === address)) return open
  const page = create(address)
  tabPages.set(path, page)
  return page
}

/** A page that is no tab never stands alone: closing it would leave the app. */
function grounded(pages: OpenPage[]): OpenPage[] {
  const { entry } = pages[0]!
  const beneath = entry.beneath?.() ?? home()
  if (isTabPath(entry.path) || entry.path === beneath) return pages
  return grounded([isTab(beneath) ? tabAt(beneath) : create(beneath), ...pages])
}

/** Puts the pages in place. Who left is told at once, who came by its window, once it stands as it did. */
function settle(pages: OpenPage[]) {
  const next = grounded(pages)
  const before = currentPage.value
  if (before !== next.at(-1)) shownAt = Date.now()
  if (before && before !== next.at(-1)) tell(before, 'hide')
  const [tab] = stack
  if (tab && tab !== next[0]) formerTab = tab.entry.path
  const left = stack.filter(page => !next.includes(page))
  stack.splice(0, stack.length, ...next)
  for (const page of stack) page.seen ||= isInView(page)
  for (const page of left) page.answer?.()
}

export function push(address: string) {
  if (isTab(address)) throw new NavigationFailed(`"${address}" is a tab`)
  const page = create(address)
  page.arriving = page.entry.opening !== 'none' && !matchMedia('(prefers-reduced-motion: reduce)').matches
  settle([...stack, page])
  follow()
}

/** Opens the page in place of the current one, also for who waits for what that one hands back. */
export function replace(address: string) {
  if (isTab(address)) throw new NavigationFailed(`"${address}" is a tab`)
  const page = create(address)
  const top = currentPage.value
  if (top) {
    page.answer = top.answer
    top.answer = undefined
    if (isTabPage(top)) tabPages.delete(top.entry.path)
  }
  settle([...stack.slice(0, -1), page])
  follow()
}

/** Closes every page and opens this one, which may be a tab page with a query. */
export function relaunch(address: string) {
  const page = create(address)
  tabPages.clear()
  if (isTabPage(page)) tabPages.set(page.entry.path, page)
  settle([page])
  follow()
}

/** Shows a tab page and closes what lies over the tabs. */
export function switchTab(address: string) {
  if (!isTab(address)) throw new NavigationFailed(`"${address}" is no tab`)
  settle([tabAt(address)])
  follow()
}

/** Closes the current page. */
export const back = () => backBy(1)

/** Closes pages, but never the last one. */
export function backBy(steps: number) {
  settle(stack.slice(0, Math.max(1, stack.length - steps)))
  follow()
}

/** Something lies over a page, and the back key closes it first. Gives the way to say that it is gone. */
export function coverPage(close: () => void, page = currentPage.value!) {
  page.covers = [...page.covers, close]
  follow()
  return () => {
    page.covers = page.covers.filter(cover => cover !== close)
    follow()
  }
}

/** What the back key and a page's arrow do: they close what lies over the page, then the page, unless it keeps itself open. */
export function pressBack() {
  const top = currentPage.value
  const cover = top?.covers.at(-1)
  const holds = () => [...(top?.listeners.backPress ?? [])].reverse().some(holds => holds())
  if (!cover && !holds()) return back()
  cover?.()
  follow()
}

// ---- The user's taps

let shownAt = 0
let formerTab = ''

/** Whether the user has done nothing on the current page yet: what it does is its own doing. */
export const isUntouched = () => touchedAt <= shownAt
/** The path of the tab that was open before the present one. */
export const tabBefore = () => formerTab

/** What lay in front when a run of quick taps in one place began. */
let target: unknown
const inFront = () => currentPage.value?.covers.at(-1) ?? currentPage.value

/** Browsers count the taps of a run, but iPhones count each as the first. */
let lastTouch = { timeStamp: 0, clientX: 0, clientY: 0, goesOn: false }
function countTouch({ pointerType, timeStamp, clientX, clientY }: PointerEvent) {
  const isNear = Math.hypot(clientX - lastTouch.clientX, clientY - lastTouch.clientY) < 24
  const goesOn = pointerType === 'touch' && isNear && timeStamp - lastTouch.timeStamp < 350
  lastTouch = { timeStamp, clientX, clientY, goesOn }
}

/** The second of a double tap isn't meant for what the first one has uncovered: a page, a dialog, or what lay beneath. */
function onTap(event: MouseEvent) {
  const goesOn = event.detail > 1 || (event.detail > 0 && lastTouch.goesOn)
  if (!goesOn) target = inFront()
  else if (target !== inFront()) {
    event.stopPropagation()
    event.preventDefault()
  }
}

// ---- The browser's history: an entry for each page of the stack and each thing that lies over the top one.

interface Trace {
  depth: number
  pages: { id: number; address: string }[]
}

/** Where the browser stands in its history, counted from the app's first entry. */
let depth = 0
/** An entry of the app that surely exists, here or further on. */
let furthest = 0
/** By how many entries the browser is on its way. */
let travelling = 0
/**
 * When the user last touched the app; 0 once the browser's back key was pressed. What enters the history untouched, or
 * ten seconds later, the key passes over, and what lies before it too: it would close the app.
 */
let touchedAt = 0
const isTouched = () => Date.now() - touchedAt < 10_000

const wanted = () => stack.length + (currentPage.value?.covers.length ?? 0)

/** What the browser remembers of an entry: the pages that are open there. */
function mark(pages: OpenPage[]): [Trace, string, string] {
  return [{ depth, pages: pages.map(({ id, address }) => ({ id, address })) }, '', `#${pages.at(-1)!.address}`]
}

/** Counts the app's own entries only. Older browsers also count those of pages that a frame went through. */
function travel(steps: number) {
  travelling = steps
  const entry = window.navigation?.entries()[navigation.currentEntry!.index + steps]
  if (entry) navigation.traverseTo(entry.key)
  else history.go(steps)
}

/**
 * Brings the browser's history to the stack. Travelling takes the browser a moment; it calls again then. Untouched, it
 * goes forward to entries that are there already; what is still missing comes with the next touch.
 */
function follow() {
  if (travelling) return
  const mayAdd = isTouched()
  const there = Math.min(wanted(), mayAdd ? depth : furthest)
  if (there !== depth) return travel(there - depth)
  const isWhole = !mayAdd || depth === wanted()
  history.replaceState(...mark(isWhole ? stack : stack.slice(0, depth)))
  while (mayAdd && depth < wanted()) {
    furthest = ++depth
    history.pushState(...mark(stack.slice(0, depth)))
  }
}

function onTouch({ type }: Event) {
  // A touch inside a frame shows only by what the frame then says.
  if (type === 'message' && !navigator.userActivation?.isActive) return
  touchedAt = Date.now()
  // The click follows a moment later, and may close what has no entry yet.
  setTimeout(() => depth === wanted() || follow(), 100)
}

function restore(trace: Trace) {
  settle(
    trace.pages.map(({ id, address }) => {
      const alive = livePages.value.find(page => page.id === id)
      if (alive) return alive
      const page = create(address)
      if (isTabPage(page)) tabPages.set(page.entry.path, page)
      return page
    }),
  )
}

/** Lets the current page begin anew; nothing when the page isn't on top any more. */
export function renewPage(page: OpenPage) {
  if (page !== currentPage.value) return
  if (isTabPage(page)) renewPages()
  else replace(page.address)
}

/** Lets all pages but one begin anew, where they stand: they show what may no longer be seen. */
export function renewPages(but?: OpenPage) {
  tabPages.clear()
  const staying = stack.filter(page => page === but || !page.entry.ofUser)
  restore({ depth, pages: staying.map(page => ({ id: page === but ? page.id : 0, address: page.address })) })
  follow()
}

/** An address that somebody typed or followed: a tab opens as a tab, a page on top, anything else nothing. */
function visit(address: string) {
  // The browser puts the address it shows already in place of itself.
  if (address === currentPage.value?.address) return follow()
  furthest = ++depth
  try {
    if (isTab(address)) switchTab(address)
    else push(address)
  } catch {
    follow()
  }
}

function onTravel({ state }: PopStateEvent) {
  const trace = state as Trace | null
  if (travelling) {
    // An address that was typed has no trace yet.
    depth = trace?.depth ?? depth + travelling
    travelling = 0
    return follow()
  }
  if (!trace) return visit(location.hash.slice(1))
  touchedAt = 0
  const steps = trace.depth - depth
  furthest = Math.max(depth, trace.depth)
  depth = trace.depth
  if (steps === -1) return pressBack()
  restore(trace)
  follow()
}

/** Opens the page that the address names, else the home page; after a reload the whole stack. */
export function startPages(pages: Pages) {
  entries = new Map(pages.entries.map(entry => [entry.path, entry]))
  tabs = pages.tabs
  home = pages.home
  stack.length = 0
  tabPages.clear()
  formerTab = ''
  const trace = history.state as Trace | null
  furthest = depth = trace?.depth ?? 1
  try {
    if (trace) restore(trace)
    // An address without a path is the home page's, whatever its query.
    else relaunch(location.hash.slice(1).replace(/^\/*(?=\?|$)/, `/${home()}`))
  } catch {
    relaunch(home())
  }
  follow()
  window.addEventListener('popstate', onTravel)
  window.addEventListener('click', onTap, true)
  window.addEventListener('pointerup', countTouch, true)
  for (const sign of ['pointerup', 'keydown', 'message']) window.addEventListener(sign, onTouch, true)
}
