import { reactive } from 'vue'
import { pageIn, usePagedList, type PagedRows } from '../../../ui/usePagedList'
import { _post, askRecord } from '../../shell/requests'
import type { MallGoods } from '../goods/goods'
import type { MallQuestion } from './search'

const SIZE = 4
/** A screen holds several pages: those after the first come together. */
const TOGETHER = 3

/** The goods of the mall that match a category and some words. */
export function useMallGoods() {
  /** What is chosen now. The list goes on with what it began with: not every choice is about it. */
  const question = reactive<MallQuestion>({ text: '', category: { category_id: 0, name: '全部' } })
  let asked = { ...question }
  let total = 0

  async function read(page: number) {
    const { text, category } = asked
    const answer = await askRecord<{ list: PagedRows<MallGoods> }>(_post, 'product.product/lists', {
      location: 10,
      search: text,
      list_rows: SIZE,
      page,
      ...(category.category_id && { category_id: category.category_id }),
    })
    return answer?.list
  }

  const goods = usePagedList<MallGoods>(
    row => row.product_id,
    async (step, held) => {
      const first = step === 1 ? 1 : 2 + (step - 2) * TOGETHER
      const left = step === 1 ? 1 : Math.ceil(total / SIZE) - first + 1
      const lists = await Promise.all(Array.from({ length: Math.max(1, Math.min(left, TOGETHER)) }, (_, at) => read(first + at)))
      if (!lists.every(Boolean)) return
      total = lists[0]!.total
      return pageIn({ data: lists.flatMap(list => list!.data ?? []), total }, step, { held })
    },
  )

  /** Without another category it stays in that of the list. */
  function find(text: string, category = asked.category) {
    asked = { text, category }
    Object.assign(question, asked)
    return goods.restart()
  }

  return { question, goods, find }
}
