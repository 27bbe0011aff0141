import type { Data } from '../../../host/client'
import { askQuietly } from '../requests'
import { number, record, rows, text, texts } from '../whole'
import { cloudSend, queryCloud, type Query } from './cloud'

/** A short video or an episode of a drama, as the cloud keeps it. */
export interface Video {
  _id: string
  /** Who published it. */
  userInfo: { uni_id: string; Uid: number; avatar: string; nickname: string }
  vdInfo: {
    VID: string | number
    vdtitle: string
    playurl: string
    vdposter: string
    /** The author's name at the time. */
    vduser: string
    /** "sp" fills the screen; any other is shown whole. */
    vdmode: string
    /** The size of its picture. */
    width?: number
    height?: number
    /** `type` is empty where the place is not known. */
    location?: {
      type: string
      latitude: number
      longitude: number
      address: { city: string; district: string }
    }
    /** Ids of the goods that it sells. */
    goods?: string[]
    episode?: number
  }
  skill?: string[]
  /** 1 is a draft, which only its author gets to see. */
  edit?: 0 | 1
  adInfo: Advert
  praise: number
  collect: number
  comment?: number
  share?: number
  /** Likes, tips or calls, comments and shares, for players that show the record's own buttons. */
  menuInfo?: [like: MenuEntry, call: MenuEntry, comments: MenuEntry, share: MenuEntry]
  /** A tip for it has this price, in yuan. */
  hbinfo?: { cost: number }
}

interface MenuEntry {
  sum: number
  icon: string
}

/** It shows while `showad` is above 0. -1 leaves its picture or title out, 0 leads to the place, 1 to the mini-program. */
export interface Advert {
  showad: number
  adimgtpye?: number
  adtitle?: number
  adimage?: string
  adphone?: string
  address?: { dresstitle: string; latitude: number; longitude: number }
  adapp?: { name: string; appid: string; apppage: string }
}

/** Small businesses to start; their videos have a place of their own and stay out of the general list. */
export const startUpSkills = [
  ...['连锁加盟平台', '自媒体写手', '地摊经济', '群演经纪人', '水产养殖', '9元店批发', '烧烤经营', '肉卤味店'],
  ...['零食批发', '无货源网店', '特色早餐', '网红奶茶', '油炸小吃', '玩具批发', '宠物美容', '速食快餐'],
  ...['社区直供', '自助洗车', '手工DIY', '自助棋牌室', '移动车载咖啡', '冷链配送', '废品回收', '微商'],
  ...['二奢买卖', '拉新工作室', '新能源超充'],
]

function readPlace(sent: unknown): Video['vdInfo']['location'] {
  const { type, latitude, longitude, address } = record(sent)
  const { city, district } = record(address)
  return {
    type: text(type),
    latitude: number(latitude),
    longitude: number(longitude),
    address: { city: text(city), district: text(district) },
  }
}

function readAdvert(sent: unknown): Advert {
  const advert = record(sent)
  const { name, appid, apppage } = record(advert.adapp)
  const adapp = advert.adapp ? { name: text(name), appid: text(appid), apppage: text(apppage) } : undefined
  return { showad: 0, ...advert, adapp }
}

function readMenu(sent: unknown): Video['menuInfo'] {
  const entries = rows(sent)
  const entry = (at: number) => ({ sum: number(entries[at]?.sum), icon: text(entries[at]?.icon) })
  return [entry(0), entry(1), entry(2), entry(3)]
}

/** Whatever their publishers have left out, the others stay in sight. */
export const readVideos = (sent?: object) =>
  sent &&
  rows(sent).map(video => {
    const { uni_id, Uid, avatar, nickname } = record(video.userInfo)
    const vdInfo = record(video.vdInfo)
    return {
      ...video,
      userInfo: { uni_id: text(uni_id), Uid: number(Uid), avatar: text(avatar), nickname: text(nickname) },
      vdInfo: {
        ...vdInfo,
        vdtitle: text(vdInfo.vdtitle),
        playurl: text(vdInfo.playurl),
        vdposter: text(vdInfo.vdposter),
        vduser: text(vdInfo.vduser),
        width: number(vdInfo.width) || undefined,
        height: number(vdInfo.height) || undefined,
        location: readPlace(vdInfo.location),
        goods: texts(vdInfo.goods),
      },
      skill: texts(video.skill),
      adInfo: readAdvert(video.adInfo),
      edit: number(video.edit),
      praise: number(video.praise),
      collect: number(video.collect),
      menuInfo: readMenu(video.menuInfo),
    } as unknown as Video
  })

export const queryVideos = async (query: Query) => readVideos(await queryCloud('qx_vdList', query))
/** The same by a function of the cloud. */
export const callVideos = async (name: 'show' | 'getvdList', data: Data) =>
  readVideos(await askQuietly<object>(cloudSend, name, data, []))

/** So many come at a time. */
export const PAGE = 10

/** Published videos of some skills, the newest first; without any skills, of all but the small businesses'. */
export function newestVideos(skills: string[] | undefined, skip: number) {
  const skill = skills ? { in: skills } : { notIn: startUpSkills }
  return queryVideos({ where: { edit: 0, skill }, newestBy: 'update', skip, limit: PAGE })
}
