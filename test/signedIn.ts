import { createPeople, seeded, SMS_CODE } from '../backend/world/people.ts'

const people = createPeople()
const person = people.withMobile(seeded[0]!.mobile)!
const user = people.signIn(person)

/** What the phone of the first seeded person keeps while they are signed in. */
export const signedIn = {
  identity: '达人',
  token: user.token,
  user_id: String(user.user_id),
  curUserInfo: user,
  cloud_token: people.cloudTokenOf(person),
}

/** The same at the shops. */
export const signedInAtShops = { shopToken: 'shop-1001', token: 'takeaway-1001', petToken: 'pet-1001' }

/** How that person signs in. */
export const login = { mobile: user.mobile, code: SMS_CODE }
