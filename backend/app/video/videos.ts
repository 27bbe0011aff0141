/*
 * Keeps the videos, their comments, and the likes and collections on them in memory, and answers
 * the requests that read or change them. A request to /cloud names its operation in the data, and
 * that name picks a function from one of two tables, which the community's own operations share. A
 * like or a collection is a row in the marks shared with the community plus a number on the video,
 * and setMark moves both together. The video list is also handed to the caller, so it is altered
 * in place and not replaced.
 */
import { createCommunity } from '../community/community.ts'
import { createMarks, hasRow, setRow } from '../community/communityMarks.ts'
import { done, isText, needOne, refused, type Call } from '../../kit.ts'
import { now } from '../../world/clock.ts'
import type { Person } from '../../world/people.ts'
import { createVideos, remarks, seeded, type StoredVideo } from './videoSeeds.ts'
import { categories } from '../theatre/theatreSeries.ts'
import type { World } from '../../world/world.ts'

/**
 * The group 创业 is also read by its name for xb_list, where the first two characters of a title are
 * cut to make its sub_title: 特色早餐 gives 早餐.
 */
const skills = {
  生活: ['美食探店', '烘焙', '穿搭', '瑜伽', '骑行'],
  创作: ['摄影', '剪辑', '直播带货'],
  音乐: ['吉他', '唱歌', '钢琴'],
  创业: ['特色早餐', '网红奶茶', '宠物美容', '自助洗车', '手工DIY'],
}

/** What the functions of the cloud get. */
interface Sent {
  vid: string
  uid: number
  fid: number
  action: number
  pageindex: number
  skill?: string[]
  searchText: string
}

interface Comment {
  _id: string
  vdoc: string
  user_id: number
  nickname: string
  avatar: string
  create_time: number
  comment_content: string
  love_count: number
  reply: string
}

const PAGE = 10
const qx_categories_tv = ['全部', ...categories.map(({ cate_name }) => cate_name)].map(name => ({ name, state: 0 }))

/** For players that show the buttons that the record brings. */
const withMenu = (video: StoredVideo) => ({
  ...video,
  menuInfo: [
    { sum: video.praise, icon: 'dianzan0.png' },
    { sum: 0, icon: video.adInfo.showad ? 'dianhua.png' : 'rmb.png' },
    { sum: video.comment, icon: 'msg.png' },
    { sum: video.share, icon: 'share.png' },
  ],
})

