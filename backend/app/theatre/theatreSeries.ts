import { poster } from '../../outside/pictures.ts'

/** A series as it was shot; what a viewer may see of it is the theatre's matter. */
export interface Series {
  id: number
  name: string
  cate_id: number
  /** A sentence that tells what it is about. */
  story: string
  img: string
  length: number
  /** So many episodes cost nothing. */
  free: number
  views: number
}

export const categories = ['都市', '古装', '悬疑', '甜宠', '逆袭', '家庭'].map((cate_name, at) => ({
  cate_id: at + 1,
  cate_name,
}))

const shot: [name: string, category: string, length: number, views: number, story: string, cost?: 'free'][] = [
  ['长安月下客', '古装', 24, 986_000, '落魄捕快与胡商之女同查一桩失灯案，线索直指宫墙之内。'],
  ['午夜末班车', '悬疑', 18, 872_000, '每晚十一点四十分，末班车上总多出一位没有买票的乘客。'],
  ['海边第七封信', '甜宠', 20, 764_000, '六封信都寄错了人，第七封送到时，收信人正站在灯塔下。'],
  ['胡同里的面馆', '都市', 26, 701_000, '丢了工作的厨师接手外公的面馆，头一个月只卖出九碗面。'],
  ['她的隐藏名片', '逆袭', 30, 655_000, '被全公司当成实习生的她，其实是来查账的新任董事。'],
  ['掌柜有点甜', '古装', 22, 598_000, '冷面镖师护送一坛桂花酿，路上多了个爱说价钱的女掌柜。'],
  ['雾岛来客', '悬疑', 16, 541_000, '台风封岛三日，旅馆登记簿上的名字一个接一个消失。'],
  ['外婆的小院', '家庭', 12, 467_000, '三个各忙各的孙辈，被外婆一张“病危通知”骗回了老家。', 'free'],
  ['逆风的球场', '逆袭', 20, 423_000, '解散三年的女子球队，凑齐的第一个队员是食堂阿姨。'],
  ['星河停靠站', '都市', 14, 389_000, '天文馆夜班管理员发现，有颗星每晚都在回答他的问题。'],
  ['北城旧事', '家庭', 28, 352_000, '一台老相机，照出一家三代人都不肯提起的那个冬天。'],
  ['满级学霸甜又凶', '甜宠', 18, 318_000, '年级第一答应教校队队长数学，条件是他每天陪跑五公里。'],
  ['凤栖东篱', '古装', 24, 296_000, '药铺孤女替人入宫，第一张方子就救了不该救的人。'],
  ['电梯停在十三楼', '悬疑', 12, 254_000, '大楼没有十三层，可电梯今晚停在了那里。', 'free'],
  ['重启人生二十天', '都市', 20, 231_000, '她只有二十天，把上一次说错的话一句句改回来。'],
  ['渔火归来时', '家庭', 16, 205_000, '离家十年的船长带着一船海鲜回港，码头上只有他父亲。', 'free'],
]

/** All series, those that most people watch first. */
export const series = shot.map(([name, category, length, views, story, cost], at): Series => ({
  id: 12 + at,
  name,
  cate_id: categories.find(({ cate_name }) => cate_name === category)!.cate_id,
  story,
  img: poster(name).slice(1),
  length,
  free: cost === 'free' ? length : 3,
  views,
}))
