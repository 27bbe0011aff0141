import { $api } from '../../core/api'
import { useAppStore } from '../../core/stores/app'

/** Whatever else the back end keeps with an address goes back to it unchanged. */
export interface ShopAddress {
  /** Absent until it was saved. */
  id?: number
  consignee: string
  mobile: string
  province_name?: string
  city_name?: string
  district_name?: string
  /** Street, building and door. */
  address: string
  is_default: boolean | number
  /** Province, city and district in one text. */
  region?: string
}

/** The address that orders go to unless the buyer chooses another: null when they have none, nothing when that isn't known. */
export async function standardAddress() {
  const answer = await $api.user.address.default<ShopAddress | null>()
  if (!answer) return
  // Who has none may get an empty record. A takeaway isn't delivered to a contact without a region.
  const isUsable = answer.data?.id && (useAppStore().type !== 'waimai' || answer.data.province_name || answer.data.region)
  return isUsable ? answer.data : null
}
