/** Where buyers pick up what they ordered. */
export interface PickupStore {
  store_id: number
  store_name: string
  phone: string
  region: Record<'province' | 'city' | 'region', string>
  address: string
  /** How far it is, in words. */
  distance_unit: string
}

export const placeOf = ({ region: { province, city, region } }: PickupStore) => province + city + region
