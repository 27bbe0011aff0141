import woman from '@twemoji/svg/1f469.svg'
import man from '@twemoji/svg/1f468.svg'
import person from '@twemoji/svg/1f9d1.svg'

/** Stands for the picture of a user who has none, by gender. */
export const defaultAvatar = (gender: unknown) => [woman, man][gender === '' ? -1 : Number(gender ?? -1)] ?? person
