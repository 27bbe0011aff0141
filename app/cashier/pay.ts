import { requestPayment } from '../../host/payment'
import { toast } from '../../host/say'

/** What a route answers that pays an order, or prepares its payment. */
export interface PayAnswer {
  /** One order, or all that were paid together. */
  order_id: number | string | (number | string)[]
  /** What the phone's own payment needs to take the rest; absent when the balance paid it all. */
  payment?: { provider: 'wxpay' | 'alipay'; prepared: unknown }
}

/** Completes the payment that an answer stands for. Only true says that the order is paid. */
export async function pay({ payment }: PayAnswer) {
  if (!payment) return true
  const fault = await requestPayment(payment.provider, payment.prepared)
  if (fault) toast(fault.includes('cancel') ? '已取消支付' : '支付失败')
  return !fault
}
