import { toast } from '../../../host/say'
import { config } from '../../shell/config'

interface Picture {
  id: number | string
  file_path: string
}

/** What the share card sends on. */
export interface Shared {
  title: string
  /** What the poster shows above its QR code. */
  cover: string
  qrcode: string
  /** Can be sent as well as the poster. */
  pictures: Picture[]
  copy: string
  /** What the poster says beside its QR code. */
  words: string
  link: string
  /** What who shares it earns, in yuan; may be empty. */
  commission?: string
}

export const SHARE_TITLE = '『Zubo精选 超值好货』'

/** What goods bring with them to be shared. */
export interface GoodsToShare {
  product_name: string
  supplier: { name: string; logo?: string }
  slider_img?: Picture[]
  cover_img?: string
  /** The address of a picture. */
  qrcode?: string
  share_url?: string
  share_copywriting?: string | string[]
  commission?: string
}

const oneOf = <T>(choices: T[]) => choices[Math.floor(Math.random() * choices.length)]

/** Nothing, and the user reads so, while the goods lack what a poster needs. */
export function shareOfGoods(goods: GoodsToShare): Shared | undefined {
  const { product_name, supplier, slider_img, cover_img, qrcode, share_copywriting, share_url = '', commission } = goods
  const cover = slider_img?.[0]?.file_path
  if (!cover || !cover_img || !qrcode) return void toast('数据异常')
  const copy = [share_copywriting ?? []].flat().filter(Boolean)
  const words = oneOf(copy) ?? `@${supplier.name}:${product_name}`
  return { title: '分享商品', cover, qrcode, pictures: slider_img.slice(0, 8), copy: words, words, link: share_url, commission }
}

export interface StoreToShare {
  store_name: string
  qrcode: string
  share_url: string
  commission?: string
}

export function shareOfStore({ store_name, qrcode, share_url, commission }: StoreToShare): Shared {
  const cover = `${config.pictureUrl}${oneOf(['store-share-1.png', 'store-share-2.png'])}`
  const copy = `@${store_name}`
  return { title: '店铺分享', cover, qrcode, pictures: [], copy, words: SHARE_TITLE + copy, link: share_url, commission }
}
