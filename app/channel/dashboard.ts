interface Outlet {
  id: number
  name: string
}
/** What a role's dashboard shows. Amounts are in yuan. */
export interface ChannelDashboard {
  mobile: string
  username: string
  /** Of a pioneer or a merchant. */
  company?: { name?: string }
  /** Of the other two. */
  name?: string
  is_pay?: number
  status?: number
  count_money?: string
  stock?: number
  count_cash?: string
  count_income?: string
  count_profit?: string
  today_money?: string
  /** 1: keeps stock. */
  grade?: number
  gmvList?: { categories?: string[]; series?: { name: string; data: number[] } }
  /** A merchant's. */
  list?: Outlet[]
}
