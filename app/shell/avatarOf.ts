import woman from '@twemoji/svg/1f469.svg'
import man from '@twemoji/svg/1f468.svg'
import person from '@twemoji/svg/1f9d1.svg'

const standIn = (gender: unknown) => [woman, man][gender === '' ? -1 : Number(gender ?? -1)] ?? person

/** A user's picture; who has none gets one by gender: 0 is female, 1 male. Nobody has no picture. */
export const avatarOf = (user?: { avatarUrl: string; gender?: number | string }) => user && (user.avatarUrl || standIn(user.gender))
