/*
 * Plays the customer service of a shop over a connection that carries events. A connection first
 * names its member by token, which picks that member's conversation, and then joins its listeners
 * by logging in. What the customer sends is stored at once, while the agent's side arrives by
 * timers and is told to those who are listening then. A conversation belongs to the member and not
 * to the connection, so several connections share it and it outlives them.
 */
import { inSeconds, paged } from '../kit.ts'
import { picture } from '../outside/pictures.ts'
import { ok, refused, type Answers, type Shop, type ShopName } from './kit.ts'
import { perPerson } from '../world/people.ts'
import type { Member } from './members.ts'

/**
 * The message depends on message_type: a text for some types, a record for goods.
 */
interface Line {
  id: number
  message_type: string
  message: unknown
  sender_identify: 'customer' | 'customer_service'
  sender: { avatar: string }
  /** In seconds. */
  create_time: number
}

/** How somebody who is connected hears of what happens. */
type Tell = (event: string, answer: object) => void

/** What a connection sends: fields of all events in one record. */
interface Asked {
  token?: string
  session_id?: string
  page?: number
  per_page?: number
  last_id?: number
  message?: Pick<Line, 'message_type' | 'message'>
  question_id?: number
}

/** What customers ask most, and the answers. */
const questions: Record<ShopName, [title: string, reply: string][]> = {
  shop: [
    ['什么时候发货？', '现货在付款后48小时内从杭州仓发出，发货后可以在订单里看到物流。'],
    ['怎么申请退货？', '签收后7天内，在订单详情里点“申请售后”，上门取件的费用由我们承担[握手]'],
    ['能开发票吗？', '可以的，提交订单时选择发票抬头，发货后会发到您的邮箱。'],
  ],
  takeaway: [
    ['需要提前预约吗？', '不用预约，直接到店出示订单里的核销码就可以。'],
    ['没用完可以退吗？', '没有使用的券随时可以退，钱款会原路退回[握手]'],
    ['电影票能改签吗？', '影票售出后不支持改签和退票，下单前请核对影院和场次。'],
  ],
  pet: [
    ['换粮要注意什么？', '建议用七天慢慢换：每天多加一点新粮，肠胃更容易适应[握手]'],
    ['宠物不爱吃能退吗？', '可以的，开袋也能退，在订单详情里点“申请售后”。'],
    ['什么时候发货？', '每天16点前付款，当天就能发出。'],
  ],
}

/**
 * The answers by type of message. The keys also decide what a customer may send, so a new type
 * needs an entry here.
 */
const replies: Record<string, string> = {
  text: '收到，我帮您看一下，请稍等[微笑]',
  image: '图片收到了，我这就核实。',
  goods: '这款现在有货，今天下单明天就能发出[点赞]',
  order: '已经查到这笔订单，有消息我马上告诉您。',
}
/** A customer who writes this ends the service. */
const FAREWELL = '再见'
const LONGEST = 300

const agent = { name: '小语', avatar: picture('语', 'face') }
/** An agent needs a moment, in milliseconds. */
const MOMENT = 600
/**
 * In seconds, like create_time, whereas MOMENT is in milliseconds.
 */
const DAY = 86_400

/** What a member and the customer service wrote to each other; it goes on at the next visit. */
class Conversation {
  lines: Line[] = []
  listeners = new Set<Tell>()
  /**
   * Whether an agent has joined; set after the queue and cleared by end.
   */
  attended = false

  constructor(readonly me: Member) {}

  /**
   * The age in seconds puts a line in the past, which the invented history needs. Ids count from 1
   * in the order of adding, so older lines have to be added first.
   */
  add(from: Line['sender_identify'], message_type: string, message: unknown, age = 0) {
    const { avatar } = from === 'customer' ? this.me : agent
    const create_time = inSeconds() - age
    const id = this.lines.length + 1
    const line: Line = { id, message_type, message, sender_identify: from, sender: { avatar }, create_time }
    this.lines.push(line)
    return line
  }

  /**
   * Goes to whoever is connected at this moment. Others find the line later through "messages", as
   * it is stored apart from being told.
   */
  tell(event: string, data: object) {
    for (const listener of this.listeners) listener(event, ok(data))
  }

  attend() {
    if (this.attended) return this.tell('customer_service_online', { customer_service: agent })
    this.tell('waiting_queue', { title: '排队中，前面还有1位' })
    setTimeout(() => {
      // A second login during the wait starts a timer of its own. Without this check the agent
      // would greet the customer twice.
      if (this.attended) return
      this.attended = true
      const message = this.add('customer_service', 'system', `客服${agent.name}为您服务`)
      this.tell('customer_service_access', { customer_service: agent, message })
    }, MOMENT)
  }

