import { createClient } from '../../host/client'
import { config } from '../shell/config'

/** A way to pay, as the pay service offers it. */
interface PayChannel {
  /** 0 or absent: it has no payment page. */
  pay_id?: number
  title: string
  /** Path of its icon. */
  image: string
}

/** What the pay service knows an order by. */
interface PayQuery extends Record<string, unknown> {
  /** The kind of purchase. */
  type: string | number
  order_no: string
  price: string
}

const payService = createClient({ address: route => config.payServiceUrl + route, body: 'form' })

async function askPayService<T>(route: string, query: PayQuery) {
  const answer = await payService('GET', `/api/pay/${route}`, query).catch(() => undefined)
  return (answer?.body as { data?: T } | undefined)?.data
}

/** The ways to pay an order, in the service's order; nothing when it can't be asked. */
export async function payChannels(query: PayQuery) {
  const rows = await askPayService<PayChannel[]>('index', query)
  return rows?.map((row, value) => ({ ...row, value, icon: config.imgUrl + row.image }))
}

/** The address where an order is paid that way. */
export const payLink = (query: PayQuery, pay_id: number) => askPayService<string>('payLink', { ...query, pay_id })
