import { computed, reactive, ref } from 'vue'
import { openFor } from '../../../host/navigate'
import { onLoad, usePage } from '../../../host/page'
import { confirm } from '../../../host/say'
import { parseJson } from '../../../host/text'
import { onUnconfirmed } from '../../../ui/outcome'
import { $api, ask, commitFor } from '../core/api'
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

  // ---- What it costs. After each choice that is unknown until the back end has said it.

  const calc = ref<ShopOrderCalc>()
  const price = ref<'asked' | 'known' | 'failed'>('asked')
  let newest = 0
  async function askPrice() {
    const mine = ++newest
    price.value = 'asked'
    const answered = await ask($api.order.calc<ShopOrderCalc>(payload.value))
    if (mine !== newest) return
    calc.value = answered ?? calc.value
    price.value = answered ? 'known' : 'failed'
  }
  onUnconfirmed(askPrice)

  // ---- The address, which an order may have although it needs none.

  const address = ref<ShopAddress>()
  let isAddressKnown = false
  /** Without one, the standard address is taken. */
  async function takeAddress(chosen?: ShopAddress) {
    price.value = 'asked'
    const taken = chosen ?? (await standardAddress())
    isAddressKnown = taken !== undefined
    address.value = taken ?? undefined
    payload.value!.address_id = address.value?.id
    if (isAddressKnown) await askPrice()
    else price.value = 'failed'
  }
  async function chooseAddress() {
    const chosen = await openFor<ShopAddress>('pages/user/address/list')
    if (chosen || !address.value) return takeAddress(chosen)
    // Who only went back may have changed or deleted it there.
    const book = await ask($api.user.address.list<ShopAddress[]>())
    if (book) await takeAddress(book.find(({ id }) => id === address.value?.id))
  }

  // ---- Coupons and the invoice.

  const coupons = ref<OrderCoupons>()
  async function loadCoupons() {
    coupons.value = await ask($api.order.coupons<OrderCoupons>(payload.value))
  }
  function takeCoupon(id: number) {
    payload.value!.coupon_id = id
    void askPrice()
  }

  const invoice = ref<ShopInvoiceTitle>()
  async function chooseInvoice() {
    const chosen = await openFor<ShopInvoiceTitle>('pages/user/invoice/list')
    if (!chosen) return
    invoice.value = chosen
    payload.value!.invoice_id = chosen.id ?? 0
  }

  /** Asks for what is missing. */
  function load() {
    void (isAddressKnown ? askPrice() : takeAddress())
    if (!isScore && !coupons.value) void loadCoupons()
  }
  onLoad(() => payload.value && load())

  // ---- Placing it.

  /** Paid with points alone. */
  const isExchange = computed(() => isScore && Number(calc.value?.pay_fee) === 0)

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
    calc,
    price,
    load,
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