  reply(text: string) {
    // The line is added when the timer fires and not before, so its time and id fit the moment at
    // which it is told.
    setTimeout(() => this.tell('message', { message: this.add('customer_service', 'text', text) }), MOMENT)
  }

  end() {
    // The next login goes through the queue again.
    this.attended = false
    const message = this.add('customer_service', 'system', '本次服务已结束，感谢您的咨询')
    this.tell('customer_service_break', { message })
  }
}

/** The customer service of one shop, for whatever carries its events. */
export function createChat({ name, members, catalogue }: Shop) {
  const conversationOf = perPerson((me: Member) => {
    const conversation = new Conversation(me)
    // Only the regular member starts with a history; everybody else begins with an empty
    // conversation.
    if (me !== members.regular) return conversation
    const { id, title, image, price, stock } = catalogue.goods[0]!
    conversation.add('customer', 'text', `你好，${title}还有货吗？`, 3 * DAY)
    conversation.add('customer', 'goods', { id, title, image, price, stock }, 3 * DAY - 20)
    conversation.add('customer_service', 'text', '有的，今天下单今天发出[微笑]', 3 * DAY - 75)
    // Three minutes lie between questions, and each answer follows after 40 seconds. The third
    // answer is 400 seconds into that day, before the thanks at 600.
    for (const [at, [question, reply]] of questions[name].entries()) {
      conversation.add('customer', 'text', question, DAY - at * 180)
      conversation.add('customer_service', 'text', reply, DAY - at * 180 - 40)
    }
    conversation.add('customer', 'text', '谢谢，明白了', DAY - 600)
    conversation.add('customer_service', 'text', '不客气，祝您生活愉快[玫瑰]', DAY - 640)
    return conversation
  })

  /** Begins a connection, which asks by events and is told others. */
  return function connect(tell: Tell) {
    let conversation: Conversation | undefined
    // Does nothing for a connection that never logged in, so it can be called whenever one closes.
    const leave = () => conversation?.listeners.delete(tell)

    function answer(event: string, asked: Asked): object {
      if (event === 'connection') {
        const me = members.withChatToken(asked.token)
        if (!me) return refused('登录已失效')
        conversation = conversationOf(me)
        const { avatar, nickname } = me
        // A page that comes back with its session id keeps it; otherwise a new one is made.
        return ok({ session_id: asked.session_id || crypto.randomUUID(), chat_user: { avatar, nickname } })
      }
      if (!conversation) return refused('请先登录')
      switch (event) {
        case 'customer_login':
          // Listening has to begin before attend, which tells of the queue straight away; the
          // other way round this connection would miss it. Logging in twice adds nothing, as the
          // listeners are a set.
          conversation.listeners.add(tell)
          conversation.attend()
          return ok({ questions: questions[name].map(([title], at) => ({ id: at + 1, title })) })
        case 'messages': {
          // Pages are counted from the newest message that the customer had when the first one came.
          const { last_id, page, per_page } = asked
          // With 23 lines and a last_id of 20, the newest three are left out, so page 2 doesn't
          // repeat lines from page 1 when messages arrive in between. Without last_id all lines
          // count.
          const known = conversation.lines.filter(({ id }) => !last_id || id <= last_id).toReversed()
          return ok({ messages: paged(known, { page: String(page), rows: String(per_page) }) })
        }
        case 'message': {
          // Object turns a missing message into an empty record, so it is refused below instead of
          // failing here.
          const { message_type, message } = Object(asked.message) as Partial<Line>
          if (!message_type || !replies[message_type]) return refused('消息格式错误')
          if (String(message).length > LONGEST) return refused('消息太长了')
          conversation.add('customer', message_type, message)
          // The farewell has to match exactly and gets no reply besides the closing line.
          // Otherwise question_id counts from 1, as handed out at login; without one the index
          // finds nothing and the reply goes by type.
          if (message === FAREWELL) conversation.end()
          else conversation.reply(questions[name][asked.question_id! - 1]?.[1] ?? replies[message_type]!)
          return ok()
        }
        case 'customer_logout':
          leave()
          return ok()
      }
      return refused(`没有 ${event}`)
    }
    return { answer, leave }
  }
}

export type Connect = ReturnType<typeof createChat>

export const chat = (): Answers => ({
  'unifiedToken.unifiedToken': ({ me }) => ok({ token: me.chatToken }),
})
