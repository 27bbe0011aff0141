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
