// First: what a component says of itself comes later and counts.
import './style.css'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { pages as allPages } from './pages'

/** Starts the app in an element; gives the way to end it. */
export function startApp(root: Element, pages = allPages) {
  const app = createApp(App, { pages })
  app.use(createPinia()).mount(root)
  return () => app.unmount()
}