/** Videos, their comments, and what people think of them. */
export function videos(world: World) {
  const { answer, people } = world
  const qx_vdList = createVideos(people)
  // Callers read fields of the result without a check of their own, so an unknown id must not come
  // back from here as undefined.
  const videoWith = (id: unknown) => needOne(qx_vdList, ({ _id }) => _id === id, '视频不存在')
  const authors = [...new Set(seeded.map(([mobile]) => people.withMobile(mobile)!))]
  // Gives each video one comment for every remark, with the authors taking turns: for video 1 and
  // row 2 the writer is author 3, modulo their number. Rows are 7,300,000 ms apart, so row 0 is
  // about 8.1 hours old and row 1 about 6.1. The likes are spread the same way: video 6, row 2
  // gets (42 + 10) % 40 = 12.
  const qx_vdcomment = qx_vdList.flatMap(({ _id }, at): Comment[] =>
    remarks.map((comment_content, row) => {
      const { user_id, nickName: nickname, avatarUrl: avatar } = authors[(at + row) % authors.length]!
      return {
        _id: `${_id}-${row}`,
        vdoc: _id,
        user_id,
        nickname,
        avatar,
        create_time: now() - (4 - row) * 7_300_000,
        comment_content,
        love_count: (at * 7 + row * 5) % 40,
        reply: '',
      }
    }),
  )

  const marks = createMarks(people)
  const { qx_friends, qx_praise, qx_collect } = marks
  // The keys are also the names of the number fields on a video, which lets setMark use one kind
  // for both the rows and the count.
  const rowsOf = { praise: qx_praise, collect: qx_collect }
  const likedComments: { uid: number; cid: unknown }[] = []
  const community = createCommunity(world, marks)

  /** Drafts are there for their authors alone. */
  const openTo = (user?: Person) => qx_vdList.filter(({ edit, userInfo }) => edit === 0 || userInfo.Uid === user?.user_id)

  // The filter makes a new array, so sorting leaves the order of qx_vdList alone. Pages count from
  // 0: page 2 takes the matches 20 to 29. A negative state keeps a video out, as a draft's edit
  // does.
  const newest = (pageindex: number, wanted: (video: StoredVideo) => boolean = () => true) =>
    qx_vdList
      .filter(video => video.edit === 0 && video.state >= 0 && wanted(video))
      .sort((a, b) => b.update - a.update)
      .slice(pageindex * PAGE, (pageindex + 1) * PAGE)

  /** Who acts is whose session it is, whatever else was sent. */
  const asOneself = (act: (me: Person, data: Sent) => unknown) => (call: Call, data: Sent) =>
    call.me.user_id === Number(data.uid) ? act(call.me, data) : refused('用户不符')

  /** Gives by how much the video's number of them changed. */
  function setMark(kind: keyof typeof rowsOf, me: Person, vid: unknown, on: boolean) {
    const video = videoWith(vid)
    // The count moves by what setRow reports and not by a fixed 1, so that it follows the rows.
    const change = setRow(rowsOf[kind], { uid: me.user_id, vid: video._id }, on)
    video[kind] += change
    return change
  }
  const mark = (kind: keyof typeof rowsOf) =>
    asOneself((me, { vid, action }) => {
      setMark(kind, me, vid, action > 0)
      return done()
    })

  const shows: Record<string, (call: Call, data: Sent & { Uid: number }) => unknown> = {
    ...community.shows,
    'play/list': (_, { pageindex, skill }) =>
      done(newest(pageindex, video => !skill?.length || skill.some(name => video.skill?.includes(name)))),
    'play/search': (_, { pageindex, searchText }) =>
      done(newest(pageindex, ({ vdInfo, skill = [] }) => [vdInfo.vdtitle, ...skill].some(text => text.includes(searchText)))),
    'vState/state': ({ user }, { vid, fid }) => {
      const { praise, collect, share, comment } = videoWith(vid)
      // Somebody without a session is looked up as user 0.
      const uid = user?.user_id ?? 0
      return done({
        praise,
        collect,
        share,
        comment,
        focus: hasRow(qx_friends, { Uid: uid, fUid: Number(fid) }) ? 1 : 0,
        isPraise: hasRow(qx_praise, { uid, vid }),
        isCollect: hasRow(qx_collect, { uid, vid }),
      })
    },
    'praise/add': mark('praise'),
    'collect/add': mark('collect'),
    'share/add': asOneself((_, { vid }) => done({ count: { total: ++videoWith(vid).share } })),
  }

  const changes: Record<string, (me: Person, data: Record<string, unknown>) => unknown> = {
    ...community.changes,
    // Looks for the video with a plain find, since a missing video, a foreign user_id or an empty
    // text is answered with code 0 here.
    addpl(me, data) {
      const plData = data.plData as Omit<Comment, '_id'>
      const video = qx_vdList.find(({ _id }) => _id === plData.vdoc)
      const isOwn = me.user_id === Number(plData.user_id)
      if (!video || !isOwn || ![plData.comment_content, plData.nickname].every(isText)) return done({ code: 0 })
      // The _id comes after the spread so that it wins over one that was sent. The length serves
      // as a number because comments are only appended, even when their video is deleted.
      qx_vdcomment.push({ ...plData, _id: `comment${qx_vdcomment.length}` })
      video.comment++
      return done({ code: 1 })
    },
    addlike(me, { tpye, vdoc }) {
      setMark('praise', me, vdoc, Number(tpye) > 0)
      return done()
    },
    // Does two different things: with a tpye it takes back one's like on the video, without one it
    // deletes the video itself.
    removvdieo(me, { tpye, vdoc }) {
      if (tpye) {
        const isTaken = setMark('praise', me, vdoc, false) < 0
        return done(isTaken ? { code: 1, msg: '已移出' } : { code: 0, msg: '没有这个点赞' })
      }
      // The author is part of the search, so somebody else's video and an unknown one get the same
      // answer.
      const at = qx_vdList.findIndex(({ _id, userInfo }) => _id === vdoc && userInfo.Uid === me.user_id)
      if (at < 0) return done({ code: 0, msg: '只能删除自己的视频' })
      qx_vdList.splice(at, 1)
      // Drops the likes and collections of the deleted video. The arrays are refilled in place
      // because the marks, the community and the queries hold the same ones; the filter has run
      // before the splice empties them.
      for (const rows of Object.values(rowsOf)) rows.splice(0, Infinity, ...rows.filter(({ vid }) => vid !== vdoc))
      return done({ code: 1, msg: '删除成功' })
    },
    addcell: () => done(),
    // The same call likes a comment and takes the like back.
    addplnumb(me, { cid }) {
      const comment = qx_vdcomment.find(({ _id }) => _id === cid)
      const like = { uid: me.user_id, cid }
      // Turns the like around: the row is set if it was not there and removed if it was, and the
      // count follows. An unknown comment changes nothing.
      if (comment) comment.love_count += setRow(likedComments, like, !hasRow(likedComments, like))
      return done()
    },
  }

  answer('/cloud', {
    'POST show': call => {
      const { action, data } = call.data as unknown as { action: string; data: Sent & { Uid: number } }
      return shows[action]?.(call, data) ?? refused('没有这个操作')
    },
    'POST getvdList': ({ user, data: { pageindex, vdoc } }) => {
      // The video that was asked for leads page 0, found through openTo so that authors can open
      // their own drafts. It is left out of the others on every page, which keeps it from turning
      // up twice and the pages from shifting; page 0 can therefore hold 11.
      const wanted = openTo(user).filter(({ _id }) => _id === vdoc)
      const others = newest(Number(pageindex), ({ _id }) => _id !== vdoc)
      return done([...(Number(pageindex) ? [] : wanted), ...others].map(withMenu))
    },
    'POST userdbset': ({ me, data }) => changes[data.dotpye!]?.(me, data) ?? refused('没有这个操作'),
  })

  answer('/shop', {
    'GET skill.category/xb_list': () => done(skills.创业.map((title, at) => ({ id: at + 1, title, sub_title: title.slice(2) }))),
    'GET skill.category/lists': () =>
      done(Object.entries(skills).map(([name, children]) => ({ name, children: children.map(name => ({ name })) }))),
  })

  /** What a query finds in a collection, for whoever asks. */
  const collections: Record<string, (user?: Person) => object[]> = {
    qx_vdList: openTo,
    qx_vdcomment: () => qx_vdcomment,
    qx_categories_tv: () => qx_categories_tv,
    qx_friends: () => qx_friends,
    qx_praise: () => qx_praise,
    qx_collect: () => qx_collect,
    // The same likes, by the video's own id.
    qx_vdlike: () => qx_praise.map(({ uid: Uid, vid: _id }) => ({ _id, Uid })),
  }
  return { qx_vdList, qx_praise, collections }
}
