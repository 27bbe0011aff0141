import woman from '../../ui/emoji/woman.svg'
import man from '../../ui/emoji/man.svg'
import person from '../../ui/emoji/person.svg'

const standIn = (gender: unknown) => [woman, man][gender === '' ? -1 : Number(gender ?? -1)] ?? person

/** A user's picture; who has none gets one by gender: 0 is female, 1 male. Nobody has no picture. */
export const avatarOf = (user?: { avatarUrl: string; gender?: number | string }) =>
  user && (user.avatarUrl || standIn(user.gender))
