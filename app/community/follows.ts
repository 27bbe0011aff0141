import { cloud } from '../shell/cloud/cloud'

/** Whether it is done. */
export const setFollow = (on: boolean, myUid: number, fUid: number) =>
  cloud.call('userdbset', { type: on ? 0 : -1, dotpye: 'addfriends', myUid, fUid }).then(
    () => true,
    () => false,
  )

/** Whether one follows the other; nothing when that can't be known. */
export const follows = (Uid: number, fUid: number) =>
  cloud.query('qx_friends', { where: { Uid, fUid } }).then(
    rows => rows.length > 0,
    () => undefined,
  )
