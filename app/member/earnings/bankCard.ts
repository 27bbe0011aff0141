import { maskNumber } from '../../../ui/numbers'

/** Where withdrawn money goes. */
export interface BankCard {
  /** The holder's. */
  name: string
  mobile: string
  bank_account: string
}

/** A number with its middle hidden; what doesn't look like a card's stands as it is. */
export const maskCard = (account = '') => (/^\d{11,}$/.test(account) ? maskNumber(account, 6) : account)
