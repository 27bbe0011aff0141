import { request } from '../../host/http'
import { toast } from '../../host/say'
import { scan } from '../../host/scan'
import { config } from '../shell/config'
import { NO_ANSWER, type ResponseEnvelope } from '../shell/requests'
import { token } from '../shell/session'

/**
 * Has a buyer's voucher written off by who scans it. Their login goes to the main back end alone, and only with an order's
 * number, which every voucher holds: other codes would act in their name.
 */
export async function scanVoucher() {
  const text = await scan()
  if (!text?.startsWith(new URL(`${config.app_url}/`, location.href).href) || !/[?&]order_no=[^&]/.test(text)) return
  // What follows a bare "#" would not be sent.
  const address = `${text.replaceAll('#', '%23')}&token=${encodeURIComponent(token())}`
  const answer = await request(address).catch(() => undefined)
  toast((answer?.body as ResponseEnvelope | undefined)?.msg || NO_ANSWER)
}
