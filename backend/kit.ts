import type { Context, Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import type { People, Person } from './people.ts'

/** What a route gets to answer from. */
export interface Call {
  /** Query, form or JSON body, whichever was sent. */
  data: Record<string, string>
  files: Record<string, File>
  /** Whose session the call carries. */
  user: Person | undefined
  /** The same, for routes that need a login. */
  me: Person
  context: Context
}

export type Answer = (call: Call) => unknown

/** For routes that need a login and don't ask whose it is. */
export const needsLogin =
  (reply: Answer): Answer =>
  call =>
    reply({ ...call, me: call.me })

export const done = (data: unknown = null, msg = '操作成功') => ({ code: 1, msg, data })
export const refused = (msg: string) => ({ code: 0, msg, data: null })
export const expired = { code: -1, msg: '登录失效', data: null }

export const isMobile = (text = '') => /^1[3-9]\d{9}$/.test(text)

/** An amount as the back ends write it. */
export const yuan = (amount: number) => amount.toFixed(2)

/** The time in China, as the back ends write it. */
export const timeOf = (at: Date) => new Date(at.getTime() + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')

/** Rows of one page in the form that the main back end pages its lists. */
export function paged<T>(rows: T[], { page = '1', rows: size = '10' }: Record<string, string>) {
  const start = (Number(page) - 1) * Number(size)
  return {
    data: rows.slice(start, start + Number(size)),
    total: rows.length,
    current_page: Number(page),
    last_page: Math.max(1, Math.ceil(rows.length / Number(size))),
    per_page: Number(size),
  }
}

/** An answer that stands for "who are you?": thrown where a route needs a login. */
export class NoSession extends Error {}

/** What was sent, whichever way it travelled. */
export async function readData(context: Context) {
  const data: Record<string, string> = { ...context.req.query() }
  const files: Record<string, File> = {}
  const type = context.req.header('content-type') ?? ''
  if (type.includes('json')) Object.assign(data, await context.req.json())
  else if (type.includes('form')) {
    for (const [name, value] of Object.entries(await context.req.parseBody())) {
      if (value instanceof File) files[name] = value
      else data[name] = String(value)
    }
  }
  return { data, files }
}

/** By what a call tells who sends it. */
type Caller = (people: People, context: Context, data: Call['data']) => Person | undefined

const byToken: Caller = (people, { req }, data) => people.withToken(data.token || req.header('token') || '')
const byMerchantLogin: Caller = (people, context) => people.withToken(`token-${getCookie(context, 'supplier')}`)

async function readCall(context: Context, people: People, caller: Caller): Promise<Call> {
  const sent = await readData(context)
  const user = caller(people, context, sent.data)
  return {
    ...sent,
    user,
    get me() {
      if (!user) throw new NoSession()
      return user
    },
    context,
  }
}

/** Adds routes such as "GET user.user/index" under a path. */
export function answer(app: Hono, under: string, people: People, answers: Record<string, Answer>, caller = byToken) {
  for (const [name, reply] of Object.entries(answers)) {
    const [method, route] = name.split(' ') as [string, string]
    app.on(method, `${under}/${route}`.toLowerCase(), async context => {
      try {
        const body = await reply(await readCall(context, people, caller))
        return body instanceof Response ? body : context.json(body as object)
      } catch (error) {
        if (error instanceof NoSession) return context.json(expired)
        throw error
      }
    })
  }
}

/** The same at the merchants' back office. */
export const answerMerchants = (app: Hono, people: People, answers: Record<string, Answer>) =>
  answer(app, '/supplier', people, answers, byMerchantLogin)

/** Browsers seek only in videos that they can have in parts. */
export function inParts(file: File, range = '') {
  const [, from, to] = /bytes=(\d+)-(\d*)/.exec(range) ?? []
  const headers = { 'content-type': file.type, 'accept-ranges': 'bytes' }
  if (!from) return new Response(file, { headers })
  const end = Math.min(Number(to || file.size), file.size - 1)
  const part = { ...headers, 'content-range': `bytes ${from}-${end}/${file.size}` }
  return new Response(file.slice(Number(from), end + 1), { status: 206, headers: part })
}
