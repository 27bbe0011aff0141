/*
 * Lists the pages for paying and topping up. A component is given as a function that imports it,
 * so its code is fetched only once that function is called. The three cashiers are marked ofUser;
 * the result page and the top-up pages are not.
 */
import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  { path: 'pages/order/pay-success/pay-success', title: '支付成功', component: () => import('./PaySuccessPage.vue') },
  { path: 'pages/order/pay-h5/pay-h5', title: '订单支付' },
  { path: 'pages/order/alipay-h5/alipay-h5', title: '订单支付' },
  { path: 'pages/order/cashier', title: '收银台', component: () => import('./ShopCashierPage.vue'), ofUser: true },
  { path: 'pages/order/cashier1', title: '收银台', component: () => import('./OutsideCashierPage.vue'), ofUser: true },
  { path: 'pages/order/member-payment', title: '收银台', component: () => import('./MemberPaymentPage.vue'), ofUser: true },

  // Money for the balance
  { path: 'pages/user/top-up', title: '账户充值', component: () => import('./topUp/TopUpPage.vue') },
  { path: 'pages/order/recharge', title: '充值', component: () => import('./topUp/RechargePage.vue') },
]
