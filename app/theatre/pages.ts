/*
 * Lists the theatre's pages for the app's host: under which path each opens, what its title bar
 * holds, and which component draws it with which props. Components come through functions that
 * call import(), so reading the table loads no page; a page's code is fetched when its function is
 * first called. Pages that look alike share one such function and differ by their props. The rest
 * of the theatre reaches these pages by path, as openSeries and openOrder do, so a path changed
 * here has to change there too.
 */
import type { PageEntry } from '../../host/registry'

/**
 * Serves the three entries that edit one text of the profile. The props decide which: `field`
 * names the value, such as 'nickname', and `label` is what the user reads.
 */
const field = () => import('./profile/FieldPage.vue')
/**
 * openOrder picks between its two entries: an order of type 4 goes to infotp, where `isPicture` is
 * set, types 2 and 3 go to info. Type 1 comes to neither, as it opens the player.
 */
const bought = () => import('./points/BoughtPage.vue')
/**
 * Serves four entries, told apart by `kind`. The kinds are the keys of `logs` in logs/logs.ts,
 * which hold the route and the unit: 'score' stands for user/userscoreinfo and 分. A key renamed
 * there has to be renamed in these props.
 */
const log = () => import('./logs/LogPage.vue')
/**
 * Serves four entries, which give it the route to ask and the words for an empty list. `isOwn` is
 * true for the history, the followed and the liked, which belong to one user, and false for the
 * list of all series.
 */
const rows = () => import('./lists/EpisodeRowsPage.vue')
/**
 * Serves two paths that differ in `vipPage`, the path of another entry in this table. openSeries
 * leads to pages/theatre/detail, and so to vipcm rather than to vipcard/index.
 */
const episodes = () => import('./player/EpisodePlayerPage.vue')

/**
 * The paths are plain strings wherever they are used, so the compiler finds no caller that still
 * has an old one. `vipPage` is such a use within the table itself.
 */
