import { picture } from './pictures.ts'

export interface Person {
  user_id: number
  mobile: string
  password: string
  nickName: string
  avatarUrl: string
  /** The person is also a merchant. */
  shop?: string
}

export const seeded: Omit<Person, 'user_id' | 'avatarUrl'>[] = [
  { mobile: '13800000001', password: 'zubo1234', nickName: '林小满', shop: '小满生活馆' },
  { mobile: '13800000002', password: 'zubo1234', nickName: '周野' },
  { mobile: '13800000003', password: 'zubo1234', nickName: '许知夏' },
]

/** The code that every SMS of the development back end carries. */
export const SMS_CODE = '123456'

export function createPeople() {
  const people: Person[] = []
  const sessions = new Map<string, Person>()

  const add = (person: Omit<Person, 'user_id' | 'avatarUrl'>) => {
    const added = { ...person, user_id: 1001 + people.length, avatarUrl: picture(person.nickName.slice(-1), 'face') }
    people.push(added)
    sessions.set(`token-${added.mobile}`, added)
    return added
  }
  seeded.forEach(add)

  return {
    add,
    withMobile: (mobile = '') => people.find(person => person.mobile === mobile),
    withToken: (token: string) => sessions.get(token),
    /** What a login answers. */
    signIn: (person: Person) => ({
      token: `token-${person.mobile}`,
      user_id: person.user_id,
      mobile: person.mobile,
      nickName: person.nickName,
      avatarUrl: person.avatarUrl,
    }),
  }
}

export type People = ReturnType<typeof createPeople>
