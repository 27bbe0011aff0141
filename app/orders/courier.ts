export interface Courier {
  express_id: number
  express_name: string
}

/** What `ParcelForm` gives. */
export interface Parcel {
  /** Empty while none is chosen. */
  express_id: number | ''
  express_no: string
}
