/*
 * Answers for the social side of the community: who is nearby, who follows whom, and how many
 * likes and collected videos somebody has. Two addresses are registered at once, while the
 * remaining handlers are returned in shows and changes for the caller to connect. They work on the
 * arrays of Marks in place, so a follow that is added or removed shows in the next count or list.
 */
import { setRow, type Marks } from './communityMarks.ts'
import { done, needsLogin, refused } from '../../kit.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/**
 * Their number also limits the list: at most six people are returned, and the position in the list
 * picks the distance.
 */
const distances = ['320m', '860m', '1.2km', '2.7km', '4.5km', '6.1km']

/** People of the community: what the cloud's functions do, by the names that they go by. */
export function createCommunity({ answer, people }: World, { qx_friends, qx_praise, qx_collect }: Marks) {
  /** Rows of who follows, or is followed, with the name and picture of the other. */
  const rowsOf = (uid: number, own: 'Uid' | 'fUid') => {
    const other = own === 'Uid' ? 'fUid' : 'Uid'
    // A row whose other person cannot be found is dropped, so the totals of fans and focus count
    // people who exist. For user 5 as fUid, a row with Uid 7 and fUid 5 gives the name and picture
    // of 7, a fan.
    return qx_friends.flatMap(row => {
      const person = row[own] === Number(uid) && people.withId(row[other])
      return person ? [{ ...row, avatar: person.avatarUrl, nickname: person.nickName }] : []
    })
  }
  const total = ({ length }: unknown[]) => ({ total: length })

  answer('/api', {
    'GET user.user/getNearbyUserList': ({ me }) => {
      const others = people.all().filter(person => person !== me)
      return done(
        others.slice(0, distances.length).map((person, at) => ({
          user_id: person.user_id,
          uni_id: people.cloudIdOf(person),
          nickName: person.nickName,
          avatarUrl: person.avatarUrl,
          gender: person.gender ?? '2',
          distance_str: distances[at],
        })),
      )
    },
  })
  answer('/cloud', {
    'POST mangerDB': needsLogin(({ data }) => (data.cpcont ? done({ code: 1 }) : refused('请描述问题'))),
  })

  return {
    shows: {
      'my/count': (_: unknown, { Uid }: { Uid: number }) =>
        done({
          fans: total(rowsOf(Uid, 'fUid')),
          focus: total(rowsOf(Uid, 'Uid')),
          praise: total(qx_praise.filter(({ uid }) => uid === Number(Uid))),
          collect: total(qx_collect.filter(({ uid }) => uid === Number(Uid))),
        }),
      'fans/list': (_: unknown, { Uid }: { Uid: number }) => done(rowsOf(Uid, 'fUid')),
      'focus/list': (_: unknown, { Uid }: { Uid: number }) => done(rowsOf(Uid, 'Uid')),
    },
    changes: {
      addfriends(me: Person, { myUid, fUid, type }: Record<string, unknown>) {
        // Somebody can change follows in their own name only. A missing myUid becomes NaN, which
        // equals no id, and is refused too.
        if (me.user_id !== Number(myUid)) return refused('用户不符')
        // The number -1 ends the follow and any other type starts it. setRow leaves the list alone
        // if it is already so, which keeps a repeated request from adding a second row.
        setRow(qx_friends, { Uid: me.user_id, fUid: Number(fUid) }, type !== -1)
        return done()
      },
    },
  }
}
