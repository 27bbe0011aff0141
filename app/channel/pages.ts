import type { PageEntry } from '../../host/registry'

const takeaway = { kind: 'takeaway' }
const hotel = { kind: 'hotel' }

export const pages: PageEntry[] = [
  // Applying for a role
  { path: 'pages/remy/delivery_settlement', title: '入驻', component: () => import('./EntryPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel_settlement', title: '入驻', component: () => import('./EntryPage.vue'), props: hotel },
  { path: 'pages/remy/merchant_settlement', title: '信息填写', component: () => import('./ApplicationPage.vue'), props: { ...takeaway, merchant: true } },
  { path: 'pages/remy/hotel_merchant_settlement', title: '信息填写', component: () => import('./ApplicationPage.vue'), props: { ...hotel, merchant: true } },
  { path: 'pages/remy/subsidiary_settlement', title: '信息填写', component: () => import('./ApplicationPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel_subsidiary_settlement', title: '信息填写', component: () => import('./ApplicationPage.vue'), props: hotel },
  { path: 'pages/remy/delivery/Identity_Introduction', title: '身份介绍', component: () => import('./RolesPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/Identity_Introduction', title: '身份介绍', component: () => import('./RolesPage.vue'), props: hotel },

  // Dashboards, outlets and upgrades
  { path: 'pages/remy/delivery/business_administrator', title: '业务员管理', bar: { buttons: [{ text: '我的' }] }, component: () => import('./partners/SalesmenPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/business_administrator', title: '业务员管理', bar: { buttons: [{ text: '我的' }] }, component: () => import('./partners/SalesmenPage.vue'), props: hotel },
  { path: 'pages/remy/delivery/store_management', title: '配送门店管理', component: () => import('./partners/StoresPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/store_management', title: '酒店管理', component: () => import('./partners/StoresPage.vue'), props: hotel },
  { path: 'pages/remy/delivery/upgradation', title: '升级有货源店铺', component: () => import('./UpgradePage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/upgradation', title: '升级有货源酒店', component: () => import('./UpgradePage.vue'), props: hotel },
  { path: 'pages/remy/outlets_manage', title: '门店管理', component: () => import('./OutletsPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel_outlets_manage', title: '酒店管理', component: () => import('./OutletsPage.vue'), props: hotel },
  { path: 'pages/remy/delivery/delivery_details', title: '店铺详情', ownBar: true, component: () => import('./DashboardPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/delivery_details', title: '店铺详情', ownBar: true, component: () => import('./DashboardPage.vue'), props: hotel },

  // Stock
  { path: 'pages/remy/delivery/my_stock', title: '库存管理', component: () => import('./stock/StockPage.vue') },
  { path: 'pages/remy/delivery/confirm_order', title: '订单确认', component: () => import('./stock/StockConfirmPage.vue') },
  { path: 'pages/remy/delivery/purchase_list', title: '采购申请', component: () => import('./stock/StockApplicationsPage.vue'), props: { goodsType: 1 } },
  { path: 'pages/remy/delivery/return_list', title: '退货申请', component: () => import('./stock/StockApplicationsPage.vue'), props: { goodsType: 2 } },
  { path: 'pages/remy/delivery/apply_detail', title: '申请详情', component: () => import('./stock/StockApplicationPage.vue') },

  // Teams, salesmen and earnings
  { path: 'pages/remy/delivery/my_business', title: '我的业务员', component: () => import('./partners/MySalesmenPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/my_business', title: '我的业务员', component: () => import('./partners/MySalesmenPage.vue'), props: hotel },
  { path: 'pages/remy/delivery/my_team', title: '我的团队', component: () => import('./partners/MyTeamPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/my_team', title: '我的团队', component: () => import('./partners/MyTeamPage.vue'), props: hotel },
  { path: 'pages/remy/delivery/order_details', title: '收益明细', component: () => import('./partners/EarningsPage.vue'), props: takeaway },
  { path: 'pages/remy/hotel/order_details', title: '收益明细', component: () => import('./partners/EarningsPage.vue'), props: hotel },
  { path: 'pages/remy/delivery/team_details', title: '团队详情', ownBar: true, component: () => import('./partners/IncomePage.vue') },
  { path: 'pages/remy/hotel/team_details', title: '团队详情', ownBar: true, component: () => import('./partners/IncomePage.vue') },
]
