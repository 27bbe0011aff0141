import { toast } from '../../host/say'
import { scan } from '../../host/scan'
import { config } from '../shell/config'
import { commit } from '../shell/requests'
import { addressGet } from './requests'

/** What a voucher's address tells; `code` is for the merchants' own scanner. */
const told = ['order_no', 'type', 'user_id', 'verify_code', 'app_id', 'code']

/** The merchants' back office takes changes by GET, too, such as a new task. Its server reads letters that are written as codes. */
const isBackOffice = ({ pathname }: URL) => {
  const path = pathname.replace(/%([0-7]\w)/g, (_, code: string) => String.fromCharCode(parseInt(code, 16)))
  return /\/supplier\//i.test(path)
}

/**
 * Has a buyer's voucher written off by who scans it. Their login goes to the main back end alone, and only with what a
 * voucher tells: other addresses would act in their name.
 */
export async function scanVoucher() {
  // What follows a bare "#" would not be sent.
  const address = (await scan())?.replaceAll('#', '%23')
  if (!address?.startsWith(`${config.app_url}/`)) return
  const url = new URL(address)
  const names = [...url.searchParams.keys()]
  if (isBackOffice(url) || !names.includes('verify_code') || !names.every(name => told.includes(name))) return
  const answer = await commit(addressGet, address)
  if (answer) toast(answer.msg)
}
