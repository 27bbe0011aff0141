/*
 * Lists the pages for orders, from confirmation to invoices, parcels and after-sales claims, as
 * data for the shop's router. An entry joins a path and its titles to a component that is loaded
 * on demand. Every page here has `auth` set, and the two list pages also carry `sync` and a group.
 */
import type { ShopPage } from '../core/build'

/**
 * Paths have no leading slash here, while `go` is called with one. Other code names these paths as
 * plain text, so a renamed path has to be changed there too.
 */
export const pages: ShopPage[] = [
  {
    path: 'pages/order/detail',
    title: '订单详情',
    meta: { auth: true, title: '订单详情' },
    // A function rather than a plain import, so the component's code is loaded when the page is
    // first needed.
    component: () => import('./DetailPage.vue'),
  },
  {
    path: 'pages/order/confirm',
    title: '确认订单',
    meta: { auth: true, title: '确认订单' },
    component: () => import('./ConfirmPage.vue'),
  },
  {
    path: 'pages/order/list',
    title: '我的订单',
    pullDown: true,
    meta: { auth: true, sync: true, title: '用户订单', group: '订单中心' },
    // The `type` of a tab is text because it comes from the address: `list?type=3` opens 待收货.
    // `states` holds values of `OrderStatusCode`; the first tab names none, as it stands for all
    // orders.
    component: () => import('./ListPage.vue'),
    props: {
      tabs: [
        { type: '0', text: '全部' },
        { type: '1', text: '待付款', states: ['unpaid'] },
        { type: '2', text: '待发货', states: ['nosend'] },
        { type: '3', text: '待收货', states: ['noget'] },
        { type: '4', text: '待评价', states: ['nocomment'] },
      ],
    },
  },
  {
    path: 'pages/order/invoice',
    title: '发票详情',
    meta: { auth: true, title: '发票详情' },
    component: () => import('./InvoicePage.vue'),
  },
  {
    path: 'pages/order/dispatch/content',
    title: '发货内容',
    meta: { auth: true, title: '发货内容' },
    component: () => import('./ContentPage.vue'),
  },
  {
    path: 'pages/order/aftersale/apply',
    title: '申请售后',
    meta: { auth: true, title: '申请售后' },
    component: () => import('./aftersale/ApplyPage.vue'),
  },
  {
    path: 'pages/order/aftersale/list',
    title: '售后列表',
    meta: { auth: true, sync: true, title: '售后订单', group: '订单中心' },
    component: () => import('./aftersale/ListPage.vue'),
  },
  {
    path: 'pages/order/aftersale/detail',
    title: '售后详情',
    meta: { auth: true, title: '售后详情' },
    component: () => import('./aftersale/DetailPage.vue'),
  },
  {
    path: 'pages/order/aftersale/log',
    title: '售后进度',
    meta: { auth: true, title: '售后进度' },
    component: () => import('./aftersale/LogPage.vue'),
  },
  {
    path: 'pages/order/express/log',
    title: '物流轨迹',
    meta: { auth: true, title: '物流轨迹' },
    component: () => import('./express/LogPage.vue'),
  },
  {
    path: 'pages/order/express/list',
    title: '订单包裹',
    meta: { auth: true, title: '订单包裹' },
    component: () => import('./express/ListPage.vue'),
  },
]
