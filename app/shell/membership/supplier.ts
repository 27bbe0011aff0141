import { computed, onUnmounted } from 'vue'
import { open } from '../../../host/navigate'
import { onShow } from '../../../host/page'
import { showLoading, toast } from '../../../host/say'
import { currentOf, useRecord } from '../../../ui/useRecord'
import { useLookup, useSubmit } from '../../../ui/useSubmit'
import { globalEvents } from '../buses'
import { payOrder, type CashierRequest } from '../payOrder'
import { _get, _post, ask, askQuietly, askRecord } from '../requests'

/** What a user is towards the supply chains and shops: 1 and 2 supply them, 3 runs shops for merchants, 4 sells on. */
type SupplierMembershipType = 1 | 2 | 3 | 4

/** A merchant's own membership. Some back ends sell it without telling who has it. */
const SVIP = 0
const NONE = { is_pay: 0, end_time: '' }

/** What somebody tells of their business before a membership takes effect. */
export interface SupplierApplication {
  /** 0 under review, 1 approved, 2 rejected. */
  status: number
  /** Why it was rejected. */
  content: string
}

/** A yearly membership as of now, asked for each time the page shows. */
export function useMembership(type: SupplierMembershipType | typeof SVIP) {
  /** The phone may know of a payment before the back end does. */
  let isPaid = false
  onPaid(() => (isPaid = true))
  const status = useRecord(async () => {
    const question = ['supplier.Apply/isPay', { type }] as const
    const data = await (type === SVIP ? askQuietly(_get, ...question, NONE) : askRecord(_get, ...question, { empty: NONE }))
    if (Number(data?.is_pay) === 1) isPaid = false
    return data
  })
  onShow(status.refresh)
  /** Nothing until it is known. */
  const isActive = computed(() => status.data && Number(status.data.is_pay) === 1)
  /** A way to handle taps for members alone. Who can't be told from one isn't taken for another: they have read why. */
  const membersOnly = (others: () => unknown) =>
    useLookup(
      async (act: () => unknown) => {
        if (isActive.value === undefined) {
          showLoading()
          await status.refresh()
        }
        return isActive.value === undefined ? undefined : isActive.value ? act : others
      },
      run => run(),
    ).submit
  /** Its last day, where one is told. */
  const until = computed(() => (isActive.value && status.data!.end_time) || '')

  /** Buys it by the order that `order` makes. */
  const purchase = (order: () => Promise<unknown>) =>
    useSubmit(async () => {
      // Nobody pays twice, however early they tap.
      await status.refresh()
      if (status.failed && type !== SVIP) return
      if (isPaid || isActive.value) return toast('请勿重复购买')
      await order()
    })
  return { isActive, membersOnly, until, purchase }
}

const PAY_SETTING = 'supplier.Apply/getPaySetting'
/** The suppliers' memberships in the order of their types, with their price in yuan where the back end tells it. */
interface PaySetting {
  pay_type: { pay_id: number; money?: number | string }[]
}

/** What a year of it costs; nothing where only the order tells. */
export const priceOf = async (type: SupplierMembershipType) =>
  (await askQuietly<PaySetting>(_get, PAY_SETTING))?.pay_type[type - 1]?.money

/** Lapsed is what has run out. */
export type MembershipState = 'none' | 'active' | 'lapsed'

/** A supplier's membership, with what its member has told of the business. */
export function useSupplierMembership(type: SupplierMembershipType, cashier?: Partial<CashierRequest>) {
  const { isActive, membersOnly, until, purchase } = useMembership(type)
  const { submit: buy, busy } = purchase(async () => {
    const setting = await ask<PaySetting>(_get, PAY_SETTING)
    if (!setting) return
    const { pay_id } = setting.pay_type[type - 1]!
    await payOrder(_post, 'supplier.Apply/createOrder', { pay_id }, { from: 'channel', once: true, ...cashier })
  })
  const applied = useRecord(() => askRecord<Applied>(...applicationFor(type)))
  onShow(applied.refresh)
  // Only members can tell of their business.
  const state = computed<MembershipState | undefined>(() => {
    if (isActive.value) return 'active'
    if (isActive.value === undefined || !applied.data) return undefined
    return applied.data.detail ? 'lapsed' : 'none'
  })
  return { until, state, membersOnly, buy, busy }
}

interface Applied {
  detail?: SupplierApplication
}
const applicationFor = (type: SupplierMembershipType | 0) => [_get, 'supplier.Apply/detail', { type }] as const

/** Runs when the cashier has taken a payment for a membership. */
export const onPaid = (run: () => void) => onUnmounted(globalEvents.on('paySuccess', run))

/** Leads to the form of an application, or to where it stands. A merchant's own shop has the type 0. */
export function openApplication(type: SupplierMembershipType | 0, application: Applied['detail'], approved: () => void) {
  if (!application) open('pages/live/supply/supplychain', { type })
  else if (application.status === 0) {
    toast('商户审核中!')
    open('pages/live/supply/mysupply', { type })
  } else if (application.status === 1) approved()
  else if (application.status === 2) open('pages/live/supply/supplychain', { type, content: application.content })
  else if (type) toast('请联系客服')
}

/** A tap that leads on by what the user has told of their business: who couldn't be told from a newcomer isn't led anywhere. */
export const useApplication = <Given extends unknown[]>(
  type: SupplierMembershipType | 0,
  leadOn: (application: Applied['detail'], ...given: Given) => unknown,
) =>
  useLookup(
    async (...given: Given) => {
      showLoading()
      const answer = await ask<Applied>(...applicationFor(type))
      return answer && { ...answer, given }
    },
    ({ detail, given }) => leadOn(detail, ...given),
  )

/**
 * The same for the user's own shop, by what is known since the page has shown: who has one gets to the page that it is wanted
 * for.
 */
export function useOwnShop() {
  const applied = useRecord(() => askRecord<Applied>(...applicationFor(0), { empty: {} }))
  onShow(applied.refresh)
  return useLookup(
    async (page?: string) => {
      const current = await currentOf(applied)
      return current && { ...current, page }
    },
    ({ detail, page = 'pages/live/supply/mysupply?type=0' }) => openApplication(0, detail, () => open(page)),
  )
}
