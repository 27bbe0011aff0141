import { reactive, ref } from 'vue'
import { $api } from '../../template/core/api'
import { useShopList } from '../../template/core/useShopList'
import type { ShopGoods } from '../../template/goods/goods'

export interface Category {
  /** 0 stands for all of them. */
  id: number
  name: string
}

export interface CategoryTree {
  /** How the back end wants it shown; what begins with "first_" begins with goods. */
  style?: string
  children: Category[]
}

/** The name of an order and what is sent for it; without that the back end chooses. */
export type Sort = [name: string, sort: string]

interface Wanted {
  category_id?: number
  sort?: string
  keyword?: string
}

/** Goods that the user narrows down by category, order and words. */
export function useBrowse(category_id?: number) {
  const chosen: Wanted = { category_id, sort: 'weigh' }
  /** What the list was asked for; nothing before the first time. */
  const asked = ref<Wanted>()
  const goods = useShopList<ShopGoods>(page => $api.goods.list({ ...asked.value, list_rows: 6, page }))

  function show(wanted: Wanted) {
    asked.value = wanted
    void goods.restart()
  }

  return reactive({
    goods,
    asked,
    start: () => show({ ...chosen }),
    search: (keyword: string) => show({ ...chosen, keyword }),
    sortBy([, sort]: Sort) {
      chosen.sort = sort
      show({ ...chosen })
    },
    /** All categories come in the back end's own order, and leave the choice as it was. */
    choose({ id }: Category) {
      if (!id) return show({})
      chosen.category_id = id
      show({ ...chosen })
    },
  })
}
