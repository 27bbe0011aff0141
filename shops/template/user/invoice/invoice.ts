/** Whom invoices are made out to. Whatever else the back end keeps with it goes back unchanged. */
export interface ShopInvoiceTitle {
  /** Absent until it was saved. */
  id?: number
  type: 'person' | 'company'
  name: string
  mobile: string
  /** The rest is a company's. */
  tax_no: string
  bank_name: string
  bank_no: string
  address: string
}
