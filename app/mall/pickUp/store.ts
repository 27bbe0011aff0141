import type { Region } from '../../shell/region/names'

/** Where buyers pick up what they ordered. */
export interface PickupStore {
  store_id: number
  store_name: string
  phone: string
  region: Region
  address: string
  /** How far it is, in words. */
  distance_unit: string
}
