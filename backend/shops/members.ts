import { now } from '../world/clock.ts'
import { withId } from './kit.ts'
import type { Holder } from '../world/ledger.ts'
import { seeded, type People, type Person } from '../world/people.ts'
import { picture } from '../outside/pictures.ts'

/** A person as a shop knows them. What they have there is what their wallet's entries come to. */
export interface Member extends Holder {
  id: number
  token: string
  /** Lets them into the chat with the customer service. */
  chatToken: string
  mobile: string
  username: string
  password: string
  nickname: string
  avatar: string
  gender: number
  joined: number
  /** Whose share brought them. */
  parent?: Member
  /** Sells the shop's goods for a commission. */
  isAgent?: boolean
}

/** Accounts that begin at a shop have numbers above those of the phone app's people. */
const OWN = 900_000

/** Who has an account at a shop: everybody whom the phone app sends, the seeded people from the start. */
export function createMembers(shop: string, people: People) {
  const members: Member[] = []

  function add(member: Pick<Member, 'id' | 'nickname'> & Partial<Member>) {
    const added: Member = {
      token: `${shop}-${member.id}`,
      chatToken: `${shop}-chat-${member.id}`,
      mobile: '',
      username: '',
      password: '',
      avatar: picture(member.nickname.slice(-1), 'face'),
      gender: 0,
      joined: now(),
      entries: [],
      ...member,
    }
    members.push(added)
    return added
  }
  const welcome = ({ user_id, mobile, password, nickName, avatarUrl }: Person) =>
    add({ id: user_id, mobile, password, nickname: nickName, avatar: avatarUrl })
  const [regular] = seeded.map(({ mobile }) => welcome(people.withMobile(mobile)!))

  const withAccount = (account = '') => members.find(({ mobile, username }) => account && [mobile, username].includes(account))

  function of(person: Person) {
    const known = members.find(({ id }) => id === person.user_id)
    if (known) return known
    const holder = withAccount(person.mobile)
    if (holder && holder.id >= OWN) return holder
    // Who had the number before in the phone app has given it up.
    if (holder) holder.mobile = ''
    return welcome(person)
  }

  return {
    /** Has long been a customer; everybody else begins with nothing. */
    regular: regular!,
    of,
    withId: (id?: string) => withId(members, id),
    withToken: (token = '') => members.find(member => member.token === token),
    withChatToken: (token = '') => members.find(member => member.chatToken === token),
    /** By phone number or user name. */
    withAccount,
    broughtBy: (parent: Member) => members.filter(member => member.parent === parent),
    /** Somebody who comes to the shop by themselves. */
    join: (member: { nickname: string; mobile?: string; password?: string }) => add({ id: OWN + members.length, ...member }),
  }
}
