import { cdn } from '../core/url'
import type { ShopOrder, ShopOrderItem } from '../order/order'

interface ChatGoodsItem {
  id: number
  title: string
  image: string
  price: string | string[]
  stock?: number
  subtitle?: string
}

export interface ChatOrderItem extends Pick<ShopOrder, 'id' | 'order_sn' | 'create_time' | 'pay_fee' | 'status_text'> {
  items: (Pick<ShopOrderItem, 'goods_id' | 'goods_title' | 'goods_image' | 'goods_price'> & { goods_num?: number })[]
}

/** What a message says; a text may hold emoji names, and markup unless a customer typed it. */
type Said =
  | { message_type: 'system' | 'text'; message: string }
  /** The stored path of a picture. */
  | { message_type: 'image'; message: string }
  | { message_type: 'goods'; message: ChatGoodsItem }
  | { message_type: 'order'; message: ChatOrderItem }

interface Sender {
  avatar?: string
}

/** A message as the chat server sends it. */
export type ChatWireMessage = Said & {
  id: number
  sender_identify: 'customer' | 'customer_service'
  sender?: Sender
  /** In seconds. */
  create_time: number
}

/** A suggested question. */
export interface ChatQuestion {
  id: number
  title: string
}

/** What the customer writes, sends or taps. */
export type ChatInput =
  | { mode: 'text'; content: { text: string }; customData?: { question_id: number } }
  | { mode: 'image'; content: { url: string; path: string } }
  | { mode: 'goods'; content: { item: ChatGoodsItem } }
  | { mode: 'order'; content: { item: ChatOrderItem } }

/** An entry of the page's list. */
export type ChatViewMessage = (
  | ChatInput
  | { mode: 'system'; content: { text: string } }
  /** The card of suggested questions, which the page makes itself. */
  | { mode: 'template'; content: { list: ChatQuestion[] } }
) & {
  from: 'system' | 'customer' | 'customer_service'
  /** In milliseconds. */
  date: number
  sender?: Sender
  /** Absent on those that were made here. */
  messageId?: number
  /** What became of one that was sent from here: -1 while it waits, 0 when it arrived, anything else when it failed. */
  isSendSucces?: number
  /** Why it was refused. */
  refusal?: string
}

/** Nothing for kinds of messages that this app doesn't know. */
export function formatMessage(wire: ChatWireMessage): ChatViewMessage | undefined {
  const { id: messageId, sender, sender_identify: from } = wire
  const about = { messageId, sender, from, date: wire.create_time * 1000 }
  switch (wire.message_type) {
    case 'system':
      return { ...about, from: 'system', mode: 'system', content: { text: wire.message } }
    case 'text':
      return { ...about, mode: 'text', content: { text: wire.message } }
    case 'image':
      return { ...about, mode: 'image', content: { url: cdn(wire.message), path: wire.message } }
    case 'goods':
      return { ...about, mode: 'goods', content: { item: wire.message } }
    case 'order':
      return { ...about, mode: 'order', content: { item: wire.message } }
  }
}

export function formatInput(input: ChatInput): Said {
  switch (input.mode) {
    case 'text':
      return { message_type: 'text', message: input.content.text }
    case 'image':
      return { message_type: 'image', message: input.content.path }
    case 'goods':
      return { message_type: 'goods', message: input.content.item }
    case 'order':
      return { message_type: 'order', message: input.content.item }
  }
}
