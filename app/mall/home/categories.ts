import type { Banner } from '../../../ui/BannerSwiper.vue'
import { useFailToast } from '../../../ui/useFailToast'
import { _get, askQuietly } from '../../shell/requests'
import { useStore } from '../../shell/store'

export interface GoodsCategory {
  category_id: number
  name: string
  /** The address of a picture that stands for the name; empty where the name itself does. */
  cover: string
  child?: { category_id: number; name: string; images?: { file_path: string } }[]
}

/** Leads to a mall of its own, which Apple's review isn't shown. */
export const COINS = '金币商城'
export const shownOf = (categories: GoodsCategory[]) => categories.filter(({ name }) => name !== COINS || !useStore().isIosShow)

/** Gives the way to ask for the mall's categories and banners. */
export function useCategories() {
  const fail = useFailToast()
  return async () => {
    const answer = await askQuietly<{ banner?: Banner[]; cate_list?: GoodsCategory[] }>(_get, 'shop.Product/getProductCate')
    if (!answer) return void fail('获取分类失败')
    const { banner, cate_list } = answer
    return { banner: banner ?? [], cate_list: cate_list ?? [] }
  }
}
