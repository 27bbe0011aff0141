import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  { path: 'vote/pages/home/home', title: 'Zubo团购', bar: { buttons: [{ text: '我的' }] } },
  { path: 'vote/pages/index/index', title: 'Zubo团购' },
  { path: 'vote/pages/classification/classification', title: 'Zubo团购' },
  { path: 'vote/pages/order/details/details', title: '套餐详情' },
  { path: 'vote/pages/order/details/details_map/details_map', title: '地图' },
  { path: 'vote/pages/order/packageDetails/packageDetails', title: '套餐详情' },
  { path: 'vote/pages/order/details/applicableStore/applicableStore' },
  { path: 'vote/pages/app/download', title: '下载流量Zuboapp' },

  // Orders, vouchers and refunds
  { path: 'vote/pages/order/order', title: '我的订单' },
  { path: 'vote/pages/order/pay/pay', title: '支付' },
  { path: 'vote/pages/order/cancelOrder/cancelOrder', title: '取消订单' },
  { path: 'vote/pages/order/OrderData/OrderData' },

  // Merchants and their clerks
  { path: 'vote/pages/my/my', title: 'Zubo团购' },
  { path: 'vote/pages/merchantSettlement/merchantSettlement', title: '申请入驻' },
  { path: 'vote/pages/my/serviceQualification/serviceQualification', title: '服务资质' },
  { path: 'vote/pages/my/salesclerk/salesclerk' },

  // Mall orders and their payment
  { path: 'vote/pages/order/member-payment', title: '收银台' },
  { path: 'vote/pages/order/myorder', title: '我的订单' },
  { path: 'vote/pages/order/cashier', title: '收银台' },
  { path: 'vote/pages/order/pay/paywebview/paywebview', title: '收银台' },
  { path: 'vote/pages/pay/success', title: '支付成功' },
  { path: 'vote/pages/pay/ad', title: 'ad' },
]
