/*
 * Lists the pages of the member area as data: each entry ties a path to a title, and nearly all
 * name a component to show there. Components are given as functions around a dynamic import, so
 * the code of a page is fetched when its function is called, not when this list is loaded. Where
 * several paths share a component, the function is a constant and props tell the uses apart.
 */
import type { PageEntry } from '../../host/registry'

/**
 * Serves three paths. Adding and editing under pages/user/address pass kind 'plain', while
 * pages/shoppingMall/location passes nothing, so the form has to work without a kind too. A change
 * to it shows in all three places.
 */
const addressForm = () => import('./addresses/AddressFormPage.vue')
/**
 * One component for two lists: 'channel' for 渠道明细 and 'balance' for 收支明细. Only the channel entry
 * sets pullDown, so the two entries are not interchangeable.
 */
const moneyLines = () => import('./earnings/MoneyLinesPage.vue')
/**
 * The entry titled 今日关注 takes it without props, the one titled Pendro with pictures set to true.
 */
const showcase = () => import('./zone/ShowcasePage.vue')

/**
 * Paths are looked up as written and must not be tidied, odd spellings such as InandexDetails
 * included: the tests open pages by these strings, and a path also stands in the address behind
 * the #.
 */
export const pages: PageEntry[] = [
  // Account
  {
    path: 'pages/user/userinfo/userinfo',
    title: '个人中心',
    // The profile that is changed field by field is not here but at pages/user/set/set.
    component: () => import('./settings/DraftPage.vue'),
  },
  {
    path: 'pages/user/pay_password/pay_password',
    title: '设置支付密码',
    component: () => import('./security/PayPasswordPage.vue'),
  },
  {
    path: 'pages/user/user_password',
    title: '修改账号密码',
    component: () => import('./security/PasswordPage.vue'),
  },
  { path: 'pages/user/set/set', title: '设置', component: () => import('./settings/ProfilePage.vue') },
  {
    path: 'pages/user/modify-phone/modify-phone',
    title: '绑定手机号',
    component: () => import('./security/BindPhonePage.vue'),
  },

  // Grades
  {
    path: 'pages/my-member/my-member',
    title: '会员管理',
    ownBar: true,
    component: () => import('./grades/GradesPage.vue'),
  },

  // Addresses
  { path: 'pages/shoppingMall/location', title: '确认收货地址', component: addressForm },
  {
    path: 'pages/shoppingMall/addLocation',
    title: '我的收货地址',
    ownBar: true,
    // The paths mislead: addLocation opens the address book, and location, just above, opens the
    // form.
    component: () => import('./addresses/AddressBookPage.vue'),
  },
  {
    path: 'pages/user/address/address',
    title: '设置地址',
    component: () => import('./addresses/DefaultAddressPage.vue'),
  },
  { path: 'pages/user/address/add/add', title: '添加收货地址', component: addressForm, props: { kind: 'plain' } },
  { path: 'pages/user/address/edit/edit', title: '地址编辑', component: addressForm, props: { kind: 'plain' } },

  // Wallet, withdrawal and points
  { path: 'pages/user/points/points', title: '积分', component: () => import('./earnings/PointsPage.vue') },
  { path: 'pages/plus/points/list/list', title: '积分商城' },
  { path: 'pages/user/userWallet', title: '我的钱包', component: () => import('./earnings/WalletPage.vue'), ofUser: true },
  { path: 'pages/user/top-up-log', title: '账户充值', component: () => import('./earnings/TopUpsPage.vue') },
  { path: 'pages/user/withdraw-log', title: '提现记录', component: () => import('./earnings/WithdrawalsPage.vue') },
  { path: 'pages/user/ChannelDetails', title: '渠道明细', pullDown: true, component: moneyLines, props: { of: 'channel' } },
  { path: 'pages/user/InandexDetails', title: '收支明细', component: moneyLines, props: { of: 'balance' } },
  { path: 'pages/user/withdraw', title: '提现', component: () => import('./earnings/WithdrawPage.vue') },

  // Earnings and commission
  { path: 'pages/remy/profit/capital', title: '资金管理', component: () => import('./earnings/CapitalPage.vue') },
  {
    path: 'pages/remy/profit/detailed',
    title: '预收入明细',
    bar: { buttons: [{ text: '明细' }] },
    component: () => import('./earnings/PreIncomePage.vue'),
  },
  { path: 'pages/remy/profit/index', title: '明细分析', component: () => import('./earnings/AnalysisPage.vue') },
  {
    path: 'pages/remy/share/statistics',
    title: '佣金统计',
    ownBar: true,
    pullDown: true,
    component: () => import('./earnings/CommissionPage.vue'),
  },
  {
    path: 'pages/remy/share/shareBill',
    title: '推广明细',
    pullDown: true,
    component: () => import('./earnings/CommissionListPage.vue'),
  },

  // Distribution
  {
    path: 'pages/user/invitation_code',
    title: '下载链接',
    // Here too the path says something else than the page: invitation_code shows the poster with
    // the download link.
    component: () => import('./distribution/DownloadPosterPage.vue'),
  },
  {
    path: 'pages/agent/index/index',
    title: '分销中心',
    ownBar: true,
    component: () => import('./distribution/HomePage.vue'),
  },
  { path: 'pages/agent/apply/apply', title: '申请成为分销商' },
  { path: 'pages/agent/cash/apply/apply', title: '申请提现' },
  { path: 'pages/agent/cash/list/list', title: '提现明细', component: () => import('./distribution/CashOutsPage.vue') },
  { path: 'pages/agent/order/order', title: '分销订单', component: () => import('./distribution/OrdersPage.vue') },
  { path: 'pages/agent/team/team', title: '我的团队', component: () => import('./distribution/TeamPage.vue') },
  { path: 'pages/agent/qrcode/qrcode', title: '推广二维码' },

  // Influencer zone
  { path: 'pages/user/flow', title: '今日关注', component: showcase },
  { path: 'pages/regood/regood', title: '达人', component: () => import('./zone/ZonePage.vue') },
  { path: 'pages/regood/good/index', title: 'Pendro', component: showcase, props: { pictures: true } },
]