export const pages: PageEntry[] = [
  // Drama tab and player
  { path: 'pages/vdplay/tvplay', ownBar: true, component: () => import('./drama/DramaPlayerPage.vue') },
  {
    path: 'pages/vdplay/tv',
    title: '小剧场',
    ownBar: true,
    pullDown: true,
    // The import stands in the entry because no other entry shares this page. It is also the one
    // entry that sets `pullDown`.
    component: () => import('./drama/DramaTabPage.vue'),
  },

  // Club home, lists and players
  { path: 'pages/client/index', title: 'Zubo剧场', ownBar: true, component: () => import('./home/HomePage.vue') },
  {
    path: 'pages/client/tuan/ss',
    title: '搜索列表',
    bar: { search: { placeholder: '请输入关键字' } },
    // This search has a component of its own, while pages/client/tuan/index, which has a search
    // field in its bar too, is drawn by the shared `rows`.
    component: () => import('./lists/SeriesListPage.vue'),
  },
  {
    path: 'pages/client/tuan/zjgk',
    title: '观看历史',
    component: rows,
    props: { route: 'video/historylists', empty: '还没有看过短剧', isOwn: true },
  },
  {
    path: 'pages/client/tuan/zjjl',
    title: '我的追剧',
    component: rows,
    props: { route: 'video/followlists', empty: '还没有追的短剧', isOwn: true },
  },
  {
    path: 'pages/client/tuan/wdxh',
    title: '我的喜欢',
    component: rows,
    props: { route: 'video/lovelists', empty: '还没有喜欢的剧集', isOwn: true },
  },
  { path: 'pages/client/video', bar: { look: 'clear' }, component: () => import('./player/RecommendedPage.vue') },
  {
    path: 'pages/client/tuan/index',
    title: '全部列表',
    bar: { search: { placeholder: '请输入搜索内容' } },
    component: rows,
    props: { route: 'video/alllists', empty: '没有找到短剧', isOwn: false },
  },
  { path: 'pages/client/tuan/list', title: '详情' },
  {
    path: 'pages/client/tuan/detail',
    bar: { look: 'clear' },
    component: episodes,
    props: { vipPage: 'pages/client/vipcard/index' },
  },
  { path: 'pages/client/tuan/info', title: '详情', component: bought },
  { path: 'pages/client/tuan/infotp', title: '壁纸图片', ownBar: true, component: bought, props: { isPicture: true } },
  { path: 'pages/client/tuan/buy', title: '下单', component: () => import('./player/BuyPage.vue') },
  { path: 'pages/client/tuan/share', title: '顾问分享特惠福利', component: () => import('./member/AdviserSharePage.vue') },
  {
    path: 'pages/theatre/detail',
    bar: { look: 'clear' },
    component: episodes,
    props: { vipPage: 'pages/client/vipcard/vipcm' },
  },

  // Member centre
  { path: 'pages/client/shop', title: '官方商城' },
  { path: 'pages/client/mytuandui', title: '我的团队', component: () => import('./member/TeamPage.vue') },
  {
    path: 'pages/client/member/tx',
    title: '提现',
    bar: { buttons: [{ text: '提现记录' }] },
    // The button in this page's bar has a text but no path. The entry after this one bears the
    // same words as its title and shows the log of kind 'withdrawals'.
    component: () => import('./logs/WithdrawalPage.vue'),
  },
  { path: 'pages/client/member/txjl', title: '提现记录', component: log, props: { kind: 'withdrawals' } },
  { path: 'pages/client/mendian', title: '切换门店', component: () => import('./member/StorePage.vue') },
  { path: 'pages/client/member/index', title: '个人中心', component: () => import('./member/MemberPage.vue') },
  { path: 'pages/client/member/info', title: '生日设置' },
  { path: 'pages/client/member/birthday', title: '生日礼包记录' },
  { path: 'pages/client/member/feedback', title: '问题反馈', component: () => import('./member/FeedbackPage.vue') },
  { path: 'pages/client/member/address', title: '收货地址' },
  { path: 'pages/client/member/addressform', title: '地址管理' },

  // VIP card, coins and points
  { path: 'pages/client/vipcard/index', title: '会员卡详情', component: () => import('./coins/VipCardPage.vue') },
  { path: 'pages/client/vipcard/vipcm', title: '会员升级', component: () => import('./coins/VipUpgradePage.vue') },
  { path: 'pages/client/vipcard/recharge', title: '余额充值', component: () => import('./coins/RechargePage.vue') },
  { path: 'pages/client/vipcard/fxlog', title: '明细', component: log, props: { kind: 'commission' } },
  { path: 'pages/client/vipcard/moneylog', title: '余额明细', component: log, props: { kind: 'money' } },
  { path: 'pages/client/vipcard/integrallog', title: '我的积分', component: log, props: { kind: 'score' } },
  { path: 'pages/client/vipcard/integraldh', title: '积分兑换', component: () => import('./logs/ExchangePage.vue') },
  { path: 'pages/client/vipcard/adviser', title: '专属顾问', component: () => import('./member/AdviserPage.vue') },
  { path: 'pages/client/vipcard/adviserchange', title: '更换顾问' },

  // Points shop
  { path: 'pages/client/integral/index', title: '积分商城' },
  { path: 'pages/client/integral/list', title: '列表', bar: { search: { placeholder: '国产、日韩' } } },
  { path: 'pages/client/integral/tuan', title: '特惠套餐兑换详情' },
  { path: 'pages/client/integral/goods', title: '商品兑换详情' },
  { path: 'pages/client/integral/exchange', title: '兑换下单', component: () => import('./points/ExchangeOrderPage.vue') },
  { path: 'pages/client/integral/role', title: '赚积分', component: () => import('./points/TasksPage.vue') },

  // Orders
  { path: 'pages/client/order/index', title: '订单中心', component: () => import('./points/OrdersPage.vue') },
  { path: 'pages/client/order/card', title: '次卡订单详情' },
  { path: 'pages/client/order/tuan', title: '特惠套餐订单详情' },
  { path: 'pages/client/order/integraltuan', title: '积分兑换特惠套餐订单' },
  { path: 'pages/client/order/integralcoupon', title: '积分兑换优惠券订单' },
  { path: 'pages/client/order/integralgoods', title: '积分兑换商品订单' },
  { path: 'pages/client/order/comment', title: '订单评价' },

  // Personal data and about
  { path: 'pages/set/grzl/grzl', title: '个人资料', component: () => import('./profile/ProfilePage.vue') },
  { path: 'pages/set/gywm/gywm', title: '关于我们', component: () => import('./profile/AboutPage.vue') },
  {
    path: 'pages/set/grzl/modname/modname',
    title: '修改姓名',
    component: field,
    props: { field: 'realname', label: '姓名' },
  },
  { path: 'pages/set/grzl/nc/nc', title: '修改昵称', component: field, props: { field: 'nickname', label: '昵称' } },
  { path: 'pages/set/grzl/wx/wx', title: '修改微信号', component: field, props: { field: 'wechat', label: '微信号' } },
]
