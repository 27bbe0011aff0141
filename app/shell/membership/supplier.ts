import { computed, onUnmounted, ref } from 'vue'
import { open } from '../../../host/navigate'
import { onShow } from '../../../host/page'
import { toast } from '../../../host/say'
import { oneAtATime, useSubmit } from '../../../ui/useSubmit'
import { globalEvents } from '../buses'
import { payOrder, type CashierRequest } from '../payOrder'
import { _get, _post, ask, commitFor } from '../requests'

/** What a user is towards the supply chains and shops: 1 and 2 supply them, 3 runs shops for merchants, 4 sells on. */
export type SupplierMembershipType = 1 | 2 | 3 | 4

/** What somebody tells of their business before a membership takes effect. */
export interface SupplierApplication {
  /** 0 under review, 1 approved, 2 rejected. */
  status: number
  /** Why it was rejected. */
  content: string
}

/** A membership as of now, asked for each time the page shows, and the way to buy it. */
export function useSupplierMembership(type: SupplierMembershipType, cashier?: Partial<CashierRequest>) {
  const status = ref<{ is_pay: number; end_time: string }>()
  const application = ref<SupplierApplication | null>(null)
  const active = computed(() => Number(status.value?.is_pay) === 1)

  async function load() {
    const [paid, applied] = await Promise.all([
      ask<{ is_pay: number; end_time: string }>(_get, 'supplier.Apply/isPay', { type }),
      ask<{ detail: SupplierApplication | null }>(_get, 'supplier.Apply/detail', { type }),
    ])
    if (paid) status.value = paid.data
    if (applied) application.value = applied.data.detail
  }
  let loading = Promise.resolve()
  onShow(() => void (loading = load()))

  /** The phone may know of a payment before the back end does. */
  let isPaid = false
  onPaid(() => (isPaid = true))

  const { submit: buy, busy } = useSubmit(async () => {
    // Nobody pays twice, however early they tap.
    await loading
    if (!status.value) await load()
    if (!status.value) return
    if (isPaid || active.value || application.value) return toast('请勿重复购买')
    const setting = await commitFor<{ pay_type: { pay_id: number }[] }>(_get, 'supplier.Apply/getPaySetting')
    if (!setting) return
    const { pay_id } = setting.data.pay_type[type - 1]!
    await payOrder(_post, 'supplier.Apply/createOrder', { pay_id }, { from: 'channel', ...cashier })
  })

  return { status, application, active, buy, busy }
}

/** Runs when the cashier has taken a payment for a membership. */
export const onPaid = (run: () => void) => onUnmounted(globalEvents.on('paySuccess', run))

/** Leads to the form of an application, or to where it stands. A merchant's own shop has the type 0. */
export function openApplication(
  type: SupplierMembershipType | 0,
  application: SupplierApplication | null,
  approved: () => void,
) {
  if (!application) open('pages/live/supply/supplychain', { type })
  else if (application.status === 0) {
    toast('商户审核中!')
    open('pages/live/supply/mysupply', { type })
  } else if (application.status === 1) approved()
  else if (application.status === 2) open('pages/live/supply/supplychain', { type, content: application.content })
  else toast('请联系客服')
}

/** The same for the user's own shop. */
export const { submit: openOwnShop } = oneAtATime(async () => {
  const answer = await ask<{ detail: SupplierApplication | null }>(_get, 'supplier.Apply/detail', { type: 0 })
  if (answer) openApplication(0, answer.data.detail, () => open('pages/live/supply/mysupply', { type: 0 }))
})
