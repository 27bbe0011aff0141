/*
 * Keeps each person's delivery addresses and answers the requests that list, add, change and
 * delete them. Forms go through one reader that checks the place, and every change is followed by
 * a step that keeps the default address single. Entries are changed in place and compared by
 * identity, so handlers must work on the book's own objects and not on copies.
 */
import { asked, done, having, Refusal, type Call } from '../../kit.ts'
import type { DeliveryAddress } from '../../world/orders.ts'
import { isNew, perPerson, type Person } from '../../world/people.ts'
import { districts, placesOf, regionData } from '../../world/regions.ts'
import type { World } from '../../world/world.ts'

interface Place {
  id: number
  name: string
}
/**
 * Flattens the chosen places into ids and names. The district may be missing and then becomes 0
 * and an empty name.
 */
const placed = ({ province, city, region }: { province: Place; city: Place; region?: Place }) => ({
  province_id: province.id,
  city_id: city.id,
  region_id: region?.id ?? 0,
  region: { province: province.name, city: city.name, region: region?.name ?? '' },
})
/**
 * The name must occur in districts, as placed can't take apart an undefined place.
 */
const inDistrict = (name: string) => placed(districts.find(({ region }) => region.name === name)!)

const seedsOf = ({ nickName: name, mobile: phone }: Person): DeliveryAddress[] => [
  { address_id: 1, name, phone, is_default: true, detail: '市心北路108号2幢601室', ...inDistrict('萧山区') },
  { address_id: 2, name: '陈阿姨', phone: '13900001234', is_default: false, detail: '平江路62号', ...inDistrict('姑苏区') },
]

/** The address book of each person. */
export const createAddresses = () => perPerson((me: Person) => (isNew(me) ? [] : seedsOf(me)))

/** What a form sends, as the book keeps it. */
function read({ name = '', phone = '', detail = '', is_default = '', ...ids }: Call['data']) {
  // Whatever the form sends besides the named fields goes to placesOf, which finds the places by
  // it.
  const { province, city, region } = placesOf(ids)
  // Thrown rather than returned, since callers use the result directly. It happens before the book
  // is touched, so a refused form changes nothing.
  if (!province || !city) throw new Refusal('请选择所在地区')
  return { name, phone, detail, is_default: ['true', '1'].includes(is_default), ...placed({ province, city, region }) }
}

export function addressBook({ answer }: World, addresses: Addresses) {
  // The search covers only the caller's own book, so an id from somebody else's can't be reached.
  const withAddress = having(({ me, data }) => asked(addresses(me), 'address_id', data), '地址不存在')
  /** One address at most is the default, and an only address is it. */
  const settle = (book: DeliveryAddress[], changed?: DeliveryAddress) => {
    // Runs only if the changed address asks to be the default; otherwise the present default
    // stays.
    if (changed?.is_default) for (const other of book) other.is_default = other === changed
    // Also covers a first address added without the mark, and the last one left after a deletion.
    // With two or more, none is picked here.
    if (book.length === 1) book[0]!.is_default = true
  }

  answer('/api', {
    'GET user.address/lists': ({ me }) => done(addresses(me)),
    'POST user.address/detail': withAddress(address => done(address)),
    'POST user.address/add': ({ me, data }) => {
      const book = addresses(me)
      // One above the highest id in use: 1 and 4 give 5, and an empty book starts at 1.
      const address = { ...read(data), address_id: 1 + Math.max(0, ...book.map(other => other.address_id)) }
      book.push(address)
      settle(book, address)
      return done(null, '添加成功')
    },
    'POST user.address/edit': withAddress((address, { me, data }) => {
      // Object.assign returns the same address it has changed, which settle needs for its
      // comparison. The address_id stays, as read doesn't set one.
      settle(addresses(me), Object.assign(address, read(data)))
      return done(null, '保存成功')
    }),
    'POST user.address/delete': withAddress((address, { me }) => {
      const book = addresses(me)
      book.splice(book.indexOf(address), 1)
      settle(book)
      return done(null, '删除成功')
    }),
    'POST settings/getRegion': () => {
      // The picker wants three nested levels: provinces, then cities by the province's index, then
      // districts by the indexes of both.
      const label = ({ id, name }: { id: number; name: string }) => ({ value: id, label: name })
      const cities = regionData.map(({ city }) => city)
      return done({
        regionData: [
          regionData.map(label),
          cities.map(list => list.map(label)),
          cities.map(list => list.map(({ region }) => region.map(label))),
        ],
      })
    },
  })
}

export type Addresses = ReturnType<typeof createAddresses>
