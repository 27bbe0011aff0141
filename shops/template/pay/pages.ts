/*
 * Lists the routes for paying, topping up and withdrawing, which shops/template/pages.ts spreads
 * into its common table. Each component is imported only when its page is opened. The four with
 * meta.auth get wrapped by forMembers there, whereas the cashier and the result page are used as
 * they are.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  { path: 'pages/pay/index', title: '收银台', component: () => import('./CashierPage.vue') },
  { path: 'pages/pay/result', title: '支付结果', component: () => import('./ResultPage.vue') },
  {
    path: 'pages/pay/recharge',
    title: '充值余额',
    meta: { auth: true, sync: true, title: '充值余额', group: '支付' },
    component: () => import('./recharge/RechargePage.vue'),
  },
  {
    path: 'pages/pay/recharge-log',
    title: '充值记录',
    meta: { auth: true, sync: true, title: '充值记录', group: '支付' },
    component: () => import('./recharge/RechargeLogPage.vue'),
  },
  {
    path: 'pages/pay/withdraw',
    title: '申请提现',
    meta: { auth: true, sync: true, title: '申请提现', group: '支付' },
    component: () => import('./withdraw/WithdrawPage.vue'),
  },
  {
    path: 'pages/pay/withdraw-log',
    title: '提现记录',
    meta: { auth: true, sync: true, title: '提现记录', group: '支付' },
    component: () => import('./withdraw/WithdrawLogPage.vue'),
  },
]
