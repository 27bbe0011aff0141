import { computed, reactive, ref, type Ref } from 'vue'
import { openFor } from '../../../host/navigate'
import { onLoad, usePage } from '../../../host/page'
import { confirm } from '../../../host/say'
import { parseJson } from '../../../host/text'
import { useRecord } from '../../../ui/useRecord'
import { $api, ask, commitFor, askRecord } from '../core/api'
import type { Answer } from '../core/request'
import { useCartStore } from '../core/stores/cart'
import type { ShopCoupon } from '../coupon/coupon'
import { standardAddress, type ShopAddress } from '../user/address/address'
import type { ShopInvoiceTitle } from '../user/invoice/invoice'
import type { ShopOrderCalc, ShopOrderPayload } from './order'
import { placeOrder } from './placeOrder'

interface OrderCoupons {
  can_use: ShopCoupon[]
  cannot_use: (ShopCoupon & { cannot_use_msg: string })[]
}

/** The order that the page is opened for: what it holds and costs, the buyer's last choices, and the way to place it. */
export function useOrderDraft() {
  const page = usePage()
  const payload = ref(parseJson<ShopOrderPayload>(page.query.data ?? ''))
  const isScore = payload.value?.order_type === 'score'

  /** Has one of the buyer's records chosen. Who only goes back may have changed or deleted the former one there. */
  async function choose<T extends { id?: number }>(
    path: string,
    load: () => Answer<T[]>,
    former: Ref<T | null | undefined>,
    take: (chosen?: T) => void,
  ) {
    let chosen = await openFor<T>(path)
    const before = former.value
    if (!chosen && before) {
      const records = await ask(load(), [])
      // The buyer may have chosen another meanwhile.
      if (!records || former.value?.id !== before.id) return
      chosen = records.find(({ id }) => id === before.id)
    }
    take(chosen)
  }

  // ---- The address, which an order may have although it needs none. Without a choice it is the standard one.

  /** Null for who has none, nothing while that isn't known. */
  const address = ref<ShopAddress | null>()
  function takeAddress(taken?: ShopAddress | null) {
    address.value = taken
    payload.value!.address_id = taken?.id
  }
  const chooseAddress = () =>
    choose(
      'pages/user/address/list',
      () => $api.user.address.list<ShopAddress[]>(),
      address,
      chosen => {
        takeAddress(chosen)
        void price.refresh()
      },
    )

  // ---- What it costs. After each choice that is unknown until the back end has said it.

  const price = useRecord(async () => {
    if (!isScore && !coupons.value) void loadCoupons()
    const standard = address.value === undefined ? await standardAddress() : undefined
    // The buyer may have chosen one meanwhile.
    if (address.value === undefined) takeAddress(standard)
    return askRecord($api.order.calc<ShopOrderCalc>(payload.value))
  })

  // ---- Coupons and the invoice.

  const coupons = ref<OrderCoupons>()
  async function loadCoupons() {
    const offered = await ask($api.order.coupons<Partial<OrderCoupons>>(payload.value))
    if (offered) coupons.value = { can_use: offered.can_use ?? [], cannot_use: offered.cannot_use ?? [] }
  }
  function takeCoupon(id: number) {
    payload.value!.coupon_id = id
    void price.refresh()
  }

  const invoice = ref<ShopInvoiceTitle>()
  const chooseInvoice = () =>
    choose(
      'pages/user/invoice/list',
      () => $api.user.invoice.list<ShopInvoiceTitle[]>(),
      invoice,
      chosen => {
        invoice.value = chosen
        payload.value!.invoice_id = chosen && (chosen.id ?? 0)
      },
    )

  onLoad(() => payload.value && price.refresh())

  // ---- Placing it.

  /** Paid with points alone. */
  const isExchange = computed(() => isScore && Number(price.data?.pay_fee) === 0)

  async function place() {
    const question = { title: '提示', text: '确定使用积分立即兑换?', cancel: '再想想' }
    if (isExchange.value && !(await confirm(question))) return
    const goOn = (orderSN: string) => {
      if (payload.value!.from === 'cart') void useCartStore().getList()
      page.replace(isExchange.value ? '/pages/pay/result' : '/pages/pay/index', { orderSN })
    }
    await placeOrder(async () => {
      const created = await commitFor($api.order.create<{ order_sn: string }>(payload.value))
      if (created) goOn(created.order_sn)
      return created
    }, goOn)
  }

  return reactive({
    payload,
    isScore,
    isExchange,
    price,
    calc: computed(() => price.data),
    address,
    chooseAddress,
    coupons,
    loadCoupons,
    takeCoupon,
    invoice,
    chooseInvoice,
    place,
  })
}
