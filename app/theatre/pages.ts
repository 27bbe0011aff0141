import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  // Drama tab and player
  {
    path: 'pages/vdplay/tvplay',
    ownBar: true,
    overlays: [
      { id: 'tvcommentbox', layer: 4 },
      { id: 'tvinputbox', layer: 5 },
      { id: 'tvEpisode', layer: 6 },
    ],
  },
  { path: 'pages/vdplay/tv', title: '小剧场', ownBar: true, pullDown: true },

  // Club home, lists and players
  { path: 'pages/client/tuan/ss', title: '搜索列表', bar: { search: { placeholder: '请输入关键字' } } },
  { path: 'pages/client/tuan/zjgk', title: '观看历史' },
  { path: 'pages/client/tuan/zjjl', title: '我的追剧' },
  { path: 'pages/client/tuan/wdxh', title: '我的喜欢' },
  { path: 'pages/client/index', title: 'Zubo剧场', bar: { buttons: [{ text: '我的' }] } },
  {
    path: 'pages/client/video',
    title: '测试',
    ownBar: true,
    overlays: [{ id: 'comment', layer: 1 }, { id: 'input-box', layer: 2 }],
  },
  { path: 'pages/client/tuan/index', title: '全部列表', bar: { search: { placeholder: '请输入搜索内容' } } },
  { path: 'pages/client/tuan/list', title: '详情' },
  { path: 'pages/client/tuan/detail', bar: { look: 'clear' } },
  { path: 'pages/client/tuan/info', title: '详情' },
  { path: 'pages/client/tuan/infotp', title: '壁纸图片', ownBar: true },
  { path: 'pages/client/tuan/buy', title: '下单' },
  { path: 'pages/client/tuan/share', title: '顾问分享特惠福利' },
  { path: 'pages/theatre/detail', bar: { look: 'clear' } },

  // Member centre
  { path: 'pages/client/shop', title: '官方商城' },
  { path: 'pages/client/mytuandui', title: '我的团队' },
  { path: 'pages/client/member/tx', title: '提现', bar: { buttons: [{ text: '提现记录' }] } },
  { path: 'pages/client/member/txjl', title: '提现记录' },
  { path: 'pages/client/mendian', title: '切换门店' },
  { path: 'pages/client/member/index', title: '个人中心' },
  { path: 'pages/client/member/info', title: '生日设置' },
  { path: 'pages/client/member/birthday', title: '生日礼包记录' },
  { path: 'pages/client/member/feedback', title: '问题反馈' },
  { path: 'pages/client/member/address', title: '收货地址' },
  { path: 'pages/client/member/addressform', title: '地址管理' },

  // VIP card, coins and points
  { path: 'pages/client/vipcard/index', title: '会员卡详情' },
  { path: 'pages/client/vipcard/vipcm', title: '会员升级' },
  { path: 'pages/client/vipcard/recharge', title: '余额充值' },
  { path: 'pages/client/vipcard/fxlog', title: '明细' },
  { path: 'pages/client/vipcard/moneylog', title: '余额明细' },
  { path: 'pages/client/vipcard/integrallog', title: '我的积分' },
  { path: 'pages/client/vipcard/integraldh', title: '积分兑换' },
  { path: 'pages/client/vipcard/adviser', title: '专属顾问' },
  { path: 'pages/client/vipcard/adviserchange', title: '更换顾问' },

  // Points shop
  { path: 'pages/client/integral/index', title: '积分商城' },
  { path: 'pages/client/integral/list', title: '列表', bar: { search: { placeholder: '国产、日韩' } } },
  { path: 'pages/client/integral/tuan', title: '特惠套餐兑换详情' },
  { path: 'pages/client/integral/goods', title: '商品兑换详情' },
  { path: 'pages/client/integral/exchange', title: '兑换下单' },
  { path: 'pages/client/integral/role', title: '赚积分' },

  // Orders
  { path: 'pages/client/order/index', title: '订单中心' },
  { path: 'pages/client/order/card', title: '次卡订单详情' },
  { path: 'pages/client/order/tuan', title: '特惠套餐订单详情' },
  { path: 'pages/client/order/integraltuan', title: '积分兑换特惠套餐订单' },
  { path: 'pages/client/order/integralcoupon', title: '积分兑换优惠券订单' },
  { path: 'pages/client/order/integralgoods', title: '积分兑换商品订单' },
  { path: 'pages/client/order/comment', title: '订单评价' },

  // Personal data and about
  { path: 'pages/set/grzl/grzl', title: '个人资料' },
  { path: 'pages/set/gywm/gywm', title: '关于我们' },
  { path: 'pages/set/grzl/modname/modname', title: '修改姓名' },
  { path: 'pages/set/grzl/nc/nc', title: '修改昵称' },
  { path: 'pages/set/grzl/wx/wx', title: '修改微信号' },
]
