import type { Friend } from '../../shell/messaging/records'

/** The first character of each letter's readings, in the order of a Chinese dictionary. */
const firsts = [...'阿八嚓哒妸发旮哈讥咔垃痳拏噢妑七呥扨它穵夕丫帀']
const letters = [...'ABCDEFGHJKLMNOPQRSTWXYZ']
const dictionary = new Intl.Collator('zh-Hans-CN')

/** The letter under which a name is looked up, "#" for signs and digits. */
export function letterOf(name: string) {
  const [sign = ''] = name
  if (/[a-z]/i.test(sign)) return sign.toUpperCase()
  if (!/\p{Script=Han}/u.test(sign)) return '#'
  return letters[firsts.findLastIndex(first => dictionary.compare(first, sign) <= 0)] ?? '#'
}

export const friendName = ({ userID, profile }: Friend) => profile.nick || userID

/** Friends by their letters. Who comes twice stands once. */
export function sectionsOf(friends: Friend[]) {
  const sections = new Map<string, Friend[]>()
  for (const friend of new Map(friends.map(friend => [friend.userID, friend])).values()) {
    const key = letterOf(friendName(friend))
    sections.set(key, [...(sections.get(key) ?? []), friend])
  }
  return [...sections].sort(([a], [b]) => (a < b ? -1 : 1)).map(([key, friendList]) => ({ key, friendList }))
}
