import type { Person } from './people.ts'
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
export function createAddresses() {
  const books = new Map<Person, DeliveryAddress[]>()

  const seed = ({ nickName: name, mobile: phone }: Person): DeliveryAddress[] => [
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

  return (person: Person) => {
    if (!books.has(person)) books.set(person, seed(person))
    return books.get(person)!
  }
}

export type Addresses = ReturnType<typeof createAddresses>
