import { defineStore } from 'pinia'
import { ref } from 'vue'
import { $api, ask, commit } from '../api'

export interface CartLine {
  id: number
  goods_id: number
  goods_num: number
  goods_sku_price_id: number
  goods: { title: string; image: string }
  sku_price: { price: string; stock: number; image: string; goods_sku_text: string[] }
}

/** What is no longer sold may come without its goods or its price. */
const isWhole = ({ goods, sku_price }: Partial<CartLine>) => goods && sku_price?.price

/** The shopping cart, which the back end keeps. */
export const useCartStore = defineStore('cart', () => {
  const list = ref<CartLine[]>([])
  /** Counts what was asked for: only the newest answer is the cart. */
  let newest = 0
  /** New quantities are sent one after the other. */
  let sending = Promise.resolve()
  /** How many of them the back end may not know yet: what it lists meanwhile is out of date. */
  let unsent = 0

  /** Whether it arrived. */
  async function getList() {
    const mine = ++newest
    const answered = await ask($api.cart.list<CartLine[]>(), [])
    if (answered && mine === newest && !unsent) list.value = answered.filter(isWhole)
    return !!answered
  }

  return {
    list,
    getList,

    /** Puts goods in as they were chosen; `id` is that of the price. Tells whether they are in. */
    async add({ goods_id, goods_num, id }: { goods_id: number; goods_num: number; id: number }) {
      const added = await commit($api.cart.add({ goods_id, goods_num, goods_sku_price_id: id }))
      if (added) void getList()
      return added
    },

    /** The new quantity shows at once; of quick taps only the last is sent. */
    setNumber(line: CartLine, goods_num: number) {
      // A stepper also tells of the number that the cart itself has put back, and of a field emptied to type another.
      if (!goods_num || line.goods_num === goods_num) return
      line.goods_num = goods_num
      unsent++
      sending = sending.then(async () => {
        // A former user's cart is gone.
        if (list.value.includes(line) && line.goods_num === goods_num) await commit($api.cart.update(line.id, { goods_num }))
        if (!--unsent) await getList()
      })
    },

    async remove(ids: number[]) {
      // A quantity that is sent later would be about a line that is gone.
      await sending
      // What is gone can't be ordered while the cart is read anew.
      if (await commit($api.cart.delete(ids.join(',')))) list.value = list.value.filter(({ id }) => !ids.includes(id))
      void getList()
    },

    /** Another user may be next. */
    clear() {
      newest++
      list.value = []
    },
  }
})
