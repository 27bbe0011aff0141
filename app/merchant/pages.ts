/*
 * A table ties the paths of the merchant's pages to their titles, bar settings and components.
 * Components sit behind dynamic imports, so a page's code is fetched when its function is called
 * and not along with the table. One component can serve several paths, with props to tell the uses
 * apart: PickerPage has three, for a county, a city and whatever pickFor opens, and MyPage has
 * two, as a tab and in the back office. Other code refers to these pages by path, as lists.ts does
 * in its next fields.
 */
import { Ellipsis } from '@lucide/vue'
import type { PageEntry } from '../../host/registry'

/**
 * Each path stands once in this table. Openers repeat it letter for letter, odd spellings such as
 * pakagePages included, so a path changed here has to change in lists.ts, in pickFor.ts and
 * wherever else it is opened.
 */
export const pages: PageEntry[] = [
  // The four tabs of a merchant
  { path: 'pages/pages/my/my', ownBar: true, component: () => import('./home/MyPage.vue'), props: { as: 'tab' } },
  { path: 'pages/pages/property/property', ownBar: true, component: () => import('./home/AssetsPage.vue') },
  {
    path: 'pages/pages/college/college',
    title: '文章列表',
    // The mall module exports its page by name, while a component loader has to resolve to an
    // object with a default, as the import of a .vue file does. The wrapper supplies that object
    // and still loads the mall no sooner than the page is asked for.
    component: async () => ({ default: (await import('../mall')).ArticleListPage }),
  },
  { path: 'pages/pages/index/index', ownBar: true, component: () => import('./home/HomePage.vue') },

  // Service provider's home
  { path: 'pages/index/index', title: '首页', pullDown: true, component: () => import('./home/ServiceHome.vue') },

  // Influencer marketplace and shop-visit activities
  { path: 'pages/publishTask/publishTask', title: '发布任务', component: () => import('./market/offer/PublishTaskPage.vue') },
  { path: 'pages/pages/merchant_master/merchant_master', ownBar: true, component: () => import('./market/MarketplacePage.vue') },
  {
    path: 'pages/pages/merchant_master/expertdetail/expertdetail',
    title: '名片详情',
    component: () => import('./market/InfluencerPage.vue'),
  },
  {
    path: 'pages/pages/merchant_master/expertdetail/tack',
    title: '我的活动',
    component: () => import('./market/AssignPage.vue'),
  },
  {
    path: 'pages/pages/merchant_master/expertdetail/setTxzh',
    title: '绑定银行卡',
    // This card goes through the merchant.bank routes. It is separate from the account for
    // withdrawals at withdrawalSet, which is read and saved through supplier/cash.cash/account; a
    // change to one does not touch the other's requests.
    component: () => import('./money/BankCardPage.vue'),
  },
  {
    path: 'pages/pages/index/activityCreation/activityCreation',
    title: '探店活动',
    component: () => import('./activity/ActivityFormPage.vue'),
  },
  {
    path: 'pages/pages/index/activityCreation/videoMaterial/videoMaterial',
    title: '视频素材',
    component: () => import('./activity/MaterialsPage.vue'),
    ofUser: true,
  },

  // Voucher write-off
  { path: 'pages/remy/writeoff', title: '团购核销', component: () => import('./writeOff/ScanPage.vue') },
  { path: 'pages/remy/writeoffstore', title: 'Lorvi商家端', component: () => import('./writeOff/TotalsPage.vue') },
  { path: 'pages/remy/inputwriteoff', title: '输码核销', component: () => import('./writeOff/TypedCodePage.vue') },
  { path: 'pages/remy/writeoffdetail', title: '核销明细', component: () => import('./writeOff/RecordsPage.vue') },
  { path: 'pages/store/clerkorder', title: '订单核销' },

  // Stores
  { path: 'pages/remy/storeManagement', title: '门店管理', component: () => import('./stores/StoresPage.vue') },
  { path: 'pages/remy/addManagement', title: '添加门店', component: () => import('./stores/StoreFormPage.vue') },
  { path: 'pages/remy/map', title: '地图', component: () => import('./stores/PositionPage.vue') },
  { path: 'pakagePages/pages/set_time/index', title: '营业时间', component: () => import('./stores/OpeningHoursPage.vue') },

  // Shop centre of a supplier
  { path: 'pages/order/deposit-pay', title: '缴纳保证金', component: () => import('./supplier/DepositPage.vue') },
  { path: 'pages/user/my_shop/my_shop', title: '我的店铺', ownBar: true, component: () => import('./shopCentre/CentrePage.vue') },
  {
    path: 'pages/user/my_shop/my_shop_order',
    title: '店铺订单',
    pullDown: true,
    // The shop centre opens this page with shop_supplier_id among the parameters, which tells
    // whose orders to list.
    component: () => import('./shopCentre/OrdersPage.vue'),
  },
  {
    path: 'pages/user/my_shop/after_sale',
    title: '退款/售后',
    pullDown: true,
    // The details of a claim open on top of this page, so going back leads here first and then to
    // the shop centre.
    component: () => import('./shopCentre/AfterSalePage.vue'),
  },
  { path: 'pages/user/my_shop/pro_admin', title: '商品管理', component: () => import('./shopCentre/GoodsPage.vue') },
  { path: 'pages/user/my_shop/my_shop_data', title: '店铺数据', component: () => import('./shopCentre/DataPage.vue') },
  { path: 'pages/user/my_shop/my_shop_detail', title: '订单详情', component: () => import('./shopCentre/SettlementPage.vue') },

  // Merchant shop
  {
    path: 'pages/shop/shopOrder',
    title: '订单中心',
    bar: { look: 'dark', buttons: [{ text: '更多', icon: Ellipsis }] },
    // The bar's button takes the icon as a component and not as a loader, so Ellipsis is imported
    // at the top and arrives with the table, unlike the pages.
    component: () => import('./samples/OrderCentrePage.vue'),
  },
  { path: 'pages/shop/register', title: '供应商入驻', component: () => import('./supplier/RegisterPage.vue') },
  {
    path: 'pages/shop/myTeam',
    title: '我的团队',
    pullDown: true,
    // As with the article list, a named export is wrapped as the default. The page belongs to the
    // teams module, and forMerchants asks it for its merchant form.
    component: async () => ({ default: (await import('../teams')).MyTeamPage }),
    props: { forMerchants: true },
  },
  { path: 'pages/shop/myShop', title: '我的店铺', pullDown: true, component: () => import('./statistics/OverviewPage.vue') },
  { path: 'pages/shop/task', title: '任务中心', pullDown: true, component: () => import('./samples/TaskCentrePage.vue') },
  {
    path: 'pages/shop/productCenter',
    title: '商品中心',
    pullDown: true,
    // The overview at myShop leads here. Goods are listed and changed through the
    // supplier/product.product routes, whereas the page at pro_admin uses supplier.product, so the
    // two lists do not share their requests.
    component: () => import('./statistics/ProductCentrePage.vue'),
  },
  { path: 'pages/shop/application_status', title: '申请状态', component: () => import('./supplier/StatusPage.vue') },

  // Back office: shop information and qualification
  { path: 'methes/pages/my/dpgl/dpgl', title: '店铺信息', component: () => import('./profile/ShopPage.vue') },
  { path: 'methes/pages/my/dpzzrz/frzj/frzj', title: '身份认证', component: () => import('./credentials/PersonPage.vue') },
  { path: 'methes/pages/my/dpzzrz/yxzz/yxzz', title: '营业执照', component: () => import('./credentials/LicencePage.vue') },
  { path: 'methes/pages/my/dpzzrz/dpzzrz', title: '资质认证', component: () => import('./credentials/CredentialsPage.vue') },
  { path: 'methes/pages/my/dpgl/eenn/eenn', component: () => import('./pickers/PickerPage.vue'), props: { level: 'county' } },
  { path: 'methes/pages/my/dpgl/oonn/oonn', component: () => import('./pickers/PickerPage.vue'), props: { level: 'city' } },
  { path: 'methes/pages/my/dpgl/provnnvce/provnnvce', component: () => import('./pickers/PickerPage.vue') },

  // Back office: the person and the sub-accounts
  { path: 'methes/pages/my/my', title: '我的', component: () => import('./home/MyPage.vue'), props: { as: 'office' } },
  {
    path: 'methes/pages/my/zzhgl/aahfsym/aahfsym',
    title: '添加子账号',
    // Once the sub-account has been made, the user lands on the list at zzhgl, where it shows as
    // waiting for activation.
    component: () => import('./staff/SubAccountFormPage.vue'),
  },
  { path: 'methes/pages/my/zzhgl/zzhgl', title: '子账号管理', component: () => import('./staff/SubAccountsPage.vue') },
  { path: 'methes/pages/my/kthy/kthy', component: () => import('./money/SvipPage.vue') },
  { path: 'methes/pages/my/grxx/grxx', title: '个人中心', component: () => import('./profile/PersonalCentrePage.vue') },
  { path: 'methes/pages/my/grxx/changepassword', title: '填写验证码', component: () => import('./profile/BoundNumberPage.vue') },
  {
    path: 'methes/pages/my/grxx/paymentpassword',
    title: '支付密码设置',
    // The way here leads through changepassword, where the code sent by text message is entered.
    // After the new pay password is accepted, the user stands on that page again.
    component: () => import('./profile/NewPayPasswordPage.vue'),
  },
  { path: 'methes/pages/my/grxx/chengemobile', title: '换绑手机号', component: () => import('./profile/ChangeNumberPage.vue') },

  // Back office: capital
  {
    path: 'methes/pages/property/withdrawalSet',
    title: '提现设置',
    // Reading and saving share one route here. Whoever has no account yet is refused the record on
    // reading, and the form has to stay usable all the same.
    component: () => import('./money/WithdrawalAccountPage.vue'),
  },
  {
    path: 'methes/pages/property/withdrawal',
    title: '提现',
    bar: { buttons: [{ text: '提现设置' }] },
    // The entry gives the bar's button nothing but its text, which equals the title of the
    // settings page above; where a press leads is not told here.
    component: () => import('./money/WithdrawalPage.vue'),
  },
  { path: 'methes/pages/property/mxfx/mxfx', title: '明细分析', component: () => import('./samples/AnalysisPage.vue') },
  { path: 'methes/pages/property/zjgl/zjgl', title: '资金管理', component: () => import('./money/CapitalPage.vue') },

  // Back office: pages of fixed content
  {
    path: 'methes/pages/index/burstPackage/burstPackage',
    title: '爆款套餐',
    ownBar: true,
    component: () => import('./samples/PackagesPage.vue'),
  },
  { path: 'methes/pages/my/lsdgl/lsdgl', title: '连锁店铺', component: () => import('./samples/ChainPage.vue') },
  { path: 'methes/pages/my/fsgl/fsgl', title: '粉丝管理', component: () => import('./samples/FansPage.vue') },
]
