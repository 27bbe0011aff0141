import { regionData } from '../app/shell/regions.ts'
import { ok, ownRecords, type Answers, type Shop } from './kit.ts'
import { perPerson } from '../world/people.ts'

/** The rest is kept as its form sends it. */
interface Address {
  id: number
  /** Set by the takeaway for addresses that it delivers to. */
  type?: string
  is_default: boolean
}

/** Where each member has things delivered to. */
export const createAddresses = () => perPerson((): Address[] => [])

/** There is one default address at the most, and an only address is it. */
function settle(all: Address[], changed?: Address) {
  if (changed?.is_default) for (const other of all) other.is_default = other === changed
  if (all.length === 1) all[0]!.is_default = true
}

export const addresses = ({ addresses: books }: Shop): Answers => ({
  ...ownRecords('user.address', books, '地址不存在', settle),
  'data.area': () => ok(regionData),
  'user.address.list': ({ me, data: { waimai } }) =>
    ok(books(me).filter(({ type }) => waimai === undefined || Number(waimai) === Number(type === 'waimai'))),
  'user.address.default': ({ me }) => ok(books(me).find(({ is_default }) => is_default) ?? null),
})
