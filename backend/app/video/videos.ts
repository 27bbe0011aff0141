import { createCommunity } from '../community/community.ts'
import { createMarks, hasRow, setRow } from '../community/communityMarks.ts'
import { done, isText, needOne, refused, type Call } from '../../kit.ts'
import { now } from '../../world/clock.ts'
import type { Person } from '../../world/people.ts'
import { createVideos, remarks, seeded, type StoredVideo } from './videoSeeds.ts'
import { categories } from '../theatre/theatreSeries.ts'
import type { World } from '../../world/world.ts'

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

/** Videos, their comments, and what people think of them. Gives the collections that can be asked by a query. */
export function videos(world: World) {
  const { answer, people } = world
  const qx_vdList = createVideos(people)
  const videoWith = (id: unknown) => needOne(qx_vdList, ({ _id }) => _id === id, '视频不存在')
  const authors = [...new Set(seeded.map(([mobile]) => people.withMobile(mobile)!))]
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
  const likedComments: { uid: number; cid: unknown }[] = []
  const community = createCommunity(world, qx_vdList, marks)

  const newest = (pageindex: number, wanted: (video: StoredVideo) => boolean = () => true) =>
    qx_vdList
      .filter(video => video.edit === 0 && video.state >= 0 && wanted(video))
      .sort((a, b) => b.update - a.update)
      .slice(pageindex * PAGE, (pageindex + 1) * PAGE)

  /** Who acts is whose session it is, whatever else was sent. */
  const asOneself = (act: (me: Person, data: Sent) => unknown) => (call: Call, data: Sent) =>
    call.me.user_id === Number(data.uid) ? act(call.me, data) : refused('用户不符')

  const mark = (count: 'praise' | 'collect', rows: { uid: number; vid: string }[]) =>
    asOneself((me, { vid, action }) => {
      videoWith(vid)[count] += setRow(rows, { uid: me.user_id, vid }, action > 0)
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
    'praise/add': mark('praise', qx_praise),
    'collect/add': mark('collect', qx_collect),
    'share/add': asOneself((_, { vid }) => done({ count: { total: ++videoWith(vid).share } })),
  }

  const changes: Record<string, (me: Person, data: Record<string, unknown>) => unknown> = {
    ...community.changes,
    addpl(me, data) {
      const plData = data.plData as Omit<Comment, '_id'>
      const video = qx_vdList.find(({ _id }) => _id === plData.vdoc)
      const isOwn = me.user_id === Number(plData.user_id)
      if (!video || !isOwn || ![plData.comment_content, plData.nickname].every(isText)) return done({ code: 0 })
      qx_vdcomment.push({ ...plData, _id: `comment${qx_vdcomment.length}` })
      video.comment++
      return done({ code: 1 })
    },
    addlike(me, { tpye, vdoc }) {
      const video = videoWith(vdoc)
      video.praise += setRow(qx_praise, { uid: me.user_id, vid: video._id }, Number(tpye) > 0)
      return done()
    },
    addcell: () => done(),
    // The same call likes a comment and takes the like back.
    addplnumb(me, { cid }) {
      const comment = qx_vdcomment.find(({ _id }) => _id === cid)
      const like = { uid: me.user_id, cid }
      if (comment) comment.love_count += setRow(likedComments, like, !hasRow(likedComments, like))
      return done()
    },
  }

  answer('/cloud', {
    'POST show': call => {
      const { action, data } = call.data as unknown as { action: string; data: Sent & { Uid: number } }
      return shows[action]?.(call, data) ?? refused('没有这个操作')
    },
    'POST getvdList': ({ data: { pageindex, vdoc } }) => {
      const wanted = qx_vdList.filter(({ _id }) => _id === vdoc)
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

  return { qx_vdList, qx_vdcomment, qx_categories_tv, ...marks }
}
