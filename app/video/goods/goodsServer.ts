import { createClient, type Data } from '../../../host/client'
import { config } from '../../shell/config'
import { kept } from '../../shell/session'
import type { Video } from '../../shell/cloud/videos'

/** Goods that a video can sell, as their own server knows them. */
export interface DistributionGoods {
  id: string
  goodsId: string
  skuId: string
  storeId: string
  goodsName: string
  thumbnail: string
  /** In yuan. */
  price: string | number
  quantity: number
}

const goodsServer = createClient({
  address: route => `${config.goodsUrl}/distribution/goods/${route}`,
  body: 'json',
  session: () => (config.goodsToken ? { accessToken: config.goodsToken } : undefined),
})

/** Nothing when there is no answer. */
async function load<T>(route: string, data?: Data) {
  const answer = await goodsServer('GET', route, data).catch(() => undefined)
  return answer?.status === 200 ? (answer.body as { result?: T }) : undefined
}

export const findByIds = (ids: string[]) => load<DistributionGoods[]>('findByIds', { ids: ids.join() })

/** All goods, or those that a text finds. */
export const getAllByPage = (searchContent?: string) => load<{ records: DistributionGoods[] }>('getAllByPage', { searchContent })

const keyOf = ({ VID }: Video['vdInfo']) => `v_${VID}`

/** The goods of a video as the phone remembers them. */
export const knownGoods = (vdInfo: Video['vdInfo']) => kept.value<DistributionGoods[]>(keyOf(vdInfo))

/** The goods of a video as they are now, which the phone then remembers. */
export async function loadGoods(vdInfo: Video['vdInfo']) {
  const answer = await findByIds(vdInfo.goods ?? [])
  if (!answer) return
  const found = answer.result ?? []
  kept.setCopy(keyOf(vdInfo), found)
  return found
}
