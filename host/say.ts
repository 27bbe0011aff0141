import { reactive } from 'vue'
import { currentPage } from './stack'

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

/** So long a message stands before one that wasn't tapped for takes its place. */
const readable = 1000

interface Saying {
  message: Message
  ms: number
}

let fading = 0
let following = 0
/** Nobody has to wait for the message that stands: it has had its time, or the user has tapped since. */
let isRead = true
/** The first and the latest of those that came meanwhile. */
let waiting: Saying[] = []

/**
 * A message that can be read before it goes: what comes meanwhile waits. It takes the loading sign down and outlives a
 * change of page.
 */
export function toast(
  text: string,
  { ms = Math.max(2000, 120 * text.length), ...look }: Omit<Message, 'text'> & { ms?: number } = {},
) {
  hideLoading()
  if (!text) return
  const stands = said.message?.text === text
  // What waits isn't put off by words that stand there already.
  if (stands && waiting.length) return
  const saying = { message: { text, ...look }, ms }
  if (isRead || stands || !said.message) say(saying)
  else waiting = [...waiting.filter(({ message }) => message.text !== text).slice(0, 1), saying]
}

/** What waits follows it. */
function say({ message, ms }: Saying) {
  clearTimeout(fading)
  clearTimeout(following)
  isRead = false
  said.message = message
  fading = window.setTimeout(() => (said.message = undefined), ms)
  following = window.setTimeout(() => {
    isRead = true
    const next = waiting.shift()
    if (next) say(next)
  }, readable)
}

// Who taps has read it, and hears at once what comes of the tap.
addEventListener('click', () => (isRead = true), true)

/** The same for who tells of a page: nobody hears it who has left that. */
export function toastHere() {
  const page = currentPage.value
  return (...saying: Parameters<typeof toast>) => {
    if (currentPage.value === page) toast(...saying)
  }
}

/** Takes back what turns out to be wrong, or only what is told in these words. */
export function takeBack(text?: string) {
  waiting = waiting.filter(({ message }) => text && message.text !== text)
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
