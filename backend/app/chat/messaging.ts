/*
 * Serves chat over plain requests and pushes what changes to open event streams. A client first
 * fetches a signature from the main API, which then stands for that person in all calls under
 * `/messaging`. Handlers change the book and then call `say`, `tellChanged` or `tell`, which work
 * out for each listener what that person may see. The change has to come before the telling,
 * because the data is read from the book at that moment.
 */
import { streamSSE, type SSEStreamingApi } from 'hono/streaming'
import { done, expired, isText, need, needOne, refused, type Answer } from '../../kit.ts'
import { createMessageBook, type Message, type Partner, type Peer } from './messagingBook.ts'
import { messagingGroups } from './messagingGroups.ts'
import type { Said } from './messagingSeeds.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/** So long after it was sent a message can be taken back, in seconds. */
const REVOCABLE = 120

/** What people can say, each with what makes it one. Anything else only the service itself says. */
const sayings: Partial<Record<Said['type'], (payload: Record<string, unknown>) => boolean>> = {
  text: ({ text }) => isText(text),
  picture: ({ imageInfoArray: sizes }) => Array.isArray(sizes) && sizes.length > 0 && sizes.every(size => isText(size?.url)),
  file: ({ fileUrl, fileName }) => isText(fileUrl) && isText(fileName),
  sound: ({ url }) => isText(url),
  face: ({ data }) => isText(data),
  video: ({ videoUrl }) => isText(videoUrl),
  custom: ({ data }) => isText(data),
}

/** Tells everybody who is on the line what concerns them. */
export type Tell = (event: string, dataFor: (peer: Peer) => unknown) => void

