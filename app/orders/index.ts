/** The group-buy pages keep a list of mall orders, and their own orders tell their facts alike. */
export { default as BuyerOrders, type Actions } from './BuyerOrders.vue'
export { default as Mpservice } from './Mpservice.vue'
export { useOrderChange } from './change'
export { default as FactList } from './FactList.vue'

/** Shops look after the same orders and cases. */
export { phaseOf, type MallOrder } from './order'
export { default as OrderCard } from './OrderCard.vue'
export { default as OrderTabs } from './OrderTabs.vue'
export { default as RefundTabs } from './afterSale/RefundTabs.vue'
