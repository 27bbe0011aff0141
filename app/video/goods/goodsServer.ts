import { createClient } from '../../../host/client'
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

/** The goods of a video, at once as the phone remembers them and then as they are now. */
export async function showGoods({ VID, goods = [] }: Video['vdInfo'], show: (goods: DistributionGoods[]) => void) {
  const key = `v_${VID}`
  show(kept.value<DistributionGoods[]>(key) ?? [])
  const answer = await goodsServer('GET', 'findByIds', { ids: goods.join() }).catch(() => undefined)
  if (answer?.status !== 200) return
  const { result } = answer.body as { result?: DistributionGoods[] }
  kept.set(key, result ?? [])
  show(result ?? [])
}
