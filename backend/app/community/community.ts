import { setRow, type Marks } from './communityMarks.ts'
import { done, needsLogin, refused } from '../../kit.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

interface OwnedVideo {
  _id: string
  userInfo: { Uid: number }
}

const distances = ['320m', '860m', '1.2km', '2.7km', '4.5km', '6.1km']

/** People of the community and their videos: what the cloud's functions do, by the names that they go by. */
export function createCommunity({ answer, people }: World, videos: OwnedVideo[], marks: Marks) {
  const { qx_friends, qx_praise, qx_collect, qx_vdlike } = marks
  /** Rows of who follows, or is followed, with the name and picture of the other. */
  const rowsOf = (uid: number, own: 'Uid' | 'fUid') => {
    const other = own === 'Uid' ? 'fUid' : 'Uid'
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
        if (me.user_id !== Number(myUid)) return refused('用户不符')
        setRow(qx_friends, { Uid: me.user_id, fUid: Number(fUid) }, type !== -1)
        return done()
      },
      removvdieo(me: Person, { tpye, vdoc }: Record<string, unknown>) {
        if (tpye) {
          const removed = setRow(qx_vdlike, { _id: String(vdoc), Uid: me.user_id }, false)
          return done(removed ? { code: 1, msg: '已移出' } : { code: 0, msg: '没有这个点赞' })
        }
        const at = videos.findIndex(({ _id, userInfo }) => _id === vdoc && userInfo.Uid === me.user_id)
        if (at < 0) return done({ code: 0, msg: '只能删除自己的视频' })
        videos.splice(at, 1)
        return done({ code: 1, msg: '删除成功' })
      },
    },
  }
}
