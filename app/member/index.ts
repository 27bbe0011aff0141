/** Orders of the mall go to an address of the user's book. */
export type { DeliveryAddress } from './addresses/address'
