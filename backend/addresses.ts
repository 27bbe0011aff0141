/*
 * Keeps a delivery address book per person and answers the calls that list, read, add, edit and
 * delete its entries. The book is a plain array that the handlers change in place, so an entry's
 * identity matters as much as its address_id. Forms pass through read, which turns region ids into
 * names, and add and edit then settle which entry is the default.
 */
import type { Hono } from 'hono'
import { answer, done, refused } from './kit.ts'
import { isNew, perPerson, type People, type Person } from './people.ts'
import { regionData } from './regions.ts'

/** Where parcels of the mall go. */
export interface DeliveryAddress {
  address_id: number
  name: string
  phone: string
  is_default: boolean
  detail: string
  province_id: number
  city_id: number
  region_id: number
  /** The names of the three levels. */
  region: { province: string; city: string; region: string }
}

const called = (wanted: string) => (place: { name: string }) => place.name === wanted

function place(province: string, city: string, region: string) {
  // The names must be spelled as in regionData: a name that is not found there throws here, while
  // the seeds are being built.
  const inProvince = regionData.find(called(province))!
  const inCity = inProvince.city.find(called(city))!
  return {
    province_id: inProvince.id,
    city_id: inCity.id,
    region_id: inCity.region.find(called(region))!.id,
    region: { province, city, region },
  }
}

/** The address book of each person. */
export const createAddresses = () => perPerson((me: Person) => (isNew(me) ? [] : seedsOf(me)))

/**
 * Name and phone are taken when the book is built; a later change of nickname does not reach them.
 */
const seedsOf = ({ nickName: name, mobile: phone }: Person): DeliveryAddress[] => [
  {
    address_id: 1,
    name,
    phone,
    is_default: true,
    detail: '市心北路108号2幢601室',
    ...place('浙江省', '杭州市', '萧山区'),
  },
  {
    address_id: 2,
    name: '陈阿姨',
    phone: '13900001234',
    is_default: false,
    detail: '平江路62号',
    ...place('江苏省', '苏州市', '姑苏区'),
  },
]

/** What a form sends, as the book keeps it. */
function read(data: Record<string, string>) {
  const province = regionData.find(({ id }) => String(id) === data.province_id)
  // Ids arrive as text, hence the String comparison. Each level is searched inside the one found
  // above it, so a city id from another province finds nothing.
  const city = province?.city.find(({ id }) => String(id) === data.city_id)
  const region = city?.region.find(({ id }) => String(id) === data.region_id)
  // Province and city are required. A missing third level is accepted and kept as region_id 0 with
  // an empty name.
  if (!province || !city) return
  return {
    name: data.name!,
    phone: data.phone!,
    detail: data.detail!,
    is_default: ['true', '1'].includes(data.is_default ?? ''),
    province_id: province.id,
    city_id: city.id,
    region_id: region?.id ?? 0,
    region: { province: province.name, city: city.name, region: region?.name ?? '' },
  }
}

export function addressBook(app: Hono, people: People, addresses: Addresses) {
  const find = (book: DeliveryAddress[], data: Record<string, string>) =>
    book.find(({ address_id }) => String(address_id) === data.address_id)
  /** One address at most is the default. */
  const place = (book: DeliveryAddress[], address: DeliveryAddress) => {
    // An address that is not the default changes nothing here, so a book may end up without a
    // default.
    if (address.is_default) for (const other of book) other.is_default = other === address
  }

  answer(app, '/api', people, {
    'GET user.address/lists': ({ me }) => done(addresses(me)),
    'POST user.address/detail': ({ me, data }) => {
      const address = find(addresses(me), data)
      return address ? done(address) : refused('地址不存在')
    },
    'POST user.address/add': ({ me, data }) => {
      const typed = read(data)
      if (!typed) return refused('请选择所在地区')
      const book = addresses(me)
      // One above the highest id in the book: 1 and 2 give 3, and the added 0 makes an empty book
      // start at 1.
      const address = { ...typed, address_id: 1 + Math.max(0, ...book.map(other => other.address_id)) }
      book.push(address)
      place(book, address)
      return done(null, '添加成功')
    },
    'POST user.address/edit': ({ me, data }) => {
      const book = addresses(me)
      const address = find(book, data)
      const typed = read(data)
      if (!address || !typed) return refused('地址不存在')
      // Writes into the stored entry. The form's fields hold no address_id, so the id survives,
      // and the default is settled by comparing this same object.
      place(book, Object.assign(address, typed))
      return done(null, '保存成功')
    },
    'POST user.address/delete': ({ me, data }) => {
      const book = addresses(me)
      const address = find(book, data)
      if (!address) return refused('地址不存在')
      book.splice(book.indexOf(address), 1)
      return done(null, '删除成功')
    },
    'POST settings/getRegion': () => {
      const label = ({ id, name }: { id: number; name: string }) => ({ value: id, label: name })
      // The reply holds three parallel lists: provinces by index, cities by province index,
      // regions by province and then city index. Their order must stay that of regionData.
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
