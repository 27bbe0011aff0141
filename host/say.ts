import { reactive } from 'vue'

interface Message {
  text: string
  icon?: 'success' | 'fail'
  /** In the middle without one. */
  position?: 'bottom'
}

interface Loading {
  text: string
  /** Whether the page under it is out of reach. */
  masks: boolean
}

export interface Question {
  title?: string
  text: string
  /** An empty label leaves the button out. */
  cancel?: string
  confirm?: string
  cancelColour?: string
  confirmColour?: string
  /** A tap beside it is a no. */
  closesOutside?: boolean
}

/** What is being said; `Notices.vue` draws it over every page. */
export const said = reactive({
  message: undefined as Message | undefined,
  /** Its sign shows once no message does. */
  loading: undefined as Loading | undefined,
  /** One after another. */
  questions: [] as (Question & { answer: (confirmed: boolean) => void })[],
})

/** So long a message stands before one of other words takes its place. */
const readable = 1000

let fading = 0
let reading = 0
/** Follows the message that is being read. */
let next: { message: Message; ms: number } | undefined

/**
 * A message that can be read before it goes: what comes meanwhile waits, and of several the last follows. It takes the
 * loading sign down and outlives a change of page.
 */
export function toast(
  text: string,
  { ms = Math.max(2000, 120 * text.length), ...look }: Omit<Message, 'text'> & { ms?: number } = {},
) {
  hideLoading()
  if (!text) return
  // What waits isn't lost to words that stand there already.
  if (next && said.message?.text === text) return
  next = { message: { text, ...look }, ms }
  if (!reading || !said.message || said.message.text === text) sayNext()
}

function sayNext() {
  clearTimeout(reading)
  reading = 0
  if (!next) return
  const { message, ms } = next
  next = undefined
  clearTimeout(fading)
  said.message = message
  fading = window.setTimeout(() => (said.message = undefined), ms)
  reading = window.setTimeout(sayNext, readable)
}

// Who taps has read it, and hears at once what comes of the tap.
function endReading() {
  sayNext()
  clearTimeout(reading)
  reading = 0
}
addEventListener('click', endReading, true)

/** Takes back what turns out to be wrong, or only what is told in these words. */
export function takeBack(text?: string) {
  if (!text || next?.message.text === text) next = undefined
  if (!text || said.message?.text === text) said.message = undefined
}

/**
 * Tells that something is under way; only with `masks` is the page out of reach meanwhile. A message that is still being
 * read stays.
 */
export const showLoading = (text = '加载中', { masks = false } = {}) => void (said.loading = { text, masks })

/** Takes that sign down, never a message. */
export const hideLoading = () => void (said.loading = undefined)

/** Takes back what is still asked, as if the user had said no. */
export function askNoMore() {
  while (said.questions.length) said.questions[0]!.answer(false)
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
