import { _get, ask } from './requests'
import { kept, type User } from './session'

/** The signed-in user as the main back end knows them. */
export interface UserInfoRecord extends User {
  /** In yuan. */
  balance: string
}

/** The user as of now; the phone keeps the record. */
export async function loadUserInfo() {
  const answer = await ask<UserInfoRecord>(_get, 'user.user/userInfo')
  if (answer) kept.set('curUserInfo', answer.data)
  return answer?.data
}
