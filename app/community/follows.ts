import { cloud } from '../shell/cloud/cloud'

/** Whether one follows the other; nothing when that can't be known. */
export const follows = (Uid: number, fUid: number) =>
  cloud.query('qx_friends', { where: { Uid, fUid } }).then(
    rows => rows.length > 0,
    () => undefined,
  )
