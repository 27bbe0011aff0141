import { defineStore } from 'pinia'
import { $api } from '../api'

/** A line of the shopping cart. */
export interface CartLine {
  id: number
  goods_id: number
  goods_num: number
  goods_sku_price_id: number
  goods: { title: string; image: string }
  sku_price: { price: string; stock: number; image: string; goods_sku_text: string[] }
}

/** Counts what was asked for: only the newest answer is the cart. */
let newest = 0
/** New quantities are sent one after the other. */
let sending = Promise.resolve()

/** The shopping cart, which the back end keeps. */
export const useCartStore = defineStore('cart', {
  state: () => ({ list: [] as CartLine[] }),
  actions: {
    /** Whether it arrived. */
    async getList() {
      const mine = ++newest
      const answer = await $api.cart.list<CartLine[]>()
      const came = !!answer && answer.error === 0
      if (came && mine === newest) this.list = answer.data
      return came
    },
    /** Puts goods in as they were chosen; `id` is that of the price. Tells whether they are in. */
    async add({ goods_id, goods_num, id }: { goods_id: number; goods_num: number; id: number }) {
      const answer = await $api.cart.add({ goods_id, goods_num, goods_sku_price_id: id })
      const added = !!answer && answer.error === 0
      if (added) void this.getList()
      return added
    },
    /** The new quantity shows at once; of quick taps only the last is sent. */
    setNumber(line: CartLine, goods_num: number) {
      line.goods_num = goods_num
      sending = sending.then(async () => {
        if (line.goods_num !== goods_num) return
        const answer = await $api.cart.update(line.id, { goods_num })
        if (!answer || answer.error !== 0) await this.getList()
      })
    },
    async remove(ids: number[]) {
      const answer = await $api.cart.delete(ids.join(','))
      if (answer && answer.error === 0) await this.getList()
    },
    /** Another user may be next. */
    clear() {
      newest++
      this.list = []
    },
  },
})
