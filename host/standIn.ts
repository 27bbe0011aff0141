import { createApp, watch, type Component } from 'vue'
import { coverPage, currentPage } from './stack'

/**
 * Shows a component over the pages, in place of something that only a phone has, until it emits `answer`.
 * The back key takes it away without one, and so does a change of page.
 */
export function standIn<T>(component: Component, props: Record<string, unknown>) {
  return new Promise<T | undefined>(resolve => {
    const root = document.body.appendChild(document.createElement('div'))
    const uncover = coverPage(() => answer())
    const stay = watch(currentPage, () => answer())
    const app = createApp(component, { ...props, onAnswer: answer })
    app.mount(root)

    function answer(value?: T) {
      stay()
      app.unmount()
      root.remove()
      uncover()
      resolve(value)
    }
  })
}

/**
 * What comes of something that a phone would ask or do, picked from a list while developing. The last outcome is what
 * a browser can honestly answer: a build for users gives it at once, and closing the list means it too.
 * `about` tells what it is about, a line each.
 */
export async function oneOf<T>(
  title: string,
  outcomes: (T & { name: string })[],
  about: (string | undefined)[] = [],
): Promise<T> {
  const last = outcomes.at(-1)!
  if (!import.meta.env.DEV) return last
  const { default: Outcomes } = await import('./Outcomes.vue')
  return (await standIn<T>(Outcomes, { title, outcomes, about: about.filter(Boolean).join('\n') })) ?? last
}
