import { reactive, type Component } from 'vue'
import { currentPage, isTabPath, push, switchTab, tell, type OpenPage } from './stack'

export interface TabBarItem {
  pagePath: string
  text: string
  icon: Component
}

interface TabEntry extends TabBarItem {
  visible: boolean
  badge: string
}

const openEntry = (path: string) => (isTabPath(path) ? switchTab : push)(path)

/** The bar's entries are addressed by their number. All are hidden at the start. */
export const tabBar = reactive({
  entries: [] as TabEntry[],
  style: {} as { background?: string; color?: string; selectedColor?: string },

  show(number: number) {
    this.entries[number]!.visible = true
  },
  hide(number: number) {
    this.entries[number]!.visible = false
  },
  /** An empty text takes the badge away. */
  badge(number: number, text: string) {
    this.entries[number]!.badge = text
  },
  /** The bar lies under a page that has an entry, also when it was opened on top of a tab. */
  holds(page: OpenPage) {
    return this.entries.some(entry => entry.pagePath === page.entry.path)
  },
  tap({ pagePath }: TabBarItem) {
    const page = currentPage.value
    if (page?.entry.path === pagePath) tell(page, 'tabTap')
    else this.open(pagePath)
  },
  open: openEntry,
})

/** An app in which not everybody may open every page gives its own way to `open` them. */
export function startTabBar(items: TabBarItem[], style: typeof tabBar.style, open = openEntry) {
  Object.assign(tabBar, { entries: items.map(item => ({ ...item, visible: false, badge: '' })), style, open })
}
