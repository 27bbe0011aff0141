/*
 * Builds the videos that the community starts with. Each row of seeded becomes a short video and
 * each series of the theatre an episode; both pass through publish, which fills in the author, the
 * usual format and the counts. What is special about a video, such as a draft or an advert, is
 * laid over that result afterwards. Dates are reckoned back from the present, so the list keeps
 * its spacing whenever it is built.
 */
import { daysAgo } from '../../world/clock.ts'
import type { People } from '../../world/people.ts'
import { picture, poster } from '../../outside/pictures.ts'
import { categories, series } from '../theatre/theatreSeries.ts'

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
  /**
   * Name and avatar are copied when the video is made, so later changes to the person don't reach
   * it.
   */
  userInfo: { uni_id: string; Uid: number; avatar: string; nickname: string }
  vdInfo: Record<string, unknown> & { vdtitle: string }
  adInfo: { showad: number }
  praise: number
  comment: number
  collect: number
  share: number
}

/** Videos of the community, the newest first. */
export const seeded: [
  mobile: string,
  title: string,
  skill: string[],
  praise: number,
  more?: 'wide' | 'goods' | 'place' | 'advert' | 'draft',
][] = [
  ['13800000002', '老码头火锅探店，毛肚七上八下才够味', ['美食探店'], 1286, 'goods'],
  ['13800000003', '三分钟学会拍出有层次的咖啡馆', ['摄影', '剪辑'], 873, 'place'],
  ['13800000001', '新手直播第一周，我踩过的五个坑', ['直播带货'], 2310],
  ['13800000002', '凌晨四点的早餐摊，一天能卖多少碗豆腐脑', ['特色早餐', '美食探店'], 3402],
  ['13800000003', '平价通勤穿搭，一周不重样', ['穿搭'], 654, 'advert'],
  ['13800000001', '用手机拍延时，日落就该这么记录', ['摄影'], 1120, 'wide'],
  ['13800000002', '吉他弹唱《晚风》，附简单和弦', ['吉他'], 498],
  ['13800000003', '零失败巴斯克蛋糕，烤箱时间写在最后', ['烘焙'], 17450],
  ['13800000001', '剪辑卡点总是慢半拍？试试先听再剪', ['剪辑'], 936],
  ['13800000002', '城市夜骑二十公里，路线分享', ['骑行'], 582, 'wide'],
  ['13800000003', '两万块开一家奶茶小店，账本全公开', ['网红奶茶'], 4208],
  ['13800000001', '办公室肩颈放松，跟着做五分钟', ['瑜伽'], 1377],
  ['13800000004', '外婆的红烧肉，冰糖要分两次放', ['美食探店'], 8820],
  ['13800000007', '周末露营清单，一个后备箱就装下', ['露营'], 2046, 'wide'],
  ['13800000005', '阳台种菜三个月，终于吃上自己的小番茄', ['园艺'], 3175],
  ['13800000006', '轮胎花纹剩多少该换？一枚硬币就能量', ['汽修'], 1590],
  ['13800000004', '空气炸锅做小酥肉，外脆里嫩不喷油', ['烘焙', '美食探店'], 6402],
  ['13800000007', '民谣指弹入门，从这四个和弦开始', ['吉他'], 733],
  ['13800000005', '旧毛衣改成猫窝，半小时搞定', ['手工DIY'], 2911],
  ['13800000006', '自助洗车怎么洗不留水痕', ['自助洗车'], 1208, 'wide'],
  ['13800000002', '一个人做播客，设备不到五百块', ['剪辑'], 864],
  ['13800000007', '瑜伽垫上的早晨，十分钟唤醒身体', ['瑜伽'], 1985],
  ['13800000003', '小个子秋冬叠穿，三件单品换五套', ['穿搭'], 5310],
  ['13800000004', '菜市场五十块，做一桌四人晚餐', ['美食探店'], 12680],
  ['13800000005', '拍花不用微距，手机这样贴近就行', ['摄影'], 1432],
  ['13800000001', '探店拍摄前，先和老板聊清这三件事', ['美食探店', '摄影'], 2760],
  ['13800000006', '骑行前检查刹车，两分钟保平安', ['骑行'], 947, 'wide'],
  ['13800000007', '唱歌总是破音？先学会把气沉下去', ['唱歌'], 3608],
  ['13800000001', '咖啡馆拉花第一视角，还差片尾', ['摄影'], 0, 'draft'],
  ['13800000001', '直播间灯光怎么摆（待配音）', ['直播带货'], 0, 'draft'],
]

