/** The group-buy pages keep a list of mall orders, and their own orders tell their facts alike. */
export { default as BuyerOrders, type Actions } from './BuyerOrders.vue'
export { changeOrder } from './change'
export { default as FactList } from './FactList.vue'
