/** Orders of the mall go to an address of the user's book. */
export { namesOf, type DeliveryAddress } from './addresses/address'
