import { kept } from '../session'
import { cloud } from './cloud'

/** Small businesses to start; their videos have a place of their own and stay out of the general list. */
export const startUpSkills = [
  ...['连锁加盟平台', '自媒体写手', '地摊经济', '群演经纪人', '水产养殖', '9元店批发', '烧烤经营', '肉卤味店'],
  ...['零食批发', '无货源网店', '特色早餐', '网红奶茶', '油炸小吃', '玩具批发', '宠物美容', '速食快餐'],
  ...['社区直供', '自助洗车', '手工DIY', '自助棋牌室', '移动车载咖啡', '冷链配送', '废品回收', '微商'],
  ...['二奢买卖', '拉新工作室', '新能源超充'],
]

/** Fetches the first page of the community's videos, so that the tab shows at once. */
export async function preloadVideos() {
  const query = { where: { edit: 0, skill: { notIn: startUpSkills } }, newestBy: 'update', skip: 0, limit: 10 }
  const videos = await cloud.query('qx_vdList', query).catch(() => [])
  if (videos.length) kept.set('video_find_list1', videos)
}
