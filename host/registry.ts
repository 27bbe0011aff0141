import type { Component } from 'vue'

interface PageCode {
  default: Component
}

/** A page that the host can open, with what the host draws around it. */
export interface PageEntry {
  /** Address of the page, without a leading "/". */
  path: string
  /** Shown in the title bar; a page may set another while it is open. */
  title?: string
  /**
   * Gives the page's code, or fetches it when the page first opens. A page without it is announced: it shows its title
   * and that it is not open yet.
   */
  component?: () => PageCode | Promise<PageCode>
  /** Where one component serves several paths: what tells them apart. */
  props?: Record<string, unknown>
  /** The page draws its own top, or has none. */
  ownBar?: true
  /** Pulling the page down at its top calls its `onPullDown`. */
  pullDown?: true
  bar?: TitleBar
  opening?: 'slideUp' | 'none' | 'fade'
  /** The page that closing this one leads to when it is the only one; home, where none is named. */
  beneath?: () => string
  /** The page lies over the one beneath, which stays in view. */
  seeThrough?: true
  /** Its address holds what is its user's own, such as an order to pay: it closes where pages begin anew for somebody else. */
  ofUser?: true
}

export interface TitleBar {
  /** "dark": white on black. "clear": lies over the content and fills as the page scrolls. */
  look?: 'dark' | 'clear'
  /** What a clear bar fills with, in place of black. */
  colour?: string
  align?: 'left'
  buttons?: TitleBarButton[]
  /** A search field in place of the title. */
  search?: { placeholder: string }
}

interface TitleBarButton {
  text: string
  /** Drawn in place of the text, which then names the button. */
  icon?: Component
}
