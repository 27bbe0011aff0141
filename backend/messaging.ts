import type { Hono } from 'hono'
import { streamSSE, type SSEStreamingApi } from 'hono/streaming'
import { answer, done, expired, refused } from './kit.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

interface Message {
  ID: string
  from: Person
  /** A mobile number or a group's id. */
  to: string
  text: string
  /** In seconds. */
  time: number
}

const seededGroups = [
  {
    groupID: '@TGS#TANDIAN01',
    name: '周末探店达人群',
    avatar: picture('探店', 'food'),
    notification: '本周六下午两点，老码头火锅集合，记得带充电宝。',
    members: ['13800000001', '13800000002', '13800000003'],
  },
  {
    groupID: '@TGS#CHIHUO02',
    name: '杭州吃货交流群',
    avatar: picture('吃货', 'food'),
    notification: '发店铺请带地址和人均。',
    members: ['13800000002'],
  },
]

/** Who wrote what to whom, and how many minutes before the start. All but the last two texts have been read. */
const seeded: [from: string, to: string, minutesAgo: number, text: string][] = [
  ['13800000003', '13800000001', 2890, '小满，上次的样品收到了吗？'],
  ['13800000001', '13800000003', 2875, '收到了，包装很好看，周五前把视频发给你。'],
  ['13800000001', '@TGS#TANDIAN01', 190, '这周六去老码头火锅，谁有空？'],
  ['13800000003', '@TGS#TANDIAN01', 184, '我可以，负责拍菜品。'],
  ['13800000002', '@TGS#TANDIAN01', 171, '算我一个，我带稳定器。'],
  ['13800000001', '13800000002', 46, '直播的脚本我放在群文件里了。'],
  ['13800000002', '13800000001', 12, '看到了，开场那段很顺。'],
  ['13800000002', '13800000001', 11, '今晚七点试播，你方便吗？'],
]

/** Unread messages and notices in the chat kit, whose chats are others. */
const waiting: Record<string, object> = { '13800000001': { unread: 1, notices: 2 } }

