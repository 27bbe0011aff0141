import { createCommunity } from '../community/community.ts'
import { createMarks, hasRow, setRow } from '../community/communityMarks.ts'
import { createDramas, qx_categories_tv } from './dramas.ts'
import { done, isText, needOne, refused, type Call } from '../../kit.ts'
import { now } from '../../world/clock.ts'
import type { People, Person } from '../../world/people.ts'
import { picture } from '../../outside/pictures.ts'
import { seeded } from './videoSeeds.ts'
import type { World } from '../../world/world.ts'

const skills = Object.entries({
  生活: ['美食探店', '烘焙', '穿搭', '瑜伽', '骑行'],
  创作: ['摄影', '剪辑', '直播带货'],
  音乐: ['吉他', '唱歌', '钢琴'],
  创业: ['特色早餐', '网红奶茶', '宠物美容', '自助洗车', '手工DIY'],
}).map(([name, children]) => ({ name, children: children.map(skill => ({ name: skill, icon: '' })) }))

const remarks = ['收藏了，周末就去试试', '讲得很清楚，新手也能看懂', '求一个同款清单！']

const place = {
  type: 'gcj02',
  latitude: 30.18,
  longitude: 120.26,
  address: { city: '杭州市', district: '萧山区' },
}
const advert = {
  showad: 1,
  adimgtpye: 0,
  adtitle: 0,
  adphone: '13800000003',
  adimage: picture('通勤穿搭馆', 'shop', '300x200'),
  address: { dresstitle: '通勤穿搭馆', latitude: 30.18, longitude: 120.26 },
  adapp: { name: '', appid: '', apppage: '' },
}

/** What is seen in videos of a skill; a sunset in all others. */
const clips = {
  food: ['美食探店', '烘焙', '特色早餐', '网红奶茶'],
  camera: ['摄影', '剪辑', '直播带货'],
  music: ['吉他', '唱歌'],
  road: ['骑行', '露营', '汽修', '自助洗车'],
  craft: ['手工DIY', '穿搭', '园艺'],
}
const clipOf = (skill: string) => Object.entries(clips).find(([, skills]) => skills.includes(skill))?.[0] ?? 'sunset'

/** A video as the cloud keeps it. */
export interface StoredVideo {
  _id: string
  /** 1: a draft. */
  edit: number
  state: number
  update: number
  /** Episodes have none. */
  skill?: string[]
  /** The categories of a drama. */
  categorie?: string[]
  userInfo: { uni_id: string; Uid: number; avatar: string; nickname: string }
  vdInfo: Record<string, unknown> & { vdtitle: string }
  adInfo: { showad: number }
  praise: number
  comment: number
  collect: number
  share: number
}

function createVideos(people: People) {
  return seeded.map(([mobile, title, skill, praise, more], at): StoredVideo => {
    const author = people.withMobile(mobile)!
    const [width, height] = more === 'wide' ? [1280, 720] : [720, 1280]
    return {
      _id: `video${seeded.length - at}`,
      edit: more === 'draft' ? 1 : 0,
      state: 0,
      // Every third is older than its neighbours.
      update: now() - (at + (at % 3 ? 0 : 6)) * 5 * 3_600_000,
      skill,
      userInfo: {
        uni_id: people.cloudIdOf(author),
        Uid: author.user_id,
        avatar: author.avatarUrl,
        nickname: author.nickName,
      },
      vdInfo: {
        VID: `73${1000 + at}`,
        vdtitle: title,
        playurl: `/clip.webm?${clipOf(skill[0]!)}`,
        vdposter: picture(skill[0]!, 'cover', `${width}x${height}`),
        vduser: author.nickName,
        vdmode: more === 'wide' ? 'hp' : 'sp',
        width,
        height,
        ...(more === 'goods' && { goods: ['6021', '6017'] }),
        ...(more === 'place' && { location: place }),
      },
      adInfo: more === 'advert' ? advert : { showad: 0 },
      praise,
      comment: remarks.length,
      collect: Math.round(praise / 6),
      share: Math.round(praise / 15),
    }
  })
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
  const qx_vdList = [...createVideos(people), ...createDramas(people)]
  const authors = [...new Set(seeded.map(([mobile]) => people.withMobile(mobile)!))]
  const qx_vdcomment = qx_vdList.flatMap(({ _id }, at): Comment[] =>
    remarks.map((comment_content, row) => {
      const { user_id, nickName, avatarUrl } = authors[(at + row) % authors.length]!
      return {
        _id: `${_id}-${row}`,
        vdoc: _id,
        user_id,
        nickname: nickName,
        avatar: avatarUrl,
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
      const video = needOne(qx_vdList, ({ _id }) => _id === vid, '视频不存在')
      video[count] += setRow(rows, { uid: me.user_id, vid }, action > 0)
      return done()
    })

  const shows: Record<string, (call: Call, data: Sent & { Uid: number }) => unknown> = {
    ...community.shows,
    'play/list': (_, { pageindex, skill }) =>
      done(newest(pageindex, video => !skill?.length || skill.some(name => video.skill?.includes(name)))),
    'play/search': (_, { pageindex, searchText }) =>
      done(newest(pageindex, ({ vdInfo, skill = [] }) => [vdInfo.vdtitle, ...skill].some(text => text.includes(searchText)))),
    'vState/state': ({ user }, { vid, fid }) => {
      const video = needOne(qx_vdList, ({ _id }) => _id === vid, '视频不存在')
      const { praise, collect, share, comment } = video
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
    'share/add': asOneself((_, { vid }) => {
      const video = needOne(qx_vdList, ({ _id }) => _id === vid, '视频不存在')
      return done({ count: { total: ++video.share } })
    }),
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
      const video = needOne(qx_vdList, ({ _id }) => _id === vdoc, '视频不存在')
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
    'GET skill.category/xb_list': () =>
      done([
        { id: 1, title: '特色早餐', sub_title: '早餐' },
        { id: 2, title: '网红奶茶', sub_title: '奶茶' },
        { id: 3, title: '宠物美容', sub_title: '宠物' },
        { id: 4, title: '自助洗车', sub_title: '洗车' },
        { id: 5, title: '手工DIY', sub_title: '手工' },
      ]),
    'GET skill.category/lists': () => done(skills),
  })

  return { qx_vdList, qx_vdcomment, qx_categories_tv, ...marks }
}