/** What the first comments say, below every video. */
export const remarks = ['收藏了，周末就去试试', '讲得很清楚，新手也能看懂', '求一个同款清单！']

/**
 * One object that every video with a place shares, so changing it through one would change it for
 * all.
 */
const place = {
  type: 'gcj02',
  latitude: 30.18,
  longitude: 120.26,
  address: { city: '杭州市', district: '萧山区' },
}
/**
 * Shared in the same way; it takes the place of the adInfo that publish sets.
 */
const advert = {
  showad: 1,
  adimgtpye: 0,
  adtitle: 0,
  adphone: '13800000003',
  adimage: picture('通勤穿搭馆', 'shop', '300x200'),
  address: { dresstitle: '通勤穿搭馆', latitude: 30.18, longitude: 120.26 },
}

/** What is seen in videos of a skill; a sunset in all others. */
const clips = {
  food: ['美食探店', '烘焙', '特色早餐', '网红奶茶'],
  camera: ['摄影', '剪辑', '直播带货'],
  music: ['吉他', '唱歌'],
  road: ['骑行', '露营', '汽修', '自助洗车'],
  craft: ['手工DIY', '穿搭', '园艺'],
}
/**
 * Takes the first group that lists the skill: 烘焙 gives food, while 瑜伽 is in none and gives sunset.
 */
const clipOf = (skill: string) => Object.entries(clips).find(([, skills]) => skills.includes(skill))?.[0] ?? 'sunset'

/** The videos of the community, and older than these the first episodes of the theatre's series. */
export function createVideos(people: People) {
  // Derives the other counts from praise: 1286 makes 214 collections and 86 shares. The comment
  // count is the number of remarks, so it agrees with what is shown below the video. The given
  // vdInfo is spread last, so a wide video can replace the upright size.
  function publish(mobile: string, _id: string, vdInfo: StoredVideo['vdInfo'], praise: number, update: number) {
    const author = people.withMobile(mobile)!
    const video: StoredVideo = {
      _id,
      edit: 0,
      state: 0,
      update,
      userInfo: { uni_id: people.cloudIdOf(author), Uid: author.user_id, avatar: author.avatarUrl, nickname: author.nickName },
      vdInfo: { vduser: author.nickName, vdmode: 'sp', width: 720, height: 1280, ...vdInfo },
      adInfo: { showad: 0 },
      praise,
      comment: remarks.length,
      collect: Math.round(praise / 6),
      share: Math.round(praise / 15),
    }
    return video
  }
  const shorts = seeded.map(([mobile, vdtitle, skill, praise, more], at) => {
    // A condition that is false spreads to nothing, so the field stays absent. For a wide video
    // the mode and size are set here, and the poster gets the same shape. Only the first skill
    // chooses the clip and the poster.
    const vdInfo = {
      VID: `73${1000 + at}`,
      vdtitle,
      playurl: `/clip.webm?${clipOf(skill[0]!)}`,
      vdposter: picture(skill[0]!, 'cover', more === 'wide' ? '1280x720' : '720x1280'),
      ...(more === 'wide' && { vdmode: 'hp', width: 1280, height: 720 }),
      ...(more === 'goods' && { goods: ['6021', '6017'] }),
      ...(more === 'place' && { location: place }),
    }
    // Every third is older than its neighbours.
    const days = ((at + (at % 3 ? 0 : 6)) * 5) / 24
    // Entries lie five hours apart, with 30 hours more for every third: entry 0 is 30 hours old,
    // entry 1 only 5, entry 3 is 45. Ids run down instead, so the last row is video1.
    const video = publish(mobile, `video${seeded.length - at}`, vdInfo, praise, daysAgo(days))
    // Comes after publish, whose edit and adInfo are the defaults that a draft or an advert
    // replaces.
    return { ...video, skill, edit: Number(more === 'draft'), ...(more === 'advert' && { adInfo: advert }) }
  })
  // Their VID begins with 74 and that of the shorts with 73, so the two never collide.
  const episodes = series.map(({ id, name, cate_id, views }, at) => {
    const vdInfo = { VID: `74${1000 + at}`, vdtitle: name, playurl: '/clip.webm', vdposter: poster(name), episode: 1 }
    // Starts at 30 days, while the oldest short is just under seven, so no episode comes between
    // the shorts.
    const video = publish('13800000007', `drama${id}`, vdInfo, Math.round(views / 130), daysAgo(30 + at))
    return { ...video, categorie: [categories.find(category => category.cate_id === cate_id)!.cate_name] }
  })
  // The shorts aren't in order of age because of the shifted ones, so who needs the newest first
  // has to sort by update.
  return [...shorts, ...episodes]
}
