/*
 * Lists the group-buy pages for the app's page registry: each entry ties a path to a title, a
 * component or both. A component is given as a function around a dynamic import, so its code is
 * loaded when that function is called and not together with this list. Paths and components
 * needn't match one to one, since one component can serve several entries that differ in their
 * props.
 */
import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  {
    path: 'vote/pages/home/home',
    title: 'Zubo团购',
    bar: { buttons: [{ text: '我的' }] },
    component: () => import('./HomePage.vue'),
  },
  { path: 'vote/pages/index/index', title: 'Zubo团购', component: () => import('./UHead.vue') },
  { path: 'vote/pages/classification/classification', title: 'Zubo团购', component: () => import('./CategoryPage.vue') },
  { path: 'vote/pages/order/details/details', title: '套餐详情', component: () => import('./offer/SetMealPage.vue') },
  {
    path: 'vote/pages/order/details/details_map/details_map',
    title: '地图',
    component: () => import('./offer/StoreMapPage.vue'),
  },
  {
    path: 'vote/pages/order/packageDetails/packageDetails',
    title: '套餐详情',
    component: () => import('./offer/TicketPackagePage.vue'),
  },
  { path: 'vote/pages/order/details/applicableStore/applicableStore', component: () => import('./offer/StoresPage.vue') },
  {
    path: 'vote/pages/app/download',
    title: '下载流量Zuboapp',
    // PicturePage serves the service qualification entry further down too, and `props` is what
    // tells the two apart. The keys of `pictures` differ as well: 1 and 2 here, an empty key
    // there.
    component: () => import('./PicturePage.vue'),
    props: { heading: '下载流量Zubo', pictures: { 1: 'groupbuy-download-1.png', 2: 'groupbuy-download-2.png' } },
  },

  // Orders, vouchers and refunds
  { path: 'vote/pages/order/order', title: '我的订单', component: () => import('./orders/OrdersPage.vue') },
  { path: 'vote/pages/order/pay/pay', title: '支付', component: () => import('./orders/VoucherPage.vue') },
  {
    path: 'vote/pages/order/cancelOrder/cancelOrder',
    title: '取消订单',
    component: () => import('./orders/RefundPage.vue'),
    ofUser: true,
  },
  { path: 'vote/pages/order/OrderData/OrderData', component: () => import('./orders/OrderDetailPage.vue') },

  // Merchants and their clerks
  { path: 'vote/pages/my/my', title: 'Zubo团购', component: () => import('./MyPage.vue') },
  {
    path: 'vote/pages/merchantSettlement/merchantSettlement',
    title: '申请入驻',
    component: () => import('./merchants/ApplicationPage.vue'),
  },
  {
    path: 'vote/pages/my/serviceQualification/serviceQualification',
    title: '服务资质',
    component: () => import('./PicturePage.vue'),
    props: { pictures: { '': 'groupbuy-qualification.png' } },
  },
  { path: 'vote/pages/my/salesclerk/salesclerk', component: () => import('./merchants/ClerkPage.vue') },

  // Mall orders and their payment
  {
    path: 'vote/pages/order/member-payment',
    title: '收银台',
    component: () => import('./mall/WeChatPaymentPage.vue'),
    ofUser: true,
  },
  {
    path: 'vote/pages/order/myorder',
    title: '我的订单',
    // Names the path of another entry in this list, as a plain string that nothing ties to it.
    // Whoever changes the path of the user's own page has to change it here too.
    beneath: () => 'vote/pages/my/my',
    // This is the mall's list. The set meal orders have a component of the same name under
    // ./orders, and both entries carry the same title, so the folder and the path are what tell
    // them apart.
    component: () => import('./mall/OrdersPage.vue'),
  },
  { path: 'vote/pages/order/cashier', title: '收银台', component: () => import('./mall/CashierPage.vue'), ofUser: true },
  { path: 'vote/pages/order/pay/paywebview/paywebview', title: '收银台', component: () => import('./mall/TestPayPage.vue') },
  { path: 'vote/pages/pay/success', title: '支付成功' },
  { path: 'vote/pages/pay/ad', title: 'ad' },
]
