import { shallowRef } from 'vue'
import { readAddress, writeAddress } from '../../../host/address'
import { weChatKit } from '../../../host/weChatKit'
import { build } from './build'
import { kept, own } from './kept'
import { $platform } from './platform'
import { go } from './router'
import type { Poster, ShareInfo, ShareLog, ShareWay } from './shareInfo'
import { linkedPage, sharedPage } from './shareCode'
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

/** Has a share counted for who shared it. */
function countShare(spm: string): ShareLog {
  const [shareId = '', number = '', , platform, from] = spm.split('.')
  const shared = sharedPage(spm)
  const record = {
    spm,
    shareId,
    page: number === HOME ? `/${build.home}` : shared ? `/${shared.path}` : '',
    query: shared?.query ?? {},
    platform: platforms[Number(platform) - 1] ?? '',
    from: ways[Number(from) - 1] ?? '',
  }
  if (Number(shareId)) {
    if (useUserStore().isLogin) void useUserStore().addShareLog(record)
    else kept.set(own('shareLog'), record)
  }
  return record
}

/** Reads a share code and opens the page that was shared. */
export function decryptSpm(spm: string) {
  const record = countShare(spm)
  if (sharedPage(spm)) go(record.page, record.query)
  return record
}

/** A shop that a shared link opens begins with the shared page. The home page beneath is drawn for who goes back to it. */
export function openShared() {
  const link = location.hash.slice(1)
  const { spm } = readAddress(link).query
  const { path, query } = linkedPage(link)
  if (!spm || query.spm || history.state) return
  countShare(spm)
  history.replaceState(null, '', `#${writeAddress(path, query)}`)
}
