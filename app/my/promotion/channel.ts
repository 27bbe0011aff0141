import { isMobile, plainNumber } from '../../../ui/mobile'
import { parseJson } from '../../../host/text'
import { _get, ask } from '../../shell/requests'

/** A way by which others buy, with a share of the price for its owner. */
export interface PromotionChannel {
  channel_id: number | string
  channel_number?: string
  user_id: number | string
  /** The JSON text of a list of suppliers' ids. */
  supplier_ids: string
  /** Who shares in the commission; empty for nobody. */
  phone: string
  /** The commission in percent; empty for none. */
  radio: number | string
  /** What is said where it is shared. */
  content: string
  image: string
  /** 1 while it is disabled. */
  status: number
  trade_money: number | string
  type?: number | string
  /** Leads to the channel's group chat. */
  url: string
  /** The picture of its share code. */
  qrcode: string
}

/** A channel needn't have one. */
export const commissionOf = ({ radio }: PromotionChannel) => (radio ? `${radio}%` : '无')

export interface ChannelSupplier {
  supplier_id: number
  supplier_name: string
}
/** Back ends know the forms and the detail by different routes. */
export const askSuppliers = (route: 'user.Channel/getSupplierList' | 'user.channel/getSupplierList') =>
  ask<ChannelSupplier[]>(_get, route, {}, { empty: [] })

export function supplierIds({ supplier_ids }: Pick<PromotionChannel, 'supplier_ids'>) {
  const ids = parseJson<unknown>(supplier_ids)
  return Array.isArray(ids) ? ids.map(String) : []
}

/** In the order of the suppliers, whatever the order of the ids. */
export const namesOf = (ids: string[], suppliers: ChannelSupplier[]) =>
  suppliers
    .filter(({ supplier_id }) => ids.includes(String(supplier_id)))
    .map(({ supplier_name }) => supplier_name)
    .join('，')

/** The plain numbers in a text, between commas of one of the two kinds. */
export const phonesIn = (text: string) => (text ? text.split(text.includes('，') ? '，' : ',').map(plainNumber) : [])

const MOST = 10

/** What is wrong with the numbers of those who share in the commission; nothing when there are none. */
export function faultInPhones(text: string) {
  const phones = phonesIn(text)
  if (!phones.every(isMobile)) return '手机号码不正确'
  if (phones.length > MOST) return '手机号数量过多'
  if (new Set(phones).size < phones.length) return '手机号重复'
}

export const phoneHelp = [
  '支持添加多个手机号批量生成渠道，手机号请用“，”分隔',
  '最多支持一次添加10个手机号',
  '请填写已在平台注册的下级手机号、下级可以参与分佣',
  '若不填无下级分佣',
]
export const commissionHelp = ['若不填写分佣比例，则没有下级']
