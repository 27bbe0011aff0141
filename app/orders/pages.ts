/*
 * Lists the order and after-sale pages by the path they are opened under, each with its title and,
 * where needed, flags for its behaviour. Components are given as functions that import them, so a
 * page's code is loaded only when its function is called.
 */
import type { PageEntry } from '../../host/registry'

/**
 * Paths are used as plain text by `open` and `arrive`, so the compiler won't notice a renamed one.
 */
export const pages: PageEntry[] = [
  { path: 'pages/order/myorder', title: '我的订单', component: () => import('./MyOrderPage.vue') },
  { path: 'pages/order/order-detail', title: '订单详情', component: () => import('./OrderDetailPage.vue') },
  { path: 'pages/order/evaluate/evaluate', title: '评价', component: () => import('./EvaluatePage.vue') },
  { path: 'pages/order/express/express', title: '物流', pullDown: true, component: () => import('./ExpressPage.vue') },
  { path: 'pages/plus/assemble/fight-group-detail/fight-group-detail', title: '拼单详情' },
  { path: 'vote/pages/order/shippingInfo', title: '发货信息', ownBar: true, component: () => import('./ShippingInfoPage.vue') },

  // After-sale
  { path: 'pages/order/refundStatus', title: '退款退货申请', component: () => import('./afterSale/ProgressPage.vue') },
  { path: 'pages/order/Fill_in_logistics', title: '填写退货物流', component: () => import('./afterSale/ReturnShippingPage.vue') },
  { path: 'pages/order/refund/apply/apply', title: '申请售后', component: () => import('./afterSale/ApplyPage.vue') },
  {
    path: 'pages/order/refund/index/index',
    title: '退款/售后',
    pullDown: true,
    // The import path is written out in full, which lets the bundler find the page and split it
    // off.
    component: () => import('./afterSale/ListPage.vue'),
  },
  { path: 'pages/order/refund/detail/detail', title: '售后详情', component: () => import('./afterSale/DetailPage.vue') },

  // Sales of an influencer
  { path: 'pages/order/order-commerce', title: '带货数据', component: () => import('./SalesDataPage.vue') },
]
