import { oneOf } from './standIn'

/*
 * Payments that an app on the phone takes. A browser has none: while developing, a list of all that can come of one
 * stands in, and in a build for users it fails.
 */

type Outcome = 'success' | 'cancel' | 'fail'

/** What the back end prepared holds the address of its payment page, which takes a payment by POST. */
async function payAt(prepared: unknown) {
  const [address] = /https?:[^"]+/.exec(JSON.stringify(prepared)) ?? []
  if (address) await fetch(address, { method: 'POST' })
}

export async function takePayment(title: string, prepared: unknown): Promise<Outcome> {
  const { outcome } = await oneOf<{ outcome: Outcome }>(title, [
    { name: '支付成功', outcome: 'success' },
    { name: '取消支付', outcome: 'cancel' },
    { name: '支付失败', outcome: 'fail' },
  ])
  if (outcome === 'success') await payAt(prepared)
  return outcome
}

const providers = {
  wxpay: { title: '微信支付', cancel: 'requestPayment:fail cancel' },
  alipay: { title: '支付宝支付', cancel: 'requestPayment:fail [paymentAlipay:62001]user cancel' },
}

/** Has the phone pay what a back end prepared. Says why it didn't, and nothing when it did. */
export async function requestPayment(provider: keyof typeof providers, prepared: unknown) {
  const { title, cancel } = providers[provider]
  return { success: '', cancel, fail: 'requestPayment:fail' }[await takePayment(title, prepared)]
}
