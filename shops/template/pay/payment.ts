/*
 * Takes an order from the chosen way of paying to its outcome. pay() picks an action by container
 * and way, has the back end prepare the payment and hands the prepared data to that action. The
 * outcome is success, fail or elsewhere, the last when the buyer pays on a page outside. Nothing
 * at all covers a cancel, a refusal and a lost answer alike, so a caller who must tell them apart
 * has to read the order again.
 */
import { writeAddress } from '../../../host/address'
import { copyText } from '../../../host/copyText'
import { requestPayment } from '../../../host/payment'
import { confirm, toast } from '../../../host/say'
import { weChatKit, type WeChatPayment } from '../../../host/weChatKit'
import { paidOutside } from '../../../ui/paidOutside'
import { $api } from '../core/api'
import { kept } from '../core/kept'
import { $platform, type Container } from '../core/platform'
import { useProvider } from '../core/providers'
import { leaveShop } from '../core/router'
import { useUserStore } from '../core/stores/user'

export type OrderType = 'goods' | 'recharge'

interface Payment {
  payment: string
  orderType: OrderType
  orderSN: string
}

type PayState = 'success' | 'fail'

/** Has a prepared order paid. Tells how that ended, and nothing when the user cancelled. */
type Action = (payData: never, payment: Payment) => Promise<PayState | 'elsewhere' | void>

const CANCELLED = '支付已手动取消'

/** Where payment pages return to; they don't say what came of the payment. */
const returnAddress = (payment: Payment) =>
  encodeURIComponent(`${location.href.split('#')[0]}#${writeAddress('pages/pay/result', { ...payment })}`)

const wechatOfficialAccountPay: Action = async (payData: WeChatPayment) => {
  const outcome = await weChatKit.wxpay(payData)
  if (outcome !== 'cancel') return outcome
  toast(CANCELLED)
}

const payAt = async (address: string, { orderSN }: Payment) =>
  (await paidOutside([orderSN], leaveShop).payAt(address)) ? 'elsewhere' : undefined

/**
 * Appended with an ampersand, so h5_url must already carry a query.
 */
const wechatWapPay: Action = async ({ h5_url }: { h5_url: string }, payment) =>
  payAt(`${h5_url}&redirect_url=${returnAddress(payment)}`, payment)

/**
 * The address has to end in an open parameter, such as to=, because only the encoded value is
 * added.
 */
const redirectPay: Action = async (address: string, payment) => payAt(address + returnAddress(payment), payment)

const copyPayLink: Action = async (link: string) => {
  const question = { title: '支付宝支付', text: '复制链接到外部浏览器', confirm: '复制链接' }
  if (await confirm(question)) await copyText(link)
}

/** The phone's own payment. A cancel is told in `words`. */
const phonePay =
  (provider: 'wxpay' | 'alipay', words?: string): Action =>
  async (payData: unknown) => {
    // An empty result means paid. Otherwise the ending decides: a text ending in cancel yields
    // nothing, any other yields fail.
    const failure = await requestPayment(provider, payData)
    if (!failure) return 'success'
    if (!failure.endsWith('cancel')) return 'fail'
    if (words) toast(words)
  }

/** The back end has taken the balance, or noted that the buyer pays on delivery. */
const paidAlready: Action = async () => 'success'

const common = { money: paidAlready, offline: paidAlready }

const actions: Record<Container, Record<string, Action | undefined>> = {
  WechatOfficialAccount: { ...common, wechat: wechatOfficialAccountPay, alipay: redirectPay },
  WechatMiniProgram: { ...common, wechat: phonePay('wxpay', CANCELLED), alipay: copyPayLink },
  App: { ...common, wechat: phonePay('wxpay'), alipay: phonePay('alipay', CANCELLED) },
  H5: { ...common, wechat: wechatWapPay, alipay: redirectPay },
}

/** Pays an order in the way that its buyer chose. */
export async function pay(chosen: Payment): Promise<PayState | 'elsewhere' | void> {
  const { orderSN, payment } = chosen
  const action = actions[$platform.name][payment]
  if (!action) return toast('暂不支持该支付方式')
  const openid = kept.text('openid') || undefined
  const prepay = payment === 'money' ? $api.pay.prepay : $api.pay.prepare
  const answer = await prepay<{ pay_data: never }>({ order_sn: orderSN, payment, openid })
  if (!answer) return
  // Must come before the general check below, which would end without a word. After binding, that
  // check still ends this attempt, so the buyer has to pay anew.
  if (answer.error === -1 && answer.msg.endsWith('miss_openid')) {
    const question = { title: '微信支付', text: '请先绑定微信再使用微信支付' }
    if (await confirm(question)) await useProvider().bind()
  }
  if (answer.error !== 0) return
  const payState = await action(answer.data?.pay_data as never, chosen)
  // Not awaited, so a slow update doesn't hold up the result. It also runs after fail and
  // elsewhere.
  if (payState) void useUserStore().updateUserData()
  return payState
}
