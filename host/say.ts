import { reactive } from 'vue'

interface Notice {
  message: string
  type: 'text' | 'success' | 'fail' | 'loading'
  /** 0: until it is taken down. */
  duration: number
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
  notice: { message: '', type: 'text', duration: 0 } as Notice,
  /** A notice that fades keeps its words. */
  noticeShown: false,
  /** One after another. */
  questions: [] as (Question & { answer: (confirmed: boolean) => void })[],
})

/** A short message. It takes the loading mask down and outlives a change of page. */
export function toast(message: string, { icon, ms = 2000 }: { icon?: 'success' | 'fail'; ms?: number } = {}) {
  Object.assign(said, { notice: { message, type: icon ?? 'text', duration: ms }, noticeShown: true })
}

export function showLoading(message = '加载中') {
  Object.assign(said, { notice: { message, type: 'loading', duration: 0 }, noticeShown: true })
}

/** Takes the mask down, never a message. */
export function hideLoading() {
  if (said.notice.type === 'loading') said.noticeShown = false
}

/** Whether the user confirmed. */
export const ask = (question: Question) =>
  new Promise<boolean>(resolve => {
    said.questions.push({
      ...question,
      answer(confirmed) {
        said.questions.shift()
        resolve(confirmed)
      },
    })
  })
