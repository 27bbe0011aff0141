/*
 * Answers queries, calls and uploads from data held in memory. A query names conditions, an order
 * and a slice, and find applies it to rows that are fetched anew for each request. The video list
 * that videos returns is shared: tips changes it and the caller gets it back. The money
 * collections answer only queries about the user's own rows. Accounts and files live in two maps
 * inside cloud, so they last as long as the process.
 */
import { hasRow } from '../community/communityMarks.ts'
import { createMoney } from '../community/communityMoney.ts'
import { done, fileAnswer, need, needsLogin, refused, type Answer } from '../../kit.ts'
import { seeded, type Person } from '../../world/people.ts'
import { tips } from './tips.ts'
import { videos } from './videos.ts'
import type { World } from '../../world/world.ts'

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
  // Compares without conversion, so 1 doesn't meet "1", and null is met by a stored null but not
  // by a missing field.
  if (typeof condition !== 'object' || !condition) return values.includes(condition)
  const { in: wanted, notIn = [], atLeast = -Infinity } = condition
  const isWanted = !wanted || values.some(one => wanted.includes(one))
  // One unwanted value is enough to drop a list. The negated comparison lets a field pass that is
  // missing or no number, since NaN < atLeast is false.
  return isWanted && !values.some(one => notIn.includes(one)) && !(Number(value) < atLeast)
}

/**
 * Follows a dotted path such as userInfo.Uid; a missing part on the way gives undefined instead of
 * an error.
 */
const fieldOf = (record: object, path: string) =>
  path.split('.').reduce<unknown>((part, name) => (part as Record<string, unknown> | undefined)?.[name], record)

function find(records: object[], { where, newestBy, skip = 0, limit = Infinity }: Query) {
  const found = records.filter(record =>
    Object.entries(where).every(([field, condition]) => meets(fieldOf(record, field), condition)),
  )
  // Sorts the copy that filter made, so the collection keeps its own order.
  if (newestBy) found.sort((a, b) => Number(fieldOf(b, newestBy)) - Number(fieldOf(a, newestBy)))
  return found.slice(skip, skip + limit)
}

/** The serverless cloud: collections that are read by a query, functions, files, and the accounts of its users. */
export function cloud(world: World) {
  const { answer, app, people } = world
  const { qx_vdList, qx_praise, collections } = videos(world)
  const money = createMoney(people)
  tips(world, qx_vdList)
  const files = new Map<string, File>()

  const accounts = new Map<Person, object>()
  const openAccount = (person: Person) => accounts.set(person, { uid: people.cloudIdOf(person), mobile: person.mobile })
  // Who publishes a video has an account.
  for (const { mobile } of seeded) openAccount(people.withMobile(mobile)!)

  for (const [name, rowsFor] of Object.entries(collections)) {
    answer('/cloud/collection', {
      [`POST ${name}`]: ({ user, data }) => done(find(rowsFor(user), data as unknown as Query)),
    })
  }
  for (const [name, { field, of }] of Object.entries(money.collections)) {
    answer('/cloud/collection', {
      [`POST ${name}`]: ({ me, data }) => {
        const query = data as unknown as Query
        // The query itself must name the user's number in the owner's field. Without that
        // condition it is refused, not narrowed.
        return query.where[field] === me.user_id ? done(find(of(me), query)) : refused('用户不符')
      },
    })
  }
  answer('/cloud', {
    'POST dboption': ({ me, data }) => {
      // Everything but getsum is passed on as a withdrawal.
      if (data.dotpye !== 'getsum') return money.withdraw(me, data)
      const isLiked = hasRow(qx_praise, { uid: me.user_id, vid: data.vdoc! })
      return done(['', isLiked ? 'dianzan1.png' : 'dianzan0.png'])
    },
    'POST use_strict': ({ data }) => {
      const phoneNumber = need(data.access_token?.match(/^own-number-(\d{11})$/)?.[1], '授权已失效')
      return done({ phoneNumber })
    },
    'POST file': needsLogin(({ data: { path = '' }, files: { file } }) => {
      if (!file) return refused('请选择文件')
      // Files of one path lie side by side.
      const id = `${files.size + 1}/${path}`
      // Files are never removed, so size + 1 is a new number for each upload.
      files.set(id, file)
      return done(`/cloud/file/${id}`)
    }),
  })
  app.get('/cloud/file/:number/:path', ({ req, notFound }) => {
    const file = files.get(`${req.param('number')}/${req.param('path')}`)
    return file ? fileAnswer(file, req.header('range')) : notFound()
  })

  answer('/api', {
    'POST user.Useropen/getImUserinfo': ({ me }) => {
      // Read before the account is opened: 1 only in the call that opens it, 0 from then on.
      const is_reg = accounts.has(me) ? 0 : 1
      if (is_reg) openAccount(me)
      return done({ newToken: people.cloudTokenOf(me), is_reg, uid: people.cloudIdOf(me), mobile: me.mobile })
    },
  })
  const accountRoutes: Record<string, Answer> = {
    'POST record': ({ me }) => done(accounts.get(me)),
    'POST save': ({ me, data }) => {
      // Sent fields replace stored ones, but uid comes last, so it can't be changed by what is
      // sent.
      accounts.set(me, { ...accounts.get(me), ...data, uid: people.cloudIdOf(me) })
      return done(accounts.get(me))
    },
  }
  // These routes find their user by the cloud token, not by the usual session.
  answer('/cloud/account', accountRoutes, people.withCloudToken)
  return { videos: qx_vdList }
}
