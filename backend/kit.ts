import type { Context, Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { now } from './world/clock.ts'
import type { People, Person } from './world/people.ts'

/** What a route gets to answer from. */
export interface Call<P = Person> {
  /** Parts of the path, query, form or JSON body in one record. */
  data: Record<string, string>
  files: Record<string, File>
  /** Whose session the call carries. */
  user: P | undefined
  /** The same, for routes that need a login. */
  me: P
  context: Context
}

/** A route that only does something gives nothing: it is answered as done. */
export type Answer = (call: Call) => unknown

/** For routes that need a login and don't ask whose it is. */
export const needsLogin =
  (reply: Answer): Answer =>
  call =>
    reply({ ...call, me: call.me })

export const done = (data: unknown = null, msg = '操作成功') => ({ code: 1, msg, data })
export const refused = (msg: string) => ({ code: 0, msg, data: null })
export const expired = { code: -1, msg: '登录失效', data: null }

export const isText = (value: unknown) => typeof value === 'string' && value !== ''
export const isMobile = (text = '') => /^1[3-9]\d{9}$/.test(text)

/** An amount as the back ends write it. */
export const yuan = (amount: number) => amount.toFixed(2)

/** The time in China, as the back ends write it. */
export const timeOf = (at: number) => new Date(at + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')
export const dateOf = (at: number) => timeOf(at).slice(0, 10)
export const isToday = (at = 0) => dateOf(at) === dateOf(now())
/** The same as digits alone, with which the numbers of orders begin. */
export const stampOf = (at: number) => timeOf(at).replace(/\D/g, '')
/** In whole seconds. */
export const inSeconds = (at = now()) => Math.floor(at / 1000)

/** Rows of one page in the form that the back ends page their lists. Callers have several names for its size. */
export function paged<T, Shown = T>(rows: T[], asked: Record<string, string>, shown = (row: T) => row as unknown as Shown) {
  const current_page = Number(asked.page || 1)
  const per_page = Number(asked.list_rows || asked.rows || asked.row || asked.size || 10)
  return {
    data: rows.slice((current_page - 1) * per_page, current_page * per_page).map(shown),
    total: rows.length,
    current_page,
    last_page: Math.max(1, Math.ceil(rows.length / per_page)),
    per_page,
  }
}

/** An answer that says why not. */
export class Refusal extends Error {}
/** One that stands for "who are you?": thrown where a route needs a login. */
export class NoSession extends Refusal {}

/** What a route can't do without: whoever asks for something that isn't there is refused. */
export function need<T>(found: T, missing: string) {
  if (!found) throw new Refusal(missing)
  return found as Exclude<T, undefined | null | false | 0 | ''>
}
/** The same for one of several records. */
export const needOne = <T>(records: T[], is: (record: T) => boolean, missing: string) => need(records.find(is), missing)

/** The row that a call names by its id, as a number or as text. */
export const asked = <K extends string, T extends Record<K, string | number>>(
  rows: readonly T[],
  id: K,
  data: Partial<Record<K, string>>,
) => rows.find(row => String(row[id]) === String(data[id]))

/** For routes about a record of the caller's: who names none of theirs is refused. */
export const having =
  <T>(find: (call: Call) => T, missing: string) =>
  (reply: (record: Exclude<T, undefined | null | false | 0 | ''>, call: Call) => unknown): Answer =>
  call =>
    reply(need(find(call), missing), call)

/** What was sent, whichever way it travelled. */
export async function readData(context: Context) {
  const data: Record<string, string> = context.req.query()
  const files: Record<string, File> = {}
  const type = context.req.header('content-type') ?? ''
  if (type.includes('json')) Object.assign(data, await context.req.json())
  else if (type.includes('form')) {
    for (const [name, value] of Object.entries(await context.req.parseBody())) {
      if (value instanceof File) files[name] = value
      else data[name] = String(value)
    }
  }
  return { data: { ...data, ...context.req.param() }, files }
}

/** By what a call tells who sends it. */
type Caller<P> = (context: Context, data: Call['data']) => P | undefined

/** Answers whoever calls a route. Each kind of back end has its own way to refuse. */
export const replying =
  <P>(reply: (call: Call<P>) => unknown, caller: Caller<P>, refuse: (context: Context, why: Refusal) => Response) =>
  async (context: Context) => {
    try {
      const sent = await readData(context)
      const user = caller(context, sent.data)
      const body = await reply({
        ...sent,
        user,
        get me() {
          if (!user) throw new NoSession()
          return user
        },
        context,
      })
      return body instanceof Response ? body : context.json(body as object)
    } catch (error) {
      if (error instanceof Refusal) return refuse(context, error)
      throw error
    }
  }

const refuse = (context: Context, why: Refusal) => context.json(why instanceof NoSession ? expired : refused(why.message))

/** The ways to add routes such as "GET user.user/index". */
export function answering(app: Hono, people: People) {
  function answerAs<P>(under: string, answers: Record<string, (call: Call<P>) => unknown>, caller: Caller<P>) {
    for (const [name, reply] of Object.entries(answers)) {
      const [method, route] = name.split(' ') as [string, string]
      const answered = async (call: Call<P>) => (await reply(call)) ?? done()
      app.on(method, `${under}/${route}`.toLowerCase(), replying(answered, caller, refuse))
    }
  }
  return {
    /** For those who know their callers as something else than people. */
    answerAs,
    answer: (under: string, answers: Record<string, Answer>, withToken = people.withToken) =>
      answerAs(under, answers, ({ req }, data) => withToken(data.token || req.header('token') || '')),
    /**
     * The same at the merchants' back office. It knows them by a cookie, which any picture or link brings along, but not
     * the header that the app sends.
     */
    answerMerchants: (answers: Record<string, Answer>) =>
      answerAs('/supplier', answers, context =>
        context.req.header('version-no') ? people.withToken(getCookie(context, 'supplier') ?? '') : undefined,
      ),
  }
}

/** Keeps what is uploaded for as long as the back end runs, each file at its number below a path. */
export function keepFiles(app: Hono, path: string) {
  const stored: File[] = []
  app.get(`${path}/:id`, ({ req, notFound }) => {
    const file = stored[parseInt(req.param('id')!) - 1]
    return file ? fileAnswer(file, req.header('range')) : notFound()
  })
  return (file: File) => stored.push(file)
}

/** An uploaded file. Browsers seek only in videos that they can have in parts. */
export function fileAnswer(file: File, range = '') {
  const [, from, to] = /bytes=(\d+)-(\d*)/.exec(range) ?? []
  const headers = {
    // Anybody's page would speak as the app.
    'content-type': /^(image|video|audio)\//.test(file.type) ? file.type : 'application/octet-stream',
    'accept-ranges': 'bytes',
    // Pictures may hold scripts.
    'content-security-policy': "sandbox; frame-ancestors 'none'",
  }
  if (!from) return new Response(file, { headers })
  const end = Math.min(Number(to || file.size), file.size - 1)
  const part = { ...headers, 'content-range': `bytes ${from}-${end}/${file.size}` }
  return new Response(file.slice(Number(from), end + 1), { status: 206, headers: part })
}
