/*
 * Lists the pages of the programme with their paths, titles and components. Most of them exist for
 * takeaways and for hotels, and `twins` makes both entries from one component, which learns from
 * its `kind` prop which programme it serves. The result is spread into one flat table. Components
 * are given as functions that import them, so their code is loaded when the function is called.
 */
import type { PageEntry } from '../../host/registry'
import type { ProgrammeKind } from './programme'

/**
 * The order matters, since `twins` takes the pair apart by place.
 */
type Place = [path: string, title: string]

/** A page that takeaways and hotels have alike, each under a path of its own. */
const twins = (component: PageEntry['component'], takeaway: Place, hotel: Place, more?: Partial<PageEntry>): PageEntry[] => {
  // `props` comes after `...more`, or the props in `more` would replace the whole object and
  // `kind` would be lost. With `{ merchant: true }` the takeaway entry gets `{ kind: 'takeaway',
  // merchant: true }`.
  const entry = (kind: ProgrammeKind, [path, title]: Place) => ({
    path,
    title,
    component,
    ...more,
    props: { kind, ...more?.props },
  })
  return [entry('takeaway', takeaway), entry('hotel', hotel)]
}

/**
 * A path here must match the one in `programmes`, where entry pages, forms, outlet lists and
 * folders are named again; changing one side alone breaks the way there.
 */
export const pages: PageEntry[] = [
  // Applying for a role
  ...twins(() => import('./EntryPage.vue'), ['pages/remy/delivery_settlement', '入驻'], ['pages/remy/hotel_settlement', '入驻']),
  ...twins(
    () => import('./ApplicationPage.vue'),
    ['pages/remy/subsidiary_settlement', '信息填写'],
    ['pages/remy/hotel_subsidiary_settlement', '信息填写'],
  ),
  ...twins(
    () => import('./ApplicationPage.vue'),
    ['pages/remy/merchant_settlement', '信息填写'],
    ['pages/remy/hotel_merchant_settlement', '信息填写'],
    { props: { merchant: true } },
  ),
  ...twins(
    () => import('./RolesPage.vue'),
    ['pages/remy/delivery/Identity_Introduction', '身份介绍'],
    ['pages/remy/hotel/Identity_Introduction', '身份介绍'],
  ),

  // Running it
  ...twins(
    () => import('./DashboardPage.vue'),
    ['pages/remy/delivery/delivery_details', '店铺详情'],
    ['pages/remy/hotel/delivery_details', '店铺详情'],
    { ownBar: true },
  ),
  ...twins(
    () => import('./OutletsPage.vue'),
    ['pages/remy/outlets_manage', '门店管理'],
    ['pages/remy/hotel_outlets_manage', '酒店管理'],
  ),
  ...twins(
    () => import('./UpgradePage.vue'),
    ['pages/remy/delivery/upgradation', '升级有货源店铺'],
    ['pages/remy/hotel/upgradation', '升级有货源酒店'],
  ),

  // Partners, and what they bring
  ...twins(
    () => import('./partners/MyTeamPage.vue'),
    ['pages/remy/delivery/my_team', '我的团队'],
    ['pages/remy/hotel/my_team', '我的团队'],
  ),
  ...twins(
    () => import('./partners/SalesmenPage.vue'),
    ['pages/remy/delivery/business_administrator', '业务员管理'],
    ['pages/remy/hotel/business_administrator', '业务员管理'],
    { bar: { buttons: [{ text: '我的' }] } },
  ),
  ...twins(
    () => import('./partners/MySalesmenPage.vue'),
    ['pages/remy/delivery/my_business', '我的业务员'],
    ['pages/remy/hotel/my_business', '我的业务员'],
  ),
  ...twins(
    () => import('./partners/StoresPage.vue'),
    ['pages/remy/delivery/store_management', '配送门店管理'],
    ['pages/remy/hotel/store_management', '酒店管理'],
  ),
  ...twins(
    () => import('./partners/EarningsPage.vue'),
    ['pages/remy/delivery/order_details', '收益明细'],
    ['pages/remy/hotel/order_details', '收益明细'],
  ),
  {
    path: 'pages/remy/delivery/team_details',
    title: '团队详情',
    ownBar: true,
    // Written out instead of using `twins`, so this page and its hotel counterpart get no `kind`
    // and cannot tell the programmes apart by it.
    component: () => import('./partners/IncomePage.vue'),
  },
  {
    path: 'pages/remy/hotel/team_details',
    title: '团队详情',
    ownBar: true,
    component: () => import('./partners/IncomePage.vue'),
  },

  // The stock of the takeaway programme
  { path: 'pages/remy/delivery/my_stock', title: '库存管理', component: () => import('./stock/StockPage.vue') },
  {
    path: 'pages/remy/delivery/confirm_order',
    title: '订单确认',
    component: () => import('./stock/StockConfirmPage.vue'),
    ofUser: true,
  },
  {
    path: 'pages/remy/delivery/purchase_list',
    title: '采购申请',
    // Purchases and returns share this component; `goodsType` is 1 here and 2 for returns.
    component: () => import('./stock/StockApplicationsPage.vue'),
    props: { goodsType: 1 },
  },
  {
    path: 'pages/remy/delivery/return_list',
    title: '退货申请',
    component: () => import('./stock/StockApplicationsPage.vue'),
    props: { goodsType: 2 },
  },
  {
    path: 'pages/remy/delivery/apply_detail',
    title: '申请详情',
    component: () => import('./stock/StockApplicationPage.vue'),
  },
]
