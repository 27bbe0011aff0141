/*
 * Lists the pages around the personal centre for the host: each entry ties a path to a title and a
 * component, some with settings for the bar or fixed props. The components stand behind functions
 * that call import(), so a page is loaded when its function is called and not together with this
 * table. Some paths share a component and differ only in title or props.
 */
import type { PageEntry } from '../../host/registry'

/**
 * Pages are opened elsewhere by exactly these path texts, as the tests do with
 * pages/mobileCard/order, so even an oddly spelled path can't be changed here alone.
 */
export const pages: PageEntry[] = [
  { path: 'pages/remy/remy', title: '我的', ownBar: true, component: () => import('./home/MyPage.vue') },

  // Invitations
  { path: 'pages/remy/set_up', title: '我的激活码', component: () => import('./invitations/ActivationCodePage.vue') },
  { path: 'pages/remy/invitation/index', title: '邀请好友', component: () => import('./invitations/InviteFriendsPage.vue') },
  { path: 'pages/remy/Invite', title: '特邀中心', component: () => import('./invitations/SpecialInvitePage.vue') },

  // Going live, customer service and authorisation
  { path: 'pages/remy/service', title: '我是客服', component: () => import('./services/ServicePage.vue') },
  { path: 'pages/remy/live', title: '我要开播', component: () => import('./services/GoLivePage.vue') },
  { path: 'pages/remy/administration/index', title: '授权提醒', component: () => import('./services/DouyinAccountPage.vue') },

  // Fans and goods of a seller
  { path: 'pages/remy/fans/index', title: '粉丝管理', component: () => import('./sellers/FansPage.vue') },
  { path: 'pages/remy/fans/newly_added', title: '今日新增', component: () => import('./sellers/FansListPage.vue') },
  { path: 'pages/remy/fans/consumption', title: '总计消费', component: () => import('./sellers/FansListPage.vue') },
  { path: 'pages/remy/mySupply/mySupply', title: '我是供应链', component: () => import('./sellers/MySupplyPage.vue') },
  { path: 'pages/remy/mySupply/topGoodsList', title: '销量最高', component: () => import('./sellers/GoodsListPage.vue') },
  {
    path: 'pages/remy/mySupply/goodsList',
    title: '商品列表',
    // The same component as for topGoodsList, which gets no searchable; a change to it shows on
    // both pages.
    component: () => import('./sellers/GoodsListPage.vue'),
    props: { searchable: true },
  },

  // Promotion channels
  {
    path: 'pages/my/statisticsData/statisticsData',
    title: '统计',
    component: () => import('./promotion/StatisticsPage.vue'),
  },
  { path: 'pages/my/channelm/channelm', title: '渠道管理', component: () => import('./promotion/ChannelsPage.vue') },
  {
    path: 'pages/my/addchannelm/addchannelm',
    title: '添加渠道',
    // Adding and changing a channel share this form. Here it gets no edits prop, so it adds.
    component: () => import('./promotion/ChannelFormPage.vue'),
  },
  {
    path: 'pages/my/udpchannelmDetail/udpchannelmDetail',
    title: '修改渠道',
    // Together with edits below, this turns the shared form into the one that changes a channel
    // which exists.
    component: () => import('./promotion/ChannelFormPage.vue'),
    props: { edits: true },
    ofUser: true,
  },
  {
    path: 'pages/my/channelmDetail/channelmDetail',
    title: '渠道详情',
    bar: { buttons: [{ text: '修改' }] },
    // The entry gives the bar's button only its text; what a tap on it does is settled outside
    // this table.
    component: () => import('./promotion/ChannelDetailPage.vue'),
  },

  // Phone top-up
  {
    path: 'pages/mobile/mobileRecharge',
    title: '手机充值',
    ownBar: true,
    component: () => import('./phoneCredit/RechargePage.vue'),
  },
  {
    path: 'pages/mobile/mobileOrder',
    title: '我的订单',
    pullDown: true,
    // The two order lists, this one and pages/mobileCard/order, are the entries with pullDown.
    component: () => import('./phoneCredit/CreditOrdersPage.vue'),
  },
  { path: 'pages/my/broadcast/broadcast', title: '直播上下线', component: () => import('./phoneCredit/BroadcastPage.vue') },
  { path: 'pages/my/record/record', title: '充值记录', component: () => import('./phoneCredit/SampleRecordsPage.vue') },

  // SIM cards
  {
    path: 'pages/mobileCard/package',
    title: '套餐列表',
    bar: { buttons: [{ text: '我的' }] },
    component: () => import('./simCards/PackagesPage.vue'),
  },
  { path: 'pages/mobileCard/cardDetails', title: '套餐详情', component: () => import('./simCards/CardFormPage.vue') },
  {
    path: 'pages/mobileCard/order',
    title: '我的',
    pullDown: true,
    component: () => import('./simCards/CardOrdersPage.vue'),
  },

  // Agreements and the call for city partners
  {
    path: 'pages/sever/sever',
    title: '服务协议',
    // One component shows two agreements, and the text prop chooses between them: registration
    // here, payment for sever2. The privacy policy has a component of its own.
    component: () => import('./agreements/AgreementTextPage.vue'),
    props: { text: 'registration' },
  },
  { path: 'pages/sever/sever1', title: '隐私政策', component: () => import('./agreements/PrivacyPage.vue') },
  {
    path: 'pages/sever/sever2',
    title: '支付协议',
    component: () => import('./agreements/AgreementTextPage.vue'),
    props: { text: 'payment' },
  },
  { path: 'pakagePages/pages/zhao', title: '流量Zubo', component: () => import('./agreements/CityPartnerPage.vue') },
]
