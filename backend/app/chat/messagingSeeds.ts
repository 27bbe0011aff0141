/*
 * Supplies the people, groups and messages that chats start with, and builds the notice that asks
 * to join a group. A message goes from a name to either another name or a groupID, and its content
 * is a bare string or a ready Said. The script is built while the module loads and reads the third
 * group for its join request, so the groups have to be declared above it. What leaves is a copy
 * sorted by time.
 */
import { picture } from '../../outside/pictures.ts'

export type GroupType = 'work' | 'public' | 'meeting' | 'live'
export type Role = 'owner' | 'admin' | 'member'

export interface GroupSeed {
  groupID: string
  type: GroupType
  name: string
  avatar: string
  notification: string
  /** By name, the owner first. */
  members: string[]
  /** Whether somebody has to let new members in. */
  asksOwner?: boolean
  /** Whether every member may bring others in. */
  isOpen?: boolean
}

/** People who are known in chats only. */
export const contacts = ['陈一诺', '顾南', '老码头火锅', '方糖', '何家茶园', '阿布', '苏打', '乔木民宿', 'Momo']

/**
 * Order matters here: the seeded join request takes its group by position, as the third one. An
 * empty notification is allowed.
 */
export const seededGroups: GroupSeed[] = [
  {
    groupID: '@TGS#TANDIAN01',
    type: 'public',
    name: '周末探店达人群',
    avatar: picture('火锅', 'food'),
    notification: '本周六下午两点，老码头火锅集合，记得带充电宝。',
    members: ['林小满', '周野', '许知夏', '陈一诺', '顾南', '老码头火锅', '方糖', '阿布', '苏打', 'Momo'],
  },
  {
    groupID: '@TGS#CHIHUO02',
    type: 'public',
    name: '杭州吃货交流群',
    avatar: picture('小吃', 'food'),
    notification: '发店铺请带地址和人均。',
    members: ['周野', '方糖', '顾南'],
  },
  {
    groupID: '@TGS#XUANPIN03',
    type: 'public',
    name: '秋茶选品小组',
    avatar: picture('茶叶', 'goods'),
    notification: '',
    members: ['林小满', '何家茶园', '许知夏'],
    asksOwner: true,
  },
]

export interface Said {
  type: 'text' | 'picture' | 'file' | 'sound' | 'face' | 'video' | 'custom' | 'tip' | 'notice'
  /**
   * Its shape follows the type: text holds text, picture holds imageInfoArray, and notice holds
   * operationType, groupID and text.
   */
  payload: Record<string, unknown>
  cloudCustomData?: string
}

/** Asks a group's owner to let somebody in. */
export const joinRequest = (nick: string, { groupID, name }: Pick<GroupSeed, 'groupID' | 'name'>, words: string): Said => ({
  type: 'notice',
  payload: { operationType: 1, groupID, text: `${nick} 申请加入群聊“${name}”：${words}` },
})

const text = (words: string): Said => ({ type: 'text', payload: { text: words } })
/**
 * The size goes into the picture's address too, so 800 and 600 ask for 800x600. Both entries of
 * the array are one and the same object.
 */
const photo = (word: string, width: number, height: number): Said => {
  const size = { url: picture(word, 'food', `${width}x${height}`), width, height }
  return { type: 'picture', payload: { imageInfoArray: [size, size] } }
}

/** Who wrote what to whom, and how many minutes before the start. */
const lines: [from: string, to: string, minutesAgo: number, said: string | Said][] = [
  ['何家茶园', '林小满', 8640, '林老师好，今年的秋茶已经开采，样品明天寄出。'],
  ['林小满', '何家茶园', 8610, '好的，收到后先试喝再定脚本。'],
  ['何家茶园', '@TGS#XUANPIN03', 4300, '大家好，龙井和桂花乌龙各留了二十份试喝装。'],
  ['许知夏', '林小满', 2890, '小满，上次的样品收到了吗？'],
  ['林小满', '许知夏', 2875, '收到了，包装很好看，周五前把视频发给你。'],
  ['老码头火锅', '林小满', 1710, '周六给你们留了靠窗的大桌，八个人够坐。'],
  ['老码头火锅', '林小满', 1709, photo('老码头火锅', 800, 600)],
  ['林小满', '老码头火锅', 1702, '光线太好了！菜单能先发我一份吗？'],
  ['老码头火锅', '林小满', 1690, { ...text('https://files.example.com/menu/2026-autumn.pdf'), cloudCustomData: '秋季菜单.pdf' }],
  ['周野', '林小满', 1500, '昨天那条探店视频的数据出来了'],
  ['周野', '林小满', 1499, '播放十二万，点赞快八千[庆祝]'],
  ['林小满', '周野', 1490, '这么多！开头三秒换成特写果然有用'],
  ['林小满', '周野', 1470, '那下一条拍什么？火锅还是面馆'],
  ['周野', '林小满', 1468, '火锅吧，天冷了'],
  ['林小满', '周野', 1460, '行，周六大家一起去'],
  ['林小满', '周野', 70, '直播间的布景改好了吗？'],
  ['周野', '林小满', 66, photo('直播间布景 咖啡', 600, 800)],
  ['林小满', '周野', 64, '暖色灯好看[喜欢]'],
  ['林小满', '周野', 46, '直播的脚本我放在群文件里了。'],
  ['方糖', '林小满', 320, joinRequest('方糖', seededGroups[2]!, '我想申请加入贵群，望批准！')],
  ['林小满', '@TGS#TANDIAN01', 190, '这周六去老码头火锅，谁有空？'],
  ['许知夏', '@TGS#TANDIAN01', 184, '我可以，负责拍菜品。'],
  ['周野', '@TGS#TANDIAN01', 171, '算我一个，我带稳定器。'],
  ['周野', '林小满', 12, '看到了，开场那段很顺。'],
  ['周野', '林小满', 11, '今晚七点试播，你方便吗？'],
]
/**
 * More minutes ago means earlier, so the descending sort puts the oldest first, from 8640 down to
 * 11. The script itself is not in order: the join request of 320 minutes ago stands after a line
 * of 46. The two that end up last, of 12 and 11 minutes ago, are the ones that seededUnread
 * counts.
 */
export const seededMessages = lines.toSorted((a, b) => b[2] - a[2])
/** So many of the last ones are still unread. */
export const seededUnread = 2
