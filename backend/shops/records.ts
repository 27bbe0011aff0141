import type { Call } from '../kit.ts'
import { needId, ok, type Answers, type Shop } from './kit.ts'
import { perPerson } from '../world/people.ts'
import { regionData } from '../world/regions.ts'
import type { Member } from './members.ts'

/** The routes by which members keep records of their own, such as addresses; `settle` puts them in order after a change. */
function ownRecords<T extends { id: number }>(
  name: 'user.address' | 'user.invoice',
  recordsOf: (me: Member) => T[],
  missing: string,
  settle: (all: T[], changed?: T, isNew?: boolean) => void = () => {},
): Answers {
  const find = ({ me, data }: Call<Member>) => needId(recordsOf(me), data.id, missing)
  function save(me: Member, record: T, isNew = false) {
    settle(recordsOf(me), record, isNew)
    return ok(record, '保存成功')
  }
  return {
    [`${name}.detail`]: (call: Call<Member>) => ok(find(call)),
    [`${name}.create`]: ({ me, data }: Call<Member>) => {
      const all = recordsOf(me)
      const record = { ...data, id: Math.max(0, ...all.map(({ id }) => id)) + 1 } as unknown as T
      all.push(record)
      return save(me, record, true)
    },
    [`${name}.update`]: (call: Call<Member>) => {
      const record = find(call)
      return save(call.me, Object.assign(record, call.data, { id: record.id }))
    },
    [`${name}.delete`]: (call: Call<Member>) => {
      const all = recordsOf(call.me)
      all.splice(all.indexOf(find(call)), 1)
      settle(all)
      return ok(null, '删除成功')
    },
  }
}

/** The rest is kept as its form sends it. */
interface Address {
  id: number
  /** Set by the takeaway for addresses that it delivers to. */
  type?: string
  /** Contacts have none: nothing can be delivered to them. */
  province_name?: string
  is_default: boolean
}

/** Where each member has things delivered to. */
export const createAddresses = () => perPerson((): Address[] => [])

/**
 * There is one default address at the most. An only address is it, and the first that comes with a region takes over from a
 * contact without one.
 */
function settle(all: Address[], changed?: Address, isNew = false) {
  const isFirst = all.every(address => !!address.province_name === (address === changed))
  if (isNew && isFirst) changed!.is_default = true
  if (changed?.is_default) for (const other of all) other.is_default = other === changed
  if (all.length === 1) all[0]!.is_default = true
}

export interface InvoiceTitle {
  id: number
  type: string
  name: string
  tax_no: string
}

/** Whom each member has invoices made out to. */
export const createTitles = () => perPerson((): InvoiceTitle[] => [])

/** Addresses and invoice titles: members write them once and choose among them. */
export const records = ({ addresses, titles }: Shop): Answers => ({
  ...ownRecords('user.address', addresses, '地址不存在', settle),
  'user.address.list': ({ me, data: { waimai } }) =>
    ok(addresses(me).filter(({ type }) => waimai === undefined || Number(waimai) === Number(type === 'waimai'))),
  'user.address.default': ({ me }) => ok(addresses(me).find(({ is_default }) => is_default) ?? null),
  'data.area': () => ok(regionData),
  ...ownRecords('user.invoice', titles, '发票抬头不存在'),
  'user.invoice.list': ({ me }) => ok(titles(me)),
})