/** Instant messaging. A user is known by the signature that the main back end gave them for their own number. */
export function messaging({ answer, people }: World) {
  const book = createMessageBook(people)
  // Each request for a signature adds one, and earlier ones keep working, so several devices of
  // one person can be connected side by side.
  const signed = new Map<string, Person>()
  const listeners = new Set<{ person: Person; stream: SSEStreamingApi }>()

  // The event id is the number of messages so far. A client that comes back with id 57 gets what
  // follows from `slice(57)`, the 58th message onwards, which works only as long as messages are
  // never removed from the book.
  const write = (stream: SSEStreamingApi, event: string, data: unknown) =>
    stream.writeSSE({ event, data: JSON.stringify(data), id: String(book.messages.length) })
  const tell: Tell = (event, dataFor) => {
    for (const { person, stream } of listeners) {
      const data = dataFor(person)
      // Not awaited, so one slow stream doesn't hold up the others.
      if (data) void write(stream, event, data)
    }
  }
  const tellConversations = () => tell('conversations', book.conversationsOf)

  /** Writers hear of their own messages too: they may have several phones. */
  function say(said: Parameters<typeof book.add>[0]) {
    const message = book.add(said)
    // The check with `partnerIn` has to come first: `seenBy` needs a conversation to name, and for
    // outsiders there is none.
    tell('received', peer => book.partnerIn(message, peer) && [book.seenBy(peer, message)])
    tellConversations()
    return message
  }
  const tellChanged = (messages: Message[]) =>
    tell('changed', peer => {
      const own = messages.filter(message => book.partnerIn(message, peer))
      // A length of 0 is falsy, so those whom none of the messages concern hear nothing.
      return own.length && own.map(message => book.seenBy(peer, message))
    })

  answer('/api', {
    'GET user.useropen/getUserSig': ({ me }) => {
      const signature = crypto.randomUUID()
      signed.set(signature, me)
      return done(signature)
    },
  })

  /** For what somebody does in a conversation of theirs. */
  const inChat =
    (run: (partner: Partner, me: Person, data: Record<string, string>) => unknown): Answer =>
    ({ me, data }) =>
      run(need(book.partnerOf(data.conversationID, me), '会话不存在'), me, data)

  const answers: Record<string, Answer> = {
    'POST login': ({ me, data }) => (data.userID === me.mobile ? done() : refused('签名与用户不符')),
    'POST profile': ({ me }) => done(book.profileOf(me)),
    'POST setProfile': ({ me, data: { nick = '', avatar = '' } }) => {
      if (typeof nick !== 'string' || typeof avatar !== 'string') return refused('资料格式不正确')
      book.setProfile(me, { nick, avatar })
      tellConversations()
    },
    'POST blacklist': () => done([]),
    'POST users': ({ data }) =>
      done([data.userIDList].flat().flatMap(userID => (book.peerOf(userID) ? [book.profileOf(book.peerOf(userID)!)] : []))),
    'POST friends': ({ me }) =>
      done(book.friendsOf(me).map(friend => ({ userID: friend.mobile, profile: book.profileOf(friend) }))),

    'POST conversation': inChat((partner, me) => done(book.conversation(partner, me))),
    'POST conversationWith': ({ data }) => done(`C2C${need(people.withCloudId(data.friend_uid), '用户不存在').mobile}`),
    'POST setRead': inChat((partner, me) => {
      const mark = book.markOf(me, partner)
      // Taken before the mark moves, or nothing would be left in it. With 40 read out of 43
      // messages this gives the last three, of which only the partner's own to the reader are
      // announced as changed, so that the partner sees them as read.
      const since = book.messages.slice(mark.readUpTo)
      mark.readUpTo = book.messages.length
      tell('conversations', peer => peer === me && book.conversationsOf(me))
      tellChanged(since.filter(({ from, to }) => to === me && from === partner))
      return done()
    }),
    'POST deleteConversation': inChat((partner, me) => {
      // Hides what is there so far from this person alone. The partner keeps it, and a later
      // message brings the conversation back.
      book.markOf(me, partner).deletedUpTo = book.messages.length
      tellConversations()
      return done()
    }),
    'POST pin': inChat((partner, me, data) => {
      book.markOf(me, partner).isPinned = Boolean(data.isPinned)
      tellConversations()
      return done()
    }),

    'POST messages': inChat((partner, me, data) => {
      const all = book.messagesIn(partner, me)
      // Pages run backwards, and the id handed over is that of the oldest message already
      // delivered, which is left out of the next page. Of 40 messages with a count of 15, the
      // pages are 25 to 39, 10 to 24 and 0 to 9, the last one marked as complete.
      const end = data.nextReqMessageID ? all.findIndex(({ ID }) => ID === data.nextReqMessageID) : all.length
      const start = Math.max(0, end - Number(data.count))
      return done({
        messageList: all.slice(start, end).map(message => book.seenBy(me, message)),
        nextReqMessageID: all[start]?.ID ?? '',
        isCompleted: start === 0,
      })
    }),
    'POST send': inChat((partner, me, data) => {
      const { ID, type, payload, cloudCustomData = '' } = data as unknown as Said & { ID: string }
      const isSaying = isText(ID) && typeof cloudCustomData === 'string' && sayings[type]?.(payload ?? {})
      if (partner === 'SYSTEM' || !isSaying) return refused('消息格式不正确')
      // One that was sent again may have arrived the first time.
      const sent = book.messages.find(message => message.ID === ID && message.from === me)
      return done(book.seenBy(me, sent ?? say({ ID, type, payload, cloudCustomData, from: me, to: partner })))
    }),
    'POST revoke': ({ me, data }) => {
      const message = needOne(book.messages, ({ ID, from }) => ID === data.ID && from === me, '消息不存在')
      if (Date.now() / 1000 - message.time > REVOCABLE) return refused('已超过撤回时间')
      // Marked and not removed, because read and deleted marks are positions in the list of
      // messages.
      message.isRevoked = true
      tellChanged([message])
      tellConversations()
    },
    ...messagingGroups(book, say, tell),

    'GET events': ({ user, context }) => {
      if (!user) return context.json(expired, 401)
      const last = context.req.header('last-event-id')
      return streamSSE(context, async stream => {
        // Set up before the first write, so that a client leaving during the writes below is
        // noticed too.
        const left = new Promise<void>(resolve => stream.onAbort(resolve))
        const listener = { person: user, stream }
        listeners.add(listener)
        // No await lies between adding the listener and this line, so a message is either in this
        // slice or told live and can't slip between. Without a last id the slice is empty, and the
        // client loads history by itself.
        const missed = book.messages.slice(last ? Number(last) : book.messages.length)
        const received = missed.filter(message => book.partnerIn(message, user))
        if (received.length)
          await write(
            stream,
            'received',
            received.map(message => book.seenBy(user, message)),
          )
        await write(stream, 'conversations', book.conversationsOf(user))
        await write(stream, 'groups', book.groupsOf(user))
        // A line on which nothing comes would count as dead.
        const beat = setInterval(() => void stream.write(':\n\n'), 20_000)
        await left
        clearInterval(beat)
        listeners.delete(listener)
      })
    },
  }
  // Here callers are found by signature, and one that isn't in the map yields nobody.
  answer('/messaging', answers, signature => signed.get(signature))
  return { say }
}

export type Messaging = ReturnType<typeof messaging>
