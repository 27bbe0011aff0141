import { computed, ref, watch } from 'vue'
import { usePage } from '../../../host/page'
import { showLoading, toast } from '../../../host/say'
import { isAsSeen, useRecord } from '../../../ui/useRecord'
import { useSubmit } from '../../../ui/useSubmit'
import type { DeliveryAddress } from '../../member'
import type { Coupon } from '../coupons/coupon'
import { _get, _post, askRecord, commitFor, present, type MaybeEmpty } from '../../shell/requests'
import type { CartLine } from '../buying/cart'
import { placeOrder } from '../buying/placeOrder'
import type { PickupStore } from '../pickUp/store'

/** How the goods reach the buyer. */
export const EXPRESS = 10
export const PICK_UP = 20
export const NO_DELIVERY = 30

/** What the buyer decides for one shop. An id is 0 for none. */
interface ShopChoice {
  coupon_id: number
  delivery: number
  store_id: number
  remark: string
}

/** A shop's part of the order. Amounts are in yuan. */
export interface ShopPart {
  shop_supplier_id: number
  supplier: { name: string }
  productList: (CartLine & {
    /** 1: a member price applies. */
    is_user_grade: number
    grade_product_price?: string
    product_reduce_money: string
  })[]
  orderData: {
    coupon_id: number
    delivery: number
    deliverySetting: (number | string)[]
    extract_store: MaybeEmpty<PickupStore>
    express_price: number | string
    couponList: CouponList
    coupon_money: string
    reduce: MaybeEmpty<{ active_name: string; reduced_price: string }>
    points_money: string
    points_num: number
    order_total_price: string
    order_pay_price: string
  }
}

/** A list, or a record of coupons by their ids. */
type CouponList = Coupon[] | Record<string, Coupon> | undefined
export const couponsOf = (list: CouponList) => Object.values(list ?? {})

interface OrderPreview {
  orderInfo: {
    orderData: {
      exist_address: boolean
      address: MaybeEmpty<DeliveryAddress>
      coupon_list: CouponList
      coupon_id_sys: number
      is_coupon: number | boolean
      coupon_money_sys: string
      product_reduce_money: string | number
      is_use_points: number | boolean
      /** 1: paid in points only. */
      force_points: number
      points_money: string | number
      order_total_price: string
      order_pay_price: string | number
    }
    supplierList: ShopPart[]
  }
}

/** Where each kind of order is asked about and placed, and what of the page's query says what is ordered. */
const kinds: Record<string, { route: string; fields: string[] }> = {
  buy: { route: 'order.order/buy', fields: ['product_id', 'product_num', 'product_sku_id'] },
  cart: { route: 'order.order/cart', fields: ['cart_ids'] },
  points: {
    route: 'plus.points.order/buy',
    fields: ['point_product_id', 'product_sku_id', 'point_product_sku_id', 'product_num'],
  },
  seckill: {
    route: 'plus.seckill.order/buy',
    fields: ['num', 'seckill_product_id', 'product_sku_id', 'seckill_product_sku_id', 'product_num'],
  },
  bargain: {
    route: 'plus.bargain.order/buy',
    fields: ['bargain_product_id', 'product_sku_id', 'bargain_product_sku_id', 'bargain_task_id'],
  },
  assemble: {
    route: 'plus.assemble.order/buy',
    fields: ['assemble_product_id', 'product_sku_id', 'assemble_product_sku_id', 'product_num', 'assemble_bill_id'],
  },
}

const [FROM_BALANCE, FROM_OUTSIDE] = [10, 20]
/** The back end chooses the platform's coupon by itself. */
const ANY_COUPON = -1

/** An order at one or more shops: what it costs as the buyer chooses, and the way to the cashier. */
export function useShopOrder() {
  const page = usePage()
  const { order_type = '', room_id, ...query } = page.query
  const kind = kinds[order_type]
  const ordered = Object.fromEntries(kind?.fields.map(name => [name, query[name] ?? (name === 'cart_ids' ? 0 : undefined)]) ?? [])

  /** By the shops' ids; nothing until the first preview proposes them. */
  const choices = ref<Record<string, ShopChoice>>({})
  const coupon_id = ref(ANY_COUPON)
  const usesPoints = ref(true)
  let pay_type = FROM_OUTSIDE
  /** The delivery chosen last, and the shop whose delivery was looked at last. */
  const latest = { delivery: EXPRESS, store_id: 0 }

  const chosen = () => ({ ...ordered, coupon_id: coupon_id.value, is_use_points: Number(usesPoints.value) })

  const preview = useRecord(async () => {
    if (!kind) return
    showLoading()
    const supplier = Object.keys(choices.value).length ? choices.value : undefined
    const params = { ...chosen(), ...latest, pay_source: 'app', supplier }
    return (await askRecord<OrderPreview>(_get, kind.route, { params }))?.orderInfo
  })

  watch(
    () => preview.data,
    order => {
      if (!order) return
      coupon_id.value = order.orderData.coupon_id_sys
      if (Number(order.orderData.order_pay_price) === 0) pay_type = FROM_BALANCE
      for (const { shop_supplier_id, orderData } of order.supplierList) {
        const { coupon_id: ofShop, delivery, extract_store } = orderData
        const store_id = (delivery === PICK_UP && present(extract_store)?.store_id) || 0
        choices.value[shop_supplier_id] ??= { coupon_id: ofShop, delivery, store_id, remark: '' }
      }
    },
  )

  /** Takes a coupon of a shop, or of the platform; 0 takes none. */
  function takeCoupon(id: number, shop?: ShopPart) {
    if (shop) choices.value[shop.shop_supplier_id]!.coupon_id = id
    else coupon_id.value = id
    return preview.refresh()
  }

  /** The back end hears which shop's delivery is being chosen, and offers its store. */
  function askDelivery(shop: number) {
    latest.store_id = shop
    return preview.refresh()
  }

  function deliver(shop: number, delivery: number, store_id: number) {
    latest.delivery = delivery
    Object.assign(choices.value[shop]!, { delivery, store_id })
    return askDelivery(shop)
  }

  function usePoints(uses: boolean) {
    usesPoints.value = uses
    return preview.refresh()
  }

  const { submit, busy } = useSubmit(async () => {
    if (!kind || !preview.data) return
    const { orderData } = preview.data
    // Nobody orders at a price that they haven't seen.
    if (!(await isAsSeen(preview))) return
    if (!orderData.exist_address) return toast('请选择配送地址')
    await placeOrder(async () => {
      showLoading('加载中', { masks: true })
      const params = { ...chosen(), supplier: choices.value, pay_type, room_id: room_id || 0 }
      const answer = await commitFor<{ order_id: (number | string)[] }>(
        _post,
        kind.route,
        { params },
        // The first try may have spent the coupon that was chosen.
        { same: ordered },
      )
      // Who comes back from the cashier has ordered these goods already.
      if (answer) page.replace('pages/order/cashier', { order_type: 10, order_id: answer.order_id.join(',') })
      return answer
    }, page.replace)
  })

  return {
    preview,
    choices,
    coupon_id,
    usesPoints,
    onlyPoints: computed(() => preview.data?.orderData.force_points === 1),
    takeCoupon,
    askDelivery,
    deliver,
    usePoints,
    submit,
    isPlacing: busy,
    /** Also while prices are renewed. */
    busy: computed(() => busy.value || (!preview.isCurrent && !preview.failed)),
  }
}
