import { reactive } from 'vue'

interface Notice {
  message: string
  type: 'text' | 'success' | 'fail' | 'loading'
  /** Whether the page under it is out of reach. */
  masks?: boolean
}

export interface Question {
  title?: string
  text: string
  /** An empty label leaves the button out. */
  cancel?: string
  confirm?: string
  cancelColour?: string
  confirmColour?: string
}

/** What is being said; `Notices.vue` draws it over every page. */
export const said = reactive({
  notice: { message: '', type: 'text' } as Notice,
  /** A notice that fades keeps its words. */
  noticeShown: false,
  /** One after another. */
  questions: [] as (Question & { answer: (confirmed: boolean) => void })[],
})

let fading = 0

function show(notice: Notice, ms?: number) {
  clearTimeout(fading)
  Object.assign(said, { notice, noticeShown: true })
  if (ms) fading = window.setTimeout(() => (said.noticeShown = false), ms)
}

/** A short message. It takes the loading sign down and outlives a change of page. */
export const toast = (message: string, { icon, ms = 2000 }: { icon?: 'success' | 'fail'; ms?: number } = {}) =>
  show({ message, type: icon ?? 'text' }, ms)

/**
 * Tells that something is under way; only with `masks` is the page out of reach meanwhile. A message that is still being
 * read stays.
 */
export function showLoading(message = '加载中', { masks = false } = {}) {
  if (!said.noticeShown || said.notice.type === 'loading') show({ message, type: 'loading', masks })
}

/** Takes that sign down, never a message. */
export function hideLoading() {
  if (said.notice.type === 'loading') said.noticeShown = false
}

/** Whether the user confirmed. */
export const confirm = (question: Question) =>
  new Promise<boolean>(resolve => {
    said.questions.push({
      ...question,
      answer(confirmed) {
        said.questions.shift()
        resolve(confirmed)
      },
    })
  })
