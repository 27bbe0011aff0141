import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { pages as allPages } from './pages'
import './style.css'

/** Starts the app in an element; gives the way to end it. */
export function startApp(root: Element, pages = allPages) {
  const app = createApp(App, { pages })
  app.use(createPinia()).mount(root)
  return () => app.unmount()
}
