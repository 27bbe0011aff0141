import type { Province } from '../../../ui/RegionSheet.vue'
import type { Region } from '../../shell/region/names'

type Id = number | string

/** Where the user wants parcels to go. */
export interface DeliveryAddress {
  address_id: Id
  name: string
  phone: string
  /** Some back ends count it. */
  is_default: boolean | number | string
  /** Street, building and door. */
  detail: string
  region: Region
}

export const isDefault = ({ is_default }: DeliveryAddress) => !!Number(is_default)

/** The same as its form gets it: with the places' ids in the region tree. */
export interface AddressRecord extends DeliveryAddress {
  province_id: Id
  city_id: Id
  region_id: Id
}

/** The numbers that mobile operators give out, by their first three digits. */
export const isMobileStrict = (text: string) => /^1(3\d|4[014-9]|5[0-35-9]|6[2567]|7[0-8]|8\d|9[0-35-9])\d{8}$/.test(text)

interface Labelled {
  label: string
  value: Id
}

/** Provinces, the cities of each, and the districts of each city: another form of the region tree. */
export type RegionLists = [Labelled[], Labelled[][], Labelled[][][]]

export function treeOf([provinces, cities, districts]: RegionLists): Province[] {
  const place = ({ label, value }: Labelled) => ({ id: value, name: label })
  return provinces.map((province, p) => ({
    ...place(province),
    city: cities[p]!.map((city, c) => ({ ...place(city), region: districts[p]?.[c]?.map(place) })),
  }))
}
