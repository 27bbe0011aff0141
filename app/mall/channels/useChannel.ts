import { computed, reactive, ref } from 'vue'
import { usePage } from '../../../host/page'
import type { PagedRows } from '../../../ui/usePagedList'
import { _post, askRecord } from '../../shell/requests'
import type { MallGoods } from '../goods/goods'

export interface MenuEntry {
  name: string
  /** Empty for what the channel recommends. */
  category_id: number | ''
}

/** What the user looks for in a channel. */
export interface Question {
  search: string
  category_id?: MenuEntry['category_id']
}

const recommended: MenuEntry = { name: '推荐', category_id: '' }

/** The goods of the channel that the page is about, and what they are divided into. */
export function useChannel(list_rows: number) {
  const ad_category_id = Number(usePage().query.id)
  const question = reactive<Question>({ category_id: '', search: '' })
  const isNarrowed = computed(() => !!(question.search || question.category_id))
  const menu = ref([recommended])

  async function load(page: number) {
    const answer = await askRecord<{ product_list: PagedRows<MallGoods>; category?: { child?: MenuEntry[] } }>(
      _post,
      'shop.product/index',
      { ad_category_id, ...question, list_rows, page },
    )
    if (!answer) return
    const { product_list, category } = answer
    menu.value = [recommended, ...(category?.child ?? [])]
    return product_list
  }

  return { question, isNarrowed, menu, load }
}
