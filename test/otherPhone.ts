/**
 * Lets a test act as a second person in the messaging: the mobile gives a signature, which `ask`
 * sends along as a header and on which `write` and `reads` build. It uses whatever fetch is in
 * place, so the app must be open first to share its back end.
 */
interface Written {
  type: string
  payload: { text: string; url: string }
  isRevoked: boolean
}

/**
 * Counts on across all phones, so that two messages of one mobile never get the same ID.
 */
let sent = 0

/** Somebody else's phone on the same messaging server. */
export async function phoneOf(mobile: string) {
  const signed = await fetch(`/api/user.useropen/getUserSig?token=token-${mobile}`)
  const { data: token } = (await signed.json()) as { data: string }

  async function ask<T>(route: string, data: object) {
    const headers = { 'content-type': 'application/json', token }
    const answer = await fetch(`/messaging/${route}`, { method: 'POST', headers, body: JSON.stringify(data) })
    return (await answer.json()) as { code: number; data: T }
  }

  return {
    ask,
    write: (conversationID: string, text: string) =>
      ask<{ ID: string }>('send', { ID: `${mobile}-${++sent}`, conversationID, type: 'text', payload: { text } }),
    /** The last messages of a conversation. */
    async reads(conversationID: string, count = 3) {
      const { data } = await ask<{ messageList: Written[] }>('messages', { conversationID, count })
      return data.messageList
    },
  }
}
