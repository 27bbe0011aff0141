import { createClient } from '../../../host/client'
import type { PayableOrder } from '../../template/order/order'
import type { PayMethod } from '../../template/pay/methods'

const payServiceUrl = import.meta.env.VITE_PAY_URL ?? ''
/** Where the pictures of the methods lie. */
const ossBaseUrl = import.meta.env.VITE_TAKEAWAY_IMAGE_URL ?? ''

interface PayMethodEntry {
  title: string
  /** Path of a picture. */
  image: string
  /** "ye" pays from the balance, else the address of a payment page. */
  url: string
}

/** What the pay service lists orders of this shop under. */
const PAY_LIST_TYPE = 7

const payService = createClient({ address: route => payServiceUrl + route, body: 'form' })

/** How the pay service lets an order be paid; nothing when it can't be asked. */
export async function payMethods({ order_sn, pay_fee }: PayableOrder): Promise<PayMethod[]> {
  const query = { type: PAY_LIST_TYPE, order_no: order_sn, price: pay_fee }
  const answer = await payService('GET', '/api/pay/index', query).catch(() => undefined)
  const { data } = (answer?.body ?? {}) as { data?: PayMethodEntry[] }
  // An empty list may come as an empty record.
  return Object.values(data ?? []).map(({ title, image, url }) => ({
    title,
    icon: ossBaseUrl + image,
    ...(url === 'ye' ? { value: 'money' } : { value: url, address: url }),
  }))
}
