/*
 * Puts a shop together from its build: the pages are registered first, then the app gets its
 * stores and session, and is mounted last.
 */
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { useBuild, type ShopBuild } from './core/build'
import { renameKept } from './core/kept'
import { useSession } from './core/request'
import { useUserStore } from './core/stores/user'
import { pagesOf } from './pages'
import './style.css'

/** Starts a shop in an element; gives the way to end it. */
export function startShop(root: Element, build: ShopBuild) {
  useBuild(build, pagesOf(build))
  renameKept()
  const app = createApp(App).use(createPinia())
  // The user store needs the Pinia that the line above installs.
  useSession(useUserStore())
  app.config.errorHandler = error => console.error('AppOnError:', error)
  app.mount(root)
  return () => app.unmount()
}
