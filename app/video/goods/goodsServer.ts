import { createClient, type Data } from '../../../host/client'
import { config } from '../../shell/config'
import { kept, token } from '../../shell/session'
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
  session: () => ({ accessToken: token() }),
})

/** Nothing when there is no answer. */
async function load<T>(route: string, data?: Data) {
  const answer = await goodsServer('GET', route, data).catch(() => undefined)
  return answer?.status === 200 ? (answer.body as { result?: T }) : undefined
}

export const findByIds = (ids: string[]) => load<DistributionGoods[]>('findByIds', { ids: ids.join() })

/** All goods, or those that a text finds. */
export const getAllByPage = (searchContent?: string) =>
  load<{ records: DistributionGoods[] }>('getAllByPage', { searchContent })

/** The goods of a video, at once as the phone remembers them and then as they are now. */
export async function showGoods({ VID, goods = [] }: Video['vdInfo'], show: (goods: DistributionGoods[]) => void) {
  const key = `v_${VID}`
  show(kept.value<DistributionGoods[]>(key) ?? [])
  const answer = await findByIds(goods)
  if (!answer) return
  kept.set(key, answer.result ?? [])
  show(answer.result ?? [])
}
