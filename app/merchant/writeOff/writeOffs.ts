import { onShow } from '../../../host/page'
import { toast } from '../../../host/say'
import { maskMobile } from '../../../ui/mobile'
import { usePagedList } from '../../../ui/usePagedList'
import { _get, _post, askPage, commit } from '../../shell/requests'

/** A voucher that a merchant took. */
interface WriteOffRecord {
  desc: string
  create_time: string
  mobile: string
  avatarUrl: string
  storeName: string
  set_meal_title: string
}

/** The vouchers that were written off, the last first. */
export function useWriteOffs() {
  const list = usePagedList(
    // Two vouchers may be taken from one customer in the same second.
    (record: WriteOffRecord) => record,
    async page => {
      const sent = await askPage<WriteOffRecord>(_get, 'omtp.order/list', { page, list_rows: 15 })
      const masked = ({ desc, mobile, ...record }: WriteOffRecord) => ({
        ...record,
        desc: maskMobile(desc),
        mobile: maskMobile(mobile),
      })
      return sent && { ...sent, rows: sent.rows.map(masked) }
    },
  )
  onShow(list.refresh)
  return list
}

/** The voucher that a scanned text stands for: its code and the order's number lie between two "#" each. */
export function readVoucher(text = '') {
  const [code, order] = [...text.matchAll(/#([^#]+)#/g)]
  if (text.includes('omtp://verify_code') && code && order) return { verify_code: code[1], order_no: order[1] }
}

/** A voucher's code is enough; a scanned one also names the order. It is the same voucher whichever way it comes again. */
export async function writeOff(voucher: { verify_code?: string; order_no?: string }) {
  const answer = await commit(_post, 'omtp.order/verify', voucher, { same: voucher.verify_code })
  if (answer) toast(answer.msg, { icon: 'success' })
}
