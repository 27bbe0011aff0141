import { picture } from '../pictures.ts'
import { isNew, perPerson, seeded, type People, type Person } from '../people.ts'

/** A person as a shop knows them. */
export interface Member {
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
  money: number
  score: number
  commission: number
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
      money: 0,
      score: 0,
      commission: 0,
      ...member,
    }
    members.push(added)
    return added
  }
  const welcome = (person: Person) => {
    const { user_id, mobile, password, nickName, avatarUrl } = person
    const earned = isNew(person) ? {} : { money: 268.5, score: 1200, commission: 36.8 }
    return add({ id: user_id, mobile, password, nickname: nickName, avatar: avatarUrl, ...earned })
  }
  for (const { mobile } of seeded) welcome(people.withMobile(mobile)!)

  const withAccount = (account = '') =>
    members.find(({ mobile, username }) => account && [mobile, username].includes(account))

  return {
    of: (person: Person) =>
      members.find(({ id }) => id === person.user_id) ?? withAccount(person.mobile) ?? welcome(person),
    withToken: (token = '') => members.find(member => member.token === token),
    withChatToken: (token = '') => members.find(member => member.chatToken === token),
    /** By phone number or user name. */
    withAccount,
    /** Somebody who comes to the shop by themselves. */
    join: (member: { nickname: string; mobile?: string; password?: string }) => add({ id: OWN + members.length, ...member }),
  }
}

/** Something that an area keeps for each member, such as a list of addresses. */
export const perMember = <T>(create: (member: Member) => T) => perPerson(create)
