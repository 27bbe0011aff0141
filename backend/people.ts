import { picture } from './pictures.ts'

export interface Person {
  user_id: number
  /** Empty while somebody who came by WeChat has not given it. */
  mobile: string
  password: string
  nickName: string
  avatarUrl: string
  /** In yuan. */
  balance: number
  /** Six digits; empty until they set them. */
  payPassword: string
  /** The person is also a merchant. */
  shop?: string
  /** "0" female, "1" male. */
  gender?: string
  /** Names of the home region; `address` holds the district's. */
  province?: string
  city?: string
  address?: string
  /** Who brought them in. */
  referee_id?: number
}

const FIRST_ID = 1001

type NewPerson = Pick<Person, 'mobile' | 'password' | 'nickName'> & Partial<Person>

export const seeded: NewPerson[] = [
  { mobile: '13800000001', password: 'zubo1234', nickName: '林小满', shop: '小满生活馆', balance: 6820.5, payPassword: '258036' },
  { mobile: '13800000002', password: 'zubo1234', nickName: '周野' },
  { mobile: '13800000003', password: 'zubo1234', nickName: '许知夏' },
  { mobile: '13800000004', password: 'zubo1234', nickName: '陈阿灶', gender: '1' },
  { mobile: '13800000005', password: 'zubo1234', nickName: '沈青禾', gender: '0' },
  { mobile: '13800000006', password: 'zubo1234', nickName: '老顾修车', gender: '1' },
  { mobile: '13800000007', password: 'zubo1234', nickName: '江月', gender: '0' },
]

/** Who has just signed up has no past: no cart, favourites, coupons or addresses. */
export const isNew = ({ user_id }: Pick<Person, 'user_id'>) => user_id > FIRST_ID + seeded.length - 1

/** The code that every SMS of the development back end carries. */
export const SMS_CODE = '123456'

export function createPeople() {
  const people: Person[] = []

  const add = (person: NewPerson) => {
    const added = {
      balance: 0,
      payPassword: '',
      ...person,
      user_id: FIRST_ID + people.length,
      avatarUrl: picture(person.nickName.slice(-1), 'face'),
    }
    people.push(added)
    return added
  }
  seeded.forEach(add)

  const tokenOf = ({ mobile, user_id }: Person) => `token-${mobile || user_id}`
  const cloudIdOf = ({ user_id }: Person) => `cloud-${user_id}`
  /** Who has asked by a token: it stays theirs when their number changes. */
  const sessions = new Map<string, Person>()
  function withToken(token: string) {
    const person = sessions.get(token) ?? people.find(person => tokenOf(person) === token)
    if (person) sessions.set(token, person)
    return person
  }
  const cloudTokenOf = ({ user_id }: Person) => `cloud-token-${user_id}`

  return {
    add,
    withId: (user_id: number) => people.find(person => person.user_id === user_id),
    withMobile: (mobile = '') => people.find(person => mobile && person.mobile === mobile),
    withToken,
    withCloudToken: (token: string) => people.find(person => cloudTokenOf(person) === token),
    all: () => [...people],
    invitedBy: (user_id: number) => people.filter(person => person.referee_id === user_id),
    withCloudId: (id = '') => people.find(person => cloudIdOf(person) === id),
    cloudIdOf,
    cloudTokenOf,
    /** What a login answers. */
    signIn: (person: Person) => ({
      token: tokenOf(person),
      user_id: person.user_id,
      mobile: person.mobile,
      nickName: person.nickName,
      avatarUrl: person.avatarUrl,
      uni_id: cloudIdOf(person),
    }),
  }
}

export type People = ReturnType<typeof createPeople>

/** Something that an area keeps for each person, made when it is first asked for. */
export function perPerson<P extends object, T>(create: (person: P) => T) {
  const records = new Map<P, T>()
  return (person: P) => {
    if (!records.has(person)) records.set(person, create(person))
    return records.get(person)!
  }
}
