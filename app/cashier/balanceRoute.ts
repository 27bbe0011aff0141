interface PaidOrder {
  order_id: string
  from: string
}

const numbered =
  (mark: string) =>
  ({ order_id }: PaidOrder) =>
    order_id.includes(mark)
const cameFrom =
  (origin: string) =>
  ({ from }: PaidOrder) =>
    from === origin

/** The routes that take a payment from the balance, and what each calls the order's number. */
const routes: [is: (order: PaidOrder) => boolean, route: string, number: string][] = [
  [cameFrom('mobile'), 'yrApi/balancePay', 'order_no'],
  [cameFrom('ChatGPT'), 'plus.chatgpt.Chatgpt/balancePay', 'out_trade_no'],
  [numbered('VIP'), 'user.vip/balancePay', 'order_no'],
  [numbered('DSDZ'), 'supplier.leader/balancePay', 'order_no'],
  [numbered('SU'), 'supplier.Apply/balancePay', 'out_trade_no'],
  [cameFrom('coin'), 'tcoin.gcoin/balancePay', 'order_id'],
  [() => true, 'order.order/balancePay', 'order_id'],
]

/** The first route that fits, with the order in its words. */
export function balanceRoute(order: PaidOrder) {
  const [, route, number] = routes.find(([is]) => is(order))!
  return { route, data: { [number]: order.order_id } }
}
