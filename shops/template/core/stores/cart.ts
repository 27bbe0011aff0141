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

/** The shopping cart, which the back end keeps. */
export const useCartStore = defineStore('cart', {
  state: () => ({ list: [] as CartLine[] }),
  actions: {
    async getList() {
      const answer = await $api.cart.list<CartLine[]>()
      if (answer && answer.error === 0) this.list = answer.data
    },
    /** Puts goods in as they were chosen; `id` is that of the price. */
    async add({ goods_id, goods_num, id }: { goods_id: number; goods_num: number; id: number }) {
      const answer = await $api.cart.add({ goods_id, goods_num, goods_sku_price_id: id })
      if (answer && answer.error === 0) await this.getList()
    },
  },
})
