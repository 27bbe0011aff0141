import { seeded, type People, type Person } from '../people.ts'

/** A person as a shop knows them. */
export interface Member {
  id: number
  token: string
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

/** Who has an account at a shop: everybody whom the phone app sends, the seeded people from the start. */
export function createMembers(shop: string, people: People) {
  const members: Member[] = []

  function add({ user_id, mobile, password, nickName, avatarUrl }: Person) {
    const member: Member = {
      id: user_id,
      token: `${shop}-${user_id}`,
      mobile,
      username: '',
      password,
      nickname: nickName,
      avatar: avatarUrl,
      gender: 0,
      money: 268.5,
      score: 1200,
      commission: 36.8,
    }
    members.push(member)
    return member
  }
  for (const { mobile } of seeded) add(people.withMobile(mobile)!)

  return {
    of: (person: Person) => members.find(({ id }) => id === person.user_id) ?? add(person),
    withToken: (token = '') => members.find(member => member.token === token),
    /** By phone number or user name. */
    withAccount: (account = '') => members.find(({ mobile, username }) => account && [mobile, username].includes(account)),
  }
}

/** Something that an area keeps for each member, such as a list of addresses. */
export function perMember<T>(create: (member: Member) => T) {
  const records = new Map<Member, T>()
  return (member: Member) => {
    if (!records.has(member)) records.set(member, create(member))
    return records.get(member)!
  }
}
