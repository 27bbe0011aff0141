/*
 * Answers for a serverless cloud: queries on collections, a few functions, uploaded files and user
 * accounts. Collections are plain arrays that the video and money modules own and change, and find
 * reads them afresh on each request. The community's and the videos' collections are open to
 * everybody, while money records need a query that names oneself. Accounts belong to people but
 * are kept apart from them, and are opened on the first visit.
 */
import type { Hono } from 'hono'
import { hasRow } from './communityMarks.ts'
import { createMoney } from './communityMoney.ts'
import { answer, done, inParts, needsLogin, refused } from './kit.ts'
import type { Payments } from './payments.ts'
import { seeded, type People, type Person } from './people.ts'
import { tips } from './tips.ts'
import { videos } from './videos.ts'

type Condition = string | number | null | { in?: unknown[]; notIn?: unknown[]; atLeast?: number }
interface Query {
  where: Record<string, Condition>
  newestBy?: string
  skip?: number
  limit?: number
}

/** A field that holds a list meets a condition by any of its values. */
function meets(value: unknown, condition: Condition) {
  const values = Array.isArray(value) ? value : [value]
  // The second test is for null, whose typeof is also "object"; it is compared as a plain value.
  if (typeof condition !== 'object' || !condition) return values.includes(condition)
  const { in: wanted, notIn = [], atLeast = -Infinity } = condition
  const isWanted = !wanted || values.some(one => wanted.includes(one))
  // Written as "not less" because Number of a text is NaN, for which every comparison is false.
  // With >= a text field would fail even when no atLeast was given.
  return isWanted && !values.some(one => notIn.includes(one)) && !(Number(value) < atLeast)
}

/**
 * Follows a dotted path such as userInfo.Uid, and gives undefined as soon as a part is missing.
 */
const fieldOf = (record: object, path: string) =>
  path.split('.').reduce<unknown>((part, name) => (part as Record<string, unknown> | undefined)?.[name], record)

/**
 * All conditions have to hold; an empty where takes every record. Sorting comes before the cut, so
 * skip 10 with limit 10 gives the eleventh to twentieth newest.
 */
function find(records: object[], { where, newestBy, skip = 0, limit = Infinity }: Query) {
  const found = records.filter(record =>
    Object.entries(where).every(([field, condition]) => meets(fieldOf(record, field), condition)),
  )
  if (newestBy) found.sort((a, b) => Number(fieldOf(b, newestBy)) - Number(fieldOf(a, newestBy)))
  return found.slice(skip, skip + limit)
}

/** The serverless cloud: collections that are read by a query, functions, files, and the accounts of its users. */
export function cloud(app: Hono, people: People, payments: Payments) {
  const collections = videos(app, people)
  const money = createMoney(people)
  tips(app, people, payments, collections.qx_vdList, money)
  const files = new Map<string, File>()

  const accounts = new Map<Person, object>()
  const openAccount = (person: Person) => accounts.set(person, { uid: people.cloudIdOf(person), mobile: person.mobile })
  // Who publishes a video has an account.
  for (const { mobile } of seeded) openAccount(people.withMobile(mobile)!)

  for (const [name, records] of Object.entries(collections)) {
    answer(app, '/cloud/collection', people, {
      [`POST ${name}`]: ({ data }) => done(find(records, data as unknown as Query)),
    })
  }
  /** What is whose by this field, nobody else reads. */
  const owners = { qx_account: '_id', qx_record: 'receiveUID' } as const
  for (const [name, field] of Object.entries(owners)) {
    answer(app, '/cloud/collection', people, {
      [`POST ${name}`]: ({ me, data }) => {
        const query = data as unknown as Query
        // Compares strictly with the session's number, so a condition such as an "in" list is
        // refused even if it contains one's own id.
        return query.where[field] === me.user_id
          ? done(find(money.collections[name as keyof typeof owners], query))
          : refused('用户不符')
      },
    })
  }
  answer(app, '/cloud', people, {
    'POST dboption': ({ me, data }) => {
      // Every other dotpye counts as a withdrawal, which checks its own data.
      if (data.dotpye !== 'getsum') return money.withdraw(me, data)
      const isLiked = hasRow(collections.qx_praise, { uid: me.user_id, vid: data.vdoc! })
      return done(['', isLiked ? 'dianzan1.png' : 'dianzan0.png'])
    },
    'POST use_strict': ({ data }) => {
      const phoneNumber = data.access_token?.match(/^own-number-(\d{11})$/)?.[1]
      return phoneNumber ? done({ phoneNumber }) : refused('授权已失效')
    },
    'POST file': needsLogin(({ data: { path = '' }, files: { file } }) => {
      if (!file) return refused('请选择文件')
      // Files of one path lie side by side.
      const id = `${files.size + 1}/${path}`
      // Files are not removed, so the size gives each a new number, and two uploads of a.jpg
      // become 1/a.jpg and 2/a.jpg. The route below builds the same key from its two parts.
      files.set(id, file)
      return done(`/cloud/file/${id}`)
    }),
  })
  app.get('/cloud/file/:number/:path', ({ req, notFound }) => {
    const file = files.get(`${req.param('number')}/${req.param('path')}`)
    return file ? inParts(file, req.header('range')) : notFound()
  })

  answer(app, '/api', people, {
    'POST user.Useropen/getImUserinfo': ({ me }) => {
      // Has to be read before the account is opened, or nobody would be reported as new.
      const is_reg = accounts.has(me) ? 0 : 1
      if (is_reg) openAccount(me)
      return done({ newToken: people.cloudTokenOf(me), is_reg, uid: people.cloudIdOf(me), mobile: me.mobile })
    },
  })
  // Here people are recognised by the cloud token, which getImUserinfo hands out as newToken,
  // instead of their usual one.
  answer(app, '/cloud/account', { ...people, withToken: people.withCloudToken }, {
    'POST record': ({ me }) => done(accounts.get(me)),
    'POST save': ({ me, data }) => {
      // The uid is written last, so that what was sent can change the other fields but not this
      // one.
      accounts.set(me, { ...accounts.get(me), ...data, uid: people.cloudIdOf(me) })
      return done(accounts.get(me))
    },
  })
}
