import { onShow } from '../../../host/page'
import { confirm, toast } from '../../../host/say'
import { useRecord } from '../../../ui/useRecord'
import { useSubmit } from '../../../ui/useSubmit'
import { _get, _post, askRecord, commit } from '../../shell/requests'
import { kept } from '../../shell/session'
import type { DeliveryAddress } from './address'

/** The address chosen for orders stays as the book has it; one that was deleted is chosen no more. */
function keepChosen(addresses: DeliveryAddress[]) {
  const chosen = kept.value<DeliveryAddress>('address')
  if (chosen)
    kept.set(
      'address',
      addresses.find(({ address_id }) => String(address_id) === String(chosen.address_id)),
    )
}

/** The user's addresses, read each time the page shows, and the way to delete one. */
export function useAddressBook() {
  const book = useRecord(async () => {
    const addresses = await askRecord<DeliveryAddress[]>(_get, 'user.address/lists', {}, { empty: [] })
    if (addresses) keepChosen(addresses)
    return addresses
  })
  onShow(book.refresh)

  const { submit: remove } = useSubmit(async ({ address_id }: DeliveryAddress) => {
    if (!(await confirm({ title: '提示', text: '确认删除此收货地址吗？' }))) return toast('取消操作')
    if (!(await commit(_post, 'user.address/delete', { address_id }, { again: true }))) return
    toast('删除成功')
    book.data = book.data!.filter(other => other.address_id !== address_id)
    // Who goes back to an order before the book has come doesn't have it sent to what was deleted.
    keepChosen(book.data)
    void book.refresh()
  })
  return { book, remove }
}
