import { useEventListener } from '@vueuse/core'
import { inject, onBeforeMount, onMounted, onUnmounted, type InjectionKey } from 'vue'
import type { Query } from './address'
import { currentPage, type OpenPage, type PageEvent, type PageListener } from './stack'

export const pageKey: InjectionKey<OpenPage> = Symbol('page')

/** The page that a component lies in; its title and bar can be changed while it is open. */
export function usePage() {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage works inside a page')
  return page
}

function listen<Name extends PageEvent>(name: Name, listener: PageListener<Name>) {
  const listeners = (usePage().listeners[name] ??= new Set<never>() as never) as Set<PageListener<Name>>
  listeners.add(listener)
  onUnmounted(() => listeners.delete(listener))
}

/** Runs once, before the page is drawn. Components inside the page hear it too. */
export function onLoad(run: (query: Query) => void) {
  const page = usePage()
  onBeforeMount(() => run(page.query))
}

/** Runs each time the page comes to the top, the first time once it is drawn. */
export function onShow(run: () => void) {
  const page = usePage()
  onMounted(() => {
    if (currentPage.value === page) run()
  })
  listen('show', run)
}

/** Runs when the user comes back to the app on this page, as from what it opened outside. */
export function onReturn(run: () => void) {
  const page = usePage()
  useEventListener(document, 'visibilitychange', () => {
    if (document.visibilityState === 'visible' && currentPage.value === page) run()
  })
}

export const onHide = (run: () => void) => listen('hide', run)
export const onReachBottom = (run: () => void) => listen('reachBottom', run)
/** The refresh mark stays until what the listener returns has settled. */
export const onPullDown = (run: () => unknown) => listen('pullDown', run)
export const onPageScroll = (run: (top: number) => void) => listen('scroll', run)
export const onTabTap = (run: () => void) => listen('tabTap', run)
export const onTitleButton = (run: (index: number, text: string) => void) => listen('titleButton', run)
export const onTitleSearch = (run: (text: string, confirmed: boolean) => void) => listen('titleSearch', run)
/** The back key and the bar's arrow ask first: true keeps the page open. */
export const onBackPress = (run: () => boolean) => listen('backPress', run)

export function scrollTo(top: number) {
  currentPage.value?.scroller?.scrollTo({ top, behavior: 'smooth' })
}