/** Instant messaging. A user is known by the signature that the main back end gave them for their own number. */
export function messaging(app: Hono, people: People) {
  const groups = structuredClone(seededGroups)
  const signed = new Map<string, Person>()
  const profiles = new Map<Person, { nick: string; avatar: string }>()
  const messages: Message[] = []
  /** How many messages there were in all when somebody last read a conversation. */
  const read = new Map<string, number>()
  const listeners = new Set<{ person: Person; stream: SSEStreamingApi }>()

  const profileOf = (person: Person) => ({
    userID: person.mobile,
    nick: person.nickName,
    avatar: person.avatarUrl,
    ...profiles.get(person),
  })
  const groupOf = (id: string, person: Person) =>
    groups.find(({ groupID, members }) => groupID === id && members.includes(person.mobile))
  const profileOfGroup = ({ members, ...group }: (typeof groups)[number]) => ({ ...group, memberCount: members.length })
  const groupsOf = (person: Person) => groups.filter(({ groupID }) => groupOf(groupID, person)).map(profileOfGroup)

  /** The conversation that a message belongs to for somebody; none when it isn't theirs to see. */
  function conversationOf({ from, to }: Message, person: Person) {
    if (groupOf(to, person)) return `GROUP${to}`
    if (from === person && people.withMobile(to)) return `C2C${to}`
    if (to === person.mobile) return `C2C${from.mobile}`
  }

  const add = (from: Person, to: string, text: string, time = Date.now()) => {
    const message = { ID: `m${messages.length + 1}`, from, to, text, time: Math.floor(time / 1000) }
    messages.push(message)
    return message
  }
  const textsIn = (id: string, person: Person) => messages.filter(message => conversationOf(message, person) === id)

  const seenBy = (person: Person) => (message: Message) => {
    const { nick, avatar } = profileOf(message.from)
    return {
      ID: message.ID,
      conversationID: conversationOf(message, person),
      type: 'text',
      payload: { text: message.text },
      flow: message.from === person ? 'out' : 'in',
      from: message.from.mobile,
      nick,
      avatar,
      to: message.to,
      time: message.time,
      status: 'success',
    }
  }

  function conversation(id: string, person: Person) {
    const group = id.startsWith('GROUP') && groupOf(id.slice(5), person)
    const peer = id.startsWith('C2C') && people.withMobile(id.slice(3))
    if (!group && !peer) return
    const texts = textsIn(id, person)
    const last = texts.at(-1)
    const since = messages.slice(read.get(person.mobile + id) ?? seeded.length - 2)
    return {
      conversationID: id,
      type: group ? 'GROUP' : 'C2C',
      unreadCount: texts.filter(text => text.from !== person && since.includes(text)).length,
      isPinned: false,
      userProfile: peer ? profileOf(peer) : undefined,
      groupProfile: group ? profileOfGroup(group) : undefined,
      lastMessage: last && { messageForShow: last.text, fromAccount: last.from.mobile, lastTime: last.time },
    }
  }

  /** The latest first. */
  const conversationsOf = (person: Person) =>
    [...new Set(messages.toReversed().map(message => conversationOf(message, person)))]
      .filter(id => id !== undefined)
      .map(id => conversation(id, person))

  const tell = (stream: SSEStreamingApi, event: string, data: unknown) =>
    stream.writeSSE({ event, data: JSON.stringify(data), id: String(messages.length) })

  const tellAll = (event: string, dataFor: (person: Person) => unknown) => {
    for (const { person, stream } of listeners) {
      const data = dataFor(person)
      if (data) void tell(stream, event, data)
    }
  }

  for (const [from, to, minutes, text] of seeded) {
    add(people.withMobile(from)!, to, text, Date.now() - minutes * 60_000)
  }

  answer(app, '/api', people, {
    'GET user.useropen/getUserSig': ({ me }) => {
      const signature = crypto.randomUUID()
      signed.set(signature, me)
      return done(signature)
    },
  })

  answer(app, '/messaging', { ...people, withToken: signature => signed.get(signature) }, {
    'POST login': ({ me, data }) => (data.userID === me.mobile ? done() : refused('签名与用户不符')),
    'POST profile': ({ me }) => done(profileOf(me)),
    'POST setProfile': ({ me, data: { nick = '', avatar = '' } }) => {
      profiles.set(me, { nick, avatar })
      return done()
    },
    'POST blacklist': () => done([]),
    'POST conversation': ({ me, data }) => {
      const found = conversation(data.conversationID!, me)
      return found ? done(found) : refused('会话不存在')
    },
    'POST conversationWith': ({ data }) => {
      const peer = people.withCloudId(data.friend_uid)
      return peer ? done(`C2C${peer.mobile}`) : refused('用户不存在')
    },
    'POST messages': ({ me, data }) => {
      const texts = textsIn(data.conversationID!, me)
      const end = data.nextReqMessageID ? texts.findIndex(({ ID }) => ID === data.nextReqMessageID) : texts.length
      const start = Math.max(0, end - Number(data.count))
      return done({
        messageList: texts.slice(start, end).map(seenBy(me)),
        nextReqMessageID: texts[start]?.ID ?? '',
        isCompleted: start === 0,
      })
    },
    'POST setRead': ({ me, data }) => {
      read.set(me.mobile + data.conversationID, messages.length)
      tellAll('conversations', person => person === me && conversationsOf(me))
      return done()
    },
    'POST joinGroup': ({ me, data }) => {
      const group = groups.find(({ groupID }) => groupID === data.groupID)
      if (!group) return refused('群组不存在')
      if (!group.members.includes(me.mobile)) group.members.push(me.mobile)
      tellAll('groups', person => person === me && groupsOf(me))
      return done()
    },
    'POST send': ({ me, data }) => {
      const id = data.conversationID!
      if (!conversation(id, me)) return refused('会话不存在')
      const message = add(me, id.replace(/^(C2C|GROUP)/, ''), data.text!)
      const isTold = (person: Person) => person !== me && conversationOf(message, person)
      tellAll('received', person => isTold(person) && [seenBy(person)(message)])
      tellAll('conversations', person => conversationOf(message, person) && conversationsOf(person))
      return done(seenBy(me)(message))
    },
    'GET events': ({ user, context }) => {
      if (!user) return context.json(expired, 401)
      const last = context.req.header('last-event-id')
      return streamSSE(context, async stream => {
        const left = new Promise<void>(resolve => stream.onAbort(resolve))
        const listener = { person: user, stream }
        listeners.add(listener)
        const missed = messages.slice(last ? Number(last) : messages.length)
        const received = missed.filter(message => message.from !== user && conversationOf(message, user))
        if (received.length) await tell(stream, 'received', received.map(seenBy(user)))
        await tell(stream, 'conversations', conversationsOf(user))
        await tell(stream, 'groups', groupsOf(user))
        await left
        listeners.delete(listener)
      })
    },
  })

  answer(app, '/messaging/kit', { ...people, withToken: people.withCloudToken }, {
    'POST waiting': ({ me }) => done(waiting[me.mobile] ?? { unread: 0, notices: 0 }),
  })
}
