/*
 * Lists the screens of the events section for the host, as data without any logic. An entry ties a
 * path to a title and, where needed, to a flag such as `ownBar` or `pullDown`. The path is what
 * identifies a page: the title may be missing, and two different order pages even share one.
 */
import type { PageEntry } from '../../host/registry'

/**
 * Paths have to stay letter for letter as they are, including `detaile`, the capitals in
 * `Write/Write` and the two beginnings `event/pages` and `event/perform`, since pages are opened
 * by this text. A path changed here must be changed wherever it is opened. Before adding an entry,
 * check that its path isn't taken: the list itself doesn't prevent duplicates.
 */
export const pages: PageEntry[] = [
  { path: 'event/pages/index/index', title: 'Zubo赛事', ownBar: true },
  { path: 'event/pages/user/user', title: '选手详情' },
  { path: 'event/pages/user/assistance', title: '助选榜单' },
  { path: 'event/pages/index/rece', title: '报名中心' },
  { path: 'event/pages/procedure/procedure', title: '活动报名', ownBar: true },
  { path: 'event/pages/wantgo/wantgo' },
  { path: 'event/pages/index/webview', ownBar: true },

  // Signing in
  { path: 'event/pages/login/login', title: '登录' },
  { path: 'event/pages/login/name', title: '个人信息' },
  { path: 'event/pages/login/agreement', title: '用户隐私协议' },

  // The visitor's own pages
  { path: 'event/pages/my/my', title: '我的', ownBar: true },
  { path: 'event/pages/my/wallet', title: '我的钱包' },
  { path: 'event/pages/my/invite', title: '我的邀请' },
  { path: 'event/pages/my/logon', title: '邀请注册' },
  { path: 'event/pages/my/share/share' },
  { path: 'event/pages/my/togo/togo', title: '我想去' },
  { path: 'event/pages/my/writeResults/writeResults', title: '核销结果' },

  // Topics
  { path: 'event/pages/subject/index', title: '话题', pullDown: true },
  { path: 'event/pages/subject/detaile', title: '话题详情' },
  { path: 'event/pages/subject/publish', title: '发布' },

  // Tickets
  { path: 'event/pages/ticket/ticket', title: '票夹' },
  { path: 'event/pages/ticket/Write/Write', title: '我的订单' },
  { path: 'event/perform/ticket/ticketQR', title: '票详情' },
  { path: 'event/perform/ticket/ticketOrder', title: '确认订单' },
  { path: 'event/perform/ticket/ticketDetails', title: '立即预定' },
  { path: 'event/perform/ticket/orderDetails', title: '订单详情', ownBar: true },
  { path: 'event/perform/ticket/order', title: '我的订单', ownBar: true },
  { path: 'event/perform/ticket/newView', title: '新增实名观演人' },
  { path: 'event/perform/ticket/chooseTickets', title: '场次选择' },
  { path: 'event/perform/ticket/address', title: '新增收货地址' },
  { path: 'event/perform/ticket/entrance', title: '观赛通道' },

  // Videos
  { path: 'event/perform/video/video' },
  { path: 'event/perform/video/myVideo', title: '我的视频' },
  { path: 'event/perform/video/videoList', title: '视频列表', ownBar: true },
  { path: 'event/perform/video/addVideo', title: '发布视频' },
  { path: 'event/perform/video/videoDetail', title: '视频详情' },
]
