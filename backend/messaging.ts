/*
 * Serves chats over plain requests and one lasting event stream for each listener. A client first
 * gets a signature under /api and then uses it as its token under /messaging. Requests change the
 * message book, and tell then writes to the open streams, giving each person their own view of
 * messages and conversations. The book has to change before tell is called, since views are built
 * from it at that moment.
 */
import type { Hono } from 'hono'
import { streamSSE, type SSEStreamingApi } from 'hono/streaming'
import { answer, done, expired, refused, type Answer } from './kit.ts'
import { createMessageBook, type Message } from './messagingBook.ts'
import { messagingGroups } from './messagingGroups.ts'
import type { Said } from './messagingSeeds.ts'
import type { People, Person } from './people.ts'

/** So long after it was sent a message can be taken back, in seconds. */
const REVOCABLE = 120

/** What people can say, each with what it can't do without. Anything else only the service itself says. */
const sayings: Partial<Record<Said['type'], string>> = {
  text: 'text',
  picture: 'imageInfoArray',
  file: 'fileUrl',
  sound: 'url',
  face: 'data',
  video: 'videoUrl',
  custom: 'data',
}

/** Tells everybody who is on the line what concerns them. */
export type Tell = (event: string, dataFor: (userID: string) => unknown) => void

/** Instant messaging. A user is known by the signature that the main back end gave them for their own number. */
export function messaging(app: Hono, people: People) {
  const book = createMessageBook(people)
  // Signatures by the person they were given to. A new one doesn't end the earlier ones, so
  // several phones can be signed in at once.
  const signed = new Map<string, Person>()
  // One entry for each open stream: somebody with two phones is in here twice, and both are told.
  const listeners = new Set<{ person: Person; stream: SSEStreamingApi }>()

  // The id is the number of messages so far, whatever the event. A browser that reconnects sends
  // the last one back, and the events request goes on from that position in book.messages.
  const write = (stream: SSEStreamingApi, event: string, data: unknown) =>
    stream.writeSSE({ event, data: JSON.stringify(data), id: String(book.messages.length) })
  // Anything falsy from dataFor, such as undefined or 0, spares that person the event, while an
  // empty array is still sent. Writes aren't awaited, so a slow stream doesn't hold up the others.
  const tell: Tell = (event, dataFor) => {
    for (const { person, stream } of listeners) {
      const data = dataFor(person.mobile)
      if (data) void write(stream, event, data)
    }
  }
  const tellConversations = () => tell('conversations', book.conversationsOf)

  /** Writers hear of their own messages too: they may have several phones. */
  function say(said: Parameters<typeof book.add>[0]) {
    const message = book.add(said)
    tell('received', userID => book.conversationOf(message, userID) && [book.seenBy(userID, message)])
    tellConversations()
    return message
  }
  const tellChanged = (messages: Message[]) =>
    tell('changed', userID => {
      // Only what this person can see is sent; when nothing is left, the length 0 makes tell skip
      // them.
      const own = messages.filter(message => book.conversationOf(message, userID))
      return own.length && own.map(message => book.seenBy(userID, message))
    })

  answer(app, '/api', people, {
    'GET user.useropen/getUserSig': ({ me }) => {
      const signature = crypto.randomUUID()
      signed.set(signature, me)
      return done(signature)
    },
  })

  const answers: Record<string, Answer> = {
    'POST login': ({ me, data }) => (data.userID === me.mobile ? done() : refused('签名与用户不符')),
    'POST profile': ({ me }) => done(book.profileOf(me)),
    'POST setProfile': ({ me, data: { nick = '', avatar = '' } }) => {
      book.setProfile(me.mobile, { nick, avatar })
      return done()
    },
    'POST blacklist': () => done([]),
    'POST users': ({ data }) =>
      done([data.userIDList].flat().flatMap(userID => (book.peerOf(userID) ? [book.profileOf(book.peerOf(userID)!)] : []))),
    'POST friends': ({ me }) =>
      done(book.friendsOf(me.mobile).map(friend => ({ userID: friend.mobile, profile: book.profileOf(friend) }))),

    'POST conversation': ({ me, data }) => {
      const found = book.conversation(data.conversationID!, me.mobile)
      return found ? done(found) : refused('会话不存在')
    },
    'POST conversationWith': ({ data }) => {
      const peer = people.withCloudId(data.friend_uid)
      return peer ? done(`C2C${peer.mobile}`) : refused('用户不存在')
    },
    'POST setRead': ({ me, data }) => {
      const id = data.conversationID!
      const mark = book.markOf(me.mobile, id)
      // Cut out before the mark moves: with 10 messages and a mark at 7 these are positions 7, 8
      // and 9. Those that the peer wrote now count as read, so tellChanged shows both sides the
      // new isPeerRead. The unread counts change for the reader alone, hence the narrower tell.
      const since = book.messages.slice(mark.readUpTo)
      mark.readUpTo = book.messages.length
      tell('conversations', userID => userID === me.mobile && book.conversationsOf(userID))
      if (id.startsWith('C2C')) tellChanged(since.filter(({ from, to }) => to === me.mobile && from?.mobile === id.slice(3)))
      return done()
    },
    'POST deleteConversation': ({ me, data }) => {
      // Hides what was said so far from this person alone; a later message brings the conversation
      // back, with just what is newer.
      book.markOf(me.mobile, data.conversationID!).deletedUpTo = book.messages.length
      tellConversations()
      return done()
    },
    'POST pin': ({ me, data }) => {
      book.markOf(me.mobile, data.conversationID!).isPinned = Boolean(data.isPinned)
      tellConversations()
      return done()
    },

    'POST messages': ({ me, data }) => {
      const all = book.messagesIn(data.conversationID!, me.mobile)
      // Pages run backwards from the newest. The ID handed out is that of the oldest message sent,
      // and the next page ends right before it. With 50 messages and a count of 15 that is 35 to
      // 49, 20 to 34, 5 to 19, then 0 to 4, which completes it.
      const end = data.nextReqMessageID ? all.findIndex(({ ID }) => ID === data.nextReqMessageID) : all.length
      const start = Math.max(0, end - Number(data.count))
      return done({
        messageList: all.slice(start, end).map(message => book.seenBy(me.mobile, message)),
        nextReqMessageID: all[start]?.ID ?? '',
        isCompleted: start === 0,
      })
    },
    'POST send': ({ me, data }) => {
      const { ID, conversationID, type, payload, cloudCustomData } = data as unknown as Said & Record<'ID' | 'conversationID', string>
      if (!book.conversation(conversationID, me.mobile)) return refused('会话不存在')
      // A type without an entry in sayings, such as tip or notice, is refused here, and so is a
      // payload that lacks its needed field: a picture needs imageInfoArray.
      if (!payload?.[sayings[type] ?? '']) return refused('消息格式不正确')
      const to = conversationID.replace(/^(C2C|GROUP)/, '')
      // One that was sent again may have arrived the first time.
      const sent = book.messages.find(message => message.ID === ID && message.from === me)
      return done(book.seenBy(me.mobile, sent ?? say({ ID, type, payload, cloudCustomData, from: me, to })))
    },
    'POST revoke': ({ me, data }) => {
      const message = book.messages.find(({ ID, from }) => ID === data.ID && from === me)
      if (!message) return refused('消息不存在')
      if (Date.now() / 1000 - message.time > REVOCABLE) return refused('已超过撤回时间')
      // Flagged but left in the list, because read marks and event ids count positions in it.
      message.isRevoked = true
      tellChanged([message])
      tellConversations()
      return done()
    },
    ...messagingGroups(book, say, tell),

    'GET events': ({ user, context }) => {
      if (!user) return context.json(expired, 401)
      const last = context.req.header('last-event-id')
      return streamSSE(context, async stream => {
        // streamSSE closes the stream once this callback returns, so it waits for the client to
        // leave before it takes the listener out.
        const left = new Promise<void>(resolve => stream.onAbort(resolve))
        const listener = { person: user, stream }
        // Added before missed is cut, with no await in between, so a new message is either in
        // missed or told live, neither lost nor sent twice.
        listeners.add(listener)
        const { mobile } = user
        // With a last id of 12, the messages from position 12 on were missed; without one, none
        // were.
        const missed = book.messages.slice(last ? Number(last) : book.messages.length)
        const received = missed.filter(message => book.conversationOf(message, mobile))
        if (received.length) await write(stream, 'received', received.map(message => book.seenBy(mobile, message)))
        await write(stream, 'conversations', book.conversationsOf(mobile))
        await write(stream, 'groups', book.groupsOf(mobile))
        await left
        listeners.delete(listener)
      })
    },
  }
  // The same people, except that a token is now looked up among the signatures.
  answer(app, '/messaging', { ...people, withToken: signature => signed.get(signature) }, answers)
}
