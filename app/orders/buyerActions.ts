import { phaseOf, type MallOrder } from './order'

export type BuyerAction =
  '取消' | '申请取消' | '核销码' | '付款' | '查看物流' | '确认收货' | '申请售后' | '查看退款进度' | '立即评价' | '邀请好友拼单'

/** What a buyer may do with an order of their list, in the order of its buttons. */
export function buyerActions(order: MallOrder): BuyerAction[] {
  const { canPay, isToShip, isPickedUp, isOnItsWay, isCompleted, isRefunded } = phaseOf(order)
  const isFresh = isCompleted && !order.is_comment
  const offered: [BuyerAction, boolean][] = [
    ['取消', canPay],
    ['申请取消', isToShip],
    ['核销码', isToShip && isPickedUp],
    ['付款', canPay],
    ['查看物流', isOnItsWay],
    ['确认收货', isOnItsWay],
    [order.refund ? '查看退款进度' : '申请售后', isFresh],
    ['立即评价', isFresh && !isRefunded],
    ['邀请好友拼单', order.order_source === 30 && order.assemble_status === 10],
  ]
  return offered.filter(([, may]) => may).map(([action]) => action)
}
