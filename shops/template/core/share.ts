import { shallowRef } from 'vue'
import { writeAddress } from '../../../host/address'
import { weChatKit } from '../../../host/weChatKit'
import { build } from './build'
import { kept, own } from './kept'
import { $platform } from './platform'
import { go } from './router'
import type { Poster, ShareInfo, ShareLog, ShareWay } from './shareInfo'
import { useAppStore } from './stores/app'
import { useUserStore } from './stores/user'
import { cdn } from './url'

interface ShareContent {
  title?: string
  desc?: string
  image?: string
  /** The page's number in a share code, and its key. */
  params?: { page: string; query: string }
}

/** What the pages of a share code are given, by the number that stands for the page. */
const pages: Record<string, { path: string; keys: string[] }> = {
  2: { path: '/pages/goods/index', keys: ['id'] },
  3: { path: '/pages/goods/groupon', keys: ['id', 'activity_id'] },
  4: { path: '/pages/goods/seckill', keys: ['id', 'activity_id'] },
  5: { path: '/pages/activity/groupon/detail', keys: ['id'] },
}
const HOME = '1'
const platforms = ['H5', 'WechatOfficialAccount', 'WechatMiniProgram', 'App']
const ways: ShareWay[] = ['forward', 'poster', 'link']

/** What the share popup offers: the current page's. */
export const pageShare = shallowRef<ShareInfo>()

/** What a page gives to those it is shared with; without arguments the shop itself. */
export function getShareInfo(
  { title = '', desc = '', image = '', params = { page: HOME, query: '' } }: ShareContent = {},
  poster: Poster = { type: 'user' },
): ShareInfo {
  const { methods = [], forwardInfo, linkAddress } = useAppStore().platform.share ?? {}
  const place = platforms.indexOf($platform.name) + 1
  const spm = [useUserStore().userInfo.id ?? 0, params.page, params.query, place, ways.indexOf('forward') + 1].join('.')
  const path = writeAddress(build.home, { spm })
  const info = { title: '', desc: '', image: '', path: '', link: `${linkAddress || location.href.split('#')[0]}#${path}` }
  if (!methods.includes('forward')) return { ...info, query: spm, poster }
  if (!forwardInfo?.title || !forwardInfo.image) console.warn('请在平台设置中配置转发信息')
  return {
    ...info,
    title: title || forwardInfo?.title || '',
    desc: desc || forwardInfo?.subtitle || '',
    image: cdn(image || forwardInfo?.image),
    path,
    query: spm,
    poster,
  }
}

/** Tells WeChat's browser what its own share button gives. */
export function updateShareInfo(info: ShareInfo) {
  if ($platform.name === 'WechatOfficialAccount') void weChatKit.updateShareInfo(info)
}

/** Reads a share code, has the share counted for who shared it, and opens the shared page. */
export function decryptSpm(spm: string): ShareLog {
  const [shareId = '', number = '', key = '', platform, from] = spm.split('.')
  const page = pages[number]
  const values = key.split(',')
  const record = {
    spm,
    shareId,
    page: number === HOME ? `/${build.home}` : (page?.path ?? ''),
    query: Object.fromEntries((page?.keys ?? []).map((name, at) => [name, values[at] ?? ''])),
    platform: platforms[Number(platform) - 1] ?? '',
    from: ways[Number(from) - 1] ?? '',
  }
  if (Number(shareId)) {
    if (useUserStore().isLogin) void useUserStore().addShareLog(record)
    else kept.set(own('shareLog'), record)
  }
  if (number !== HOME) go(record.page, record.query)
  return record
}
