import { toast } from '../../../host/say'
import { markTap } from '../../../ui/markTap'
import { _post, ask, commit } from '../requests'

/** As the back end numbers what can be a favourite. */
export const STORE = 10
export const GOODS = 20

/** What each is called when it becomes one and when it no longer is, and who tells how it stands. */
const kinds = {
  [STORE]: { words: ['成功关注店铺', '取消关注'], route: 'supplier.Index/index', id: 'shop_supplier_id' },
  [GOODS]: { words: ['收藏成功', '取消收藏'], route: 'product.product/detail', id: 'product_id' },
}
export type Favourite = keyof typeof kinds

/** The tap that makes a store or goods a favourite, or no longer. A field of theirs shows how it stands. */
export function favouriteTap<Field extends string>(type: Favourite, field: Field, words = kinds[type].words) {
  const { route, id } = kinds[type]
  const told = type === STORE ? 'isfollow' : field
  /** Collected goods are a list of their own, beside the favourites. */
  const [add, name] = field === 'is_collect' ? ['product.product/collection', 'product_id'] : ['user.favorite/add', 'pid']
  async function read(_: unknown, pid: number | string) {
    const answer = await ask<{ detail: Partial<Record<string, number>> }>(_post, route, { [id]: pid, page: 1 })
    return answer && !!answer.detail[told]
  }
  return markTap<Record<Field, number>, [pid: number | string]>({
    isOn: row => !!row[field],
    show: (row, on) => (row[field] = Number(on)),
    read,
    async turn(_, on, pid) {
      const done = await commit(_post, add, { type, [name]: pid }, { again: true })
      if (done) toast(words[on ? 0 : 1]!, { icon: 'success' })
      return done
    },
  })
}
