/** The group-buy pages keep cashiers of their own. */
export { default as CashierLayout } from './CashierLayout.vue'
export { default as PayMethods } from './PayMethods.vue'
export { phonePayments } from './phonePayments'
export { default as ShopCashierPage } from './ShopCashierPage.vue'
export type { Purchase } from './leadOn'
export type { PayAnswer } from './pay'
