import type { Data } from '../../host/client'
import { open } from '../../host/navigate'
import { toast } from '../../host/say'
import type { OpenPage } from '../../host/stack'
import { markOf } from '../../ui/changes'
import type { Outcome } from '../../ui/outcome'
import { paidFromBalance, paidOutside } from '../../ui/paidOutside'
import { commitFor, type Send } from './requests'
import { kept } from './session'

/** What the cashier goes by; its own defaults hold for what is left out. */
export interface CashierRequest {
  /** The order's number, as the route that created it gave it. */
  order_id: string
  /** In yuan. */
  pay_price: string | number
  /** Where the order comes from: with the number it decides how the balance pays, and what follows. */
  from?: 'mall' | 'coin' | 'theatre' | 'groupbuy' | 'channel' | 'ChatGPT' | 'mobile'
  /** What the pay service lists the ways to pay under. */
  paylisttype?: number
  order_type?: number
  /** 1 for goods that need no delivery, "true" for coins. */
  is_virtual?: number | 'true'
  /** Where the back end hears of the payment. */
  backurl?: string
  /** What it is known by however often it is ordered, where nobody buys it twice. */
  thing?: string
}

/** Has an order paid. What follows a payment reaches the opener as an event of `globalEvents`, or when it shows again. */
export const openCashier = (
  { order_id, from, is_virtual, pay_price, backurl, paylisttype, ...more }: CashierRequest,
  openPage: OpenPage['replace'] = open,
) => openPage('pages/order/member-payment', { order_id, from, is_virtual, pay_price, backurl, paylisttype, ...more })

/** The order that a paid feature creates before the cashier opens; two families of routes name it differently. */
type PayOrderTicket = { out_trade_no: string; total_fee: string; backurl?: string } | { order_no: string; price?: string }

interface Selling extends Partial<CashierRequest> {
  /** Nobody buys it twice, such as a membership: who may have paid for it is asked before it is ordered again. */
  once?: boolean
  /** Orders that nobody has paid stay in a list of the user's: who orders again after a lost answer is asked first. */
  listed?: boolean
}

/** Creates an order on its own route and opens the cashier with it, on top of the page unless `openPage` says otherwise. */
export async function payOrder(
  send: Send,
  route: string,
  data: Data,
  { once, listed, ...cashier }: Selling = {},
  openPage?: OpenPage['replace'],
): Promise<Outcome> {
  const thing = once ? markOf([kept.text('user_id'), route, data]) : undefined
  if (thing && ((await paidOutside([thing]).hasPaid()) || (await paidFromBalance(thing).hasPaid()))) {
    toast('付款到账后自动生效，请稍后再看')
    return false
  }
  const ticket = await commitFor<PayOrderTicket>(send, route, data, { again: !listed })
  if (!ticket) return ticket
  const order =
    'order_no' in ticket
      ? { order_id: ticket.order_no, pay_price: ticket.price ?? '' }
      : { order_id: ticket.out_trade_no, pay_price: ticket.total_fee, backurl: ticket.backurl }
  openCashier({ ...order, ...cashier, thing }, openPage)
  return true
}
