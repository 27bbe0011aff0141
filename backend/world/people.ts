import { picture } from '../outside/pictures.ts'
import { daysAgo, now } from './clock.ts'
import { held, type Holder } from './ledger.ts'

export interface Person extends Holder {
  user_id: number
  /** What their phone asks by. It stays theirs when their number changes, and is nobody else's after them. */
  token: string
  /** Empty while somebody who came by WeChat has not given it. */
  mobile: string
  password: string
  nickName: string
  avatarUrl: string
  /** What they are for a time, and until when. */
  memberships: Map<string, number>
  /** In yuan, by the entries. */
  readonly balance: number
  /** Records name people; a phone reads no person whole. */
  toJSON: () => void
  /** Six digits; empty until they set them. */
  payPassword: string
  /** "0" female, "1" male. */
  gender?: string
  /** Names of the home region; `address` holds the district's. */
  province?: string
  city?: string
  address?: string
  /** When they signed up, and who brought them in. */
  joined: number
  referee?: Person
}

const FIRST_ID = 1001

type NewPerson = Pick<Person, 'mobile' | 'password' | 'nickName'> & Partial<Person>

export const seeded: NewPerson[] = [
  { mobile: '13800000001', password: 'zubo1234', nickName: '林小满', payPassword: '258036' },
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

  function add(person: NewPerson) {
    const user_id = FIRST_ID + people.length
    const token = `token-${person.mobile || user_id}`
    const added: Person = {
      payPassword: '',
      joined: now(),
      ...person,
      entries: [],
      memberships: new Map(),
      get balance() {
        return held(this, 'balance')
      },
      toJSON() {},
      user_id,
      token: people.some(earlier => earlier.token === token) ? `token-${user_id}` : token,
      avatarUrl: picture(person.nickName.slice(-1), 'face'),
    }
    people.push(added)
    return added
  }
  const seeds = seeded.map(add)
  for (const [at, referee] of [undefined, 0, 0, 0, 2, 4, undefined].entries()) {
    Object.assign(seeds[at]!, { joined: daysAgo(90 - 9 * at), referee: seeds[referee ?? -1] })
  }

  const cloudIdOf = ({ user_id }: Person) => `cloud-${user_id}`
  const cloudTokenOf = ({ user_id }: Person) => `cloud-token-${user_id}`
  /** Who has asked for something since the start. */
  const played = new Set<Person>()
  /** Who has deleted their account. */
  const gone = new Set<Person>()

  return {
    /** Has long been here, so that every page has something to show; everybody else begins with little. */
    regular: seeds[0]!,
    add,
    withId: (user_id: number) => people.find(person => person.user_id === user_id),
    withMobile: (mobile = '') => people.find(person => mobile && person.mobile === mobile),
    withToken(token: string) {
      const person = people.find(person => person.token === token && !gone.has(person))
      if (person) played.add(person)
      return person
    },
    /** Somebody has signed in as them since the start; others act by themselves. */
    isPlayed: (person: Person) => played.has(person),
    /** Their number is free for somebody new. */
    leave(person: Person) {
      person.mobile = ''
      played.delete(person)
      gone.add(person)
    },
    withCloudToken: (token: string) => people.find(person => cloudTokenOf(person) === token && !gone.has(person)),
    all: () => [...people],
    invitedBy: (me: Person) => people.filter(({ referee }) => referee === me),
    withCloudId: (id = '') => people.find(person => cloudIdOf(person) === id),
    cloudIdOf,
    cloudTokenOf,
    /** What a login answers. */
    signIn: (person: Person) => ({
      token: person.token,
      user_id: person.user_id,
      mobile: person.mobile,
      username: person.mobile,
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
