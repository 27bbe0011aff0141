/*
 * Lists the routes of the supply pages for the host, each with its path, usually a title, and a
 * function that imports its component. Several paths share one component and differ only in the
 * props given here, so a change to such a component shows on all of them. Other code opens these
 * pages by their path as plain text, for example selection.ts, so a path can't be renamed here
 * alone.
 */
import type { PageEntry } from '../../host/registry'
import { OWN, PARTNER } from './goods/goods'

/**
 * The imports sit inside functions, so a page's code is loaded when its function is called and not
 * along with this list.
 */
export const pages: PageEntry[] = [
  // Goods lists
  {
    path: 'pages/live/supply',
    title: 'Zubo直供精选爆款供应链',
    pullDown: true,
    component: () => import('./goods/SupplyEntryPage.vue'),
  },
  {
    path: 'pages/live/supply/direcon',
    title: '直销爆款',
    ownBar: true,
    // type and brand end up in the request for jobs: this entry asks for type 1 and brand_type 1.
    component: () => import('./goods/HotGoodsPage.vue'),
    props: { type: PARTNER, brand: 1 },
  },
  {
    path: 'pages/live/supply/popularon',
    title: '网红爆款',
    ownBar: true,
    component: () => import('./goods/HotGoodsPage.vue'),
    props: { type: PARTNER, brand: 2 },
  },
  { path: 'pages/live/supply/screen', ownBar: true, component: () => import('./goods/ActivityGoodsPage.vue') },
  {
    path: 'pages/live/supply/popularonzubo',
    title: '网红爆款',
    ownBar: true,
    // The same list as popularon but from our own goods, which makes it type 2 and brand_type 2.
    component: () => import('./goods/HotGoodsPage.vue'),
    props: { type: OWN, brand: 2 },
  },
  {
    path: 'pages/live/supply/direconzubo',
    title: '直销爆款',
    ownBar: true,
    // Differs from direcon in its source, and is the only entry that sets forPartners.
    component: () => import('./goods/HotGoodsPage.vue'),
    props: { type: OWN, brand: 1, forPartners: true },
  },
  {
    path: 'pages/live/supply/firstSupply',
    title: 'Feyra精选供应链',
    ownBar: true,
    pullDown: true,
    // The type decides whose goods the catalogue lists. firstSupply and productSupply share all
    // their code, so both need a look after a change.
    component: () => import('./goods/CataloguePage.vue'),
    props: { type: PARTNER },
  },
  {
    path: 'pages/live/supply/productSupply',
    title: 'Zubo精选商品库',
    ownBar: true,
    pullDown: true,
    component: () => import('./goods/CataloguePage.vue'),
    props: { type: OWN },
  },

  // One product, its material and the selection cart
  { path: 'pages/live/supply/picdetails', title: '图片素材详情', component: () => import('./samples/MaterialPage.vue') },
  { path: 'pages/live/supply/teachvd', title: '教学视频', component: () => import('./samples/LessonsPage.vue') },
  { path: 'pages/live/supply/vdcutting', title: '视频混剪', component: () => import('./samples/VideoMixPage.vue') },
  {
    path: 'pages/live/supply/selectionvh',
    title: '选品车',
    ownBar: true,
    // Gets no props: which supply chain the cart belongs to comes from the query, as in
    // selectionvh?type=2.
    component: () => import('./goods/SelectionCartPage.vue'),
  },
  {
    path: 'pages/live/supply/goodsMaterial',
    title: '商品素材',
    ownBar: true,
    component: () => import('./samples/GoodsMaterialPage.vue'),
  },
  {
    path: 'pages/live/supply/goodsDate',
    title: '商品数据',
    ownBar: true,
    component: () => import('./samples/GoodsDataPage.vue'),
  },
  {
    path: 'pages/live/supply/goodsDetails',
    title: '商品详情',
    ownBar: true,
    // Expects product_id and job_id in its query; the hot goods lists pass both.
    component: () => import('./detail/GoodsDetailPage.vue'),
  },

  // Memberships and applications
  {
    path: 'pages/live/supply/zx_channel_provider',
    title: '直销爆款渠道商',
    component: () => import('./membership/ChannelTiersPage.vue'),
  },
  {
    path: 'pages/live/supply/zubosupply',
    title: 'Zubo供应链',
    ownBar: true,
    // Has its own bar, so the host's title bar isn't asked for here.
    component: () => import('./membership/ChainsPage.vue'),
  },
  { path: 'pages/live/supply/supplychain', title: '商家信息', component: () => import('./membership/ApplicationFormPage.vue') },
  { path: 'pages/live/supply/mysupply', title: '详情', component: () => import('./membership/ApplicationPage.vue') },
  {
    path: 'pages/live/supply/zuboSelected',
    title: 'Zubo精选供应链',
    ownBar: true,
    // Takes a type from the query, such as zubo or first, unlike the catalogue with its numeric
    // prop.
    component: () => import('./membership/SupplierPage.vue'),
  },

  // E-commerce influencers under review
  {
    path: 'pages/live/supply/addTaskCard',
    title: '抖音信息填写',
    // One form serves both platforms. dy is also the value that the catalogue sends when it is
    // narrowed to 抖音.
    component: () => import('./audit/AuditFormPage.vue'),
    props: { platform: 'dy' },
  },
  {
    path: 'pages/live/supply/addTaskCardKs',
    title: '快手信息填写',
    // The form's counterpart for 快手; a field added for one platform has to be considered for the
    // other.
    component: () => import('./audit/AuditFormPage.vue'),
    props: { platform: 'ks' },
  },
  { path: 'pages/live/supply/expertReviewList', title: '达人审核', component: () => import('./audit/AuditListPage.vue') },

  // Data of suppliers and team leaders
  { path: 'pages/live/supply/teamleaderinfo', title: '我的团队数据', component: () => import('./samples/TeamDataPage.vue') },
  {
    path: 'pages/live/supply/teamleader',
    title: '我是团队长',
    bar: { buttons: [{ text: '详情' }] },
    component: () => import('./samples/TeamRankingPage.vue'),
  },
  {
    path: 'pages/live/supply/salesData',
    title: '我的数据中心',
    ownBar: true,
    // Members come here from zuboSelected, which checks payment and review before it opens this
    // path.
    component: () => import('./samples/SalesDataPage.vue'),
  },
]
