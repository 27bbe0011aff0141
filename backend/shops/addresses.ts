import { seeded } from '../people.ts'
import { ok, refused, type Answers, type Shop } from './kit.ts'
import { perMember, type Member } from './members.ts'

interface Address {
  id: number
  /** Set by the takeaway for addresses that it delivers to. */
  type?: string
  consignee: string
  mobile: string
  province_name: string
  city_name: string
  district_name: string
  address: string
  is_default: boolean
}

const known = ({ nickname, mobile }: Member): Address[] => [
  {
    id: 1,
    type: 'waimai',
    consignee: nickname,
    mobile,
    province_name: '浙江省',
    city_name: '杭州市',
    district_name: '西湖区',
    address: '文三路 478 号华星时代广场 A 座 1203',
    is_default: true,
  },
  {
    id: 2,
    consignee: '许知夏',
    mobile: '13800000003',
    province_name: '江苏省',
    city_name: '苏州市',
    district_name: '姑苏区',
    address: '平江路 62 号',
    is_default: false,
  },
]

/** Where each member has things delivered to. Who is new hasn't said so yet. */
export const createAddresses = () =>
  perMember(member => (seeded.some(({ mobile }) => mobile === member.mobile) ? known(member) : []))

export function addresses({ addresses: books }: Shop): Answers {
  const find = (me: Member, id?: string) => books(me).find(address => address.id === Number(id))

  /** There is one default address at the most. */
  function save(me: Member, address: Address) {
    if (address.is_default) for (const other of books(me)) other.is_default = other === address
    return ok(address, '保存成功')
  }

  return {
    'user.address.list': ({ me, data: { waimai } }) =>
      ok(books(me).filter(({ type }) => waimai === undefined || Number(waimai) === Number(type === 'waimai'))),
    'user.address.default': ({ me }) => ok(books(me).find(({ is_default }) => is_default) ?? null),
    'user.address.detail': ({ me, data }) => {
      const address = find(me, data.id)
      return address ? ok(address) : refused('地址不存在')
    },
    'user.address.create': ({ me, data }) => {
      const id = Math.max(0, ...books(me).map(other => other.id)) + 1
      const address = { ...data, id } as unknown as Address
      books(me).push(address)
      return save(me, address)
    },
    'user.address.update': ({ me, data }) => {
      const address = find(me, data.id)
      return address ? save(me, Object.assign(address, data, { id: address.id })) : refused('地址不存在')
    },
    'user.address.delete': ({ me, data }) => {
      const address = find(me, data.id)
      if (!address) return refused('地址不存在')
      books(me).splice(books(me).indexOf(address), 1)
      return ok(null, '删除成功')
    },
  }
}
