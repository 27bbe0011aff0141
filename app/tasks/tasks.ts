import type { SentTime } from '../../ui/time'

/** The kinds of tasks: an address and the back end call them by these numbers. */
export const LIVE = '1'
export const VISIT = '2'
export const CLIP = '3'

interface TaskBonus {
  level: number
  /** In yuan. */
  money: number
}

/** What merchants offer influencers, as lists show it. */
export interface LiveTask {
  id: number
  task_type: number
  /** What publishes a clip's video, which is made already; 0 for all others. */
  job_id?: number
  title: string
  cover: string
  platform: string
  form: 'live' | 'video'
  area: string
  /** Commission in percent. */
  cps: number
  /** What an influencer gets, from the lowest level to the highest. */
  bonus?: TaskBonus[]
  /** How many influencers are wanted. */
  num: number
  sign_count: number
  end_time: SentTime
  /** 0: the task has no group to chat in. */
  groupid: number | string
}

/** The whole of a task, as its own page shows it. */
export interface TaskDetail extends LiveTask {
  /** The shop's name. */
  owner: string
  address: string
  advantage: string
  /** What an influencer has to fulfil. */
  rule: { key: string; value: string }[]
  details: string
  /** The user has signed up. */
  is_sign: boolean | number
  share_img: string
  /** A picture of the code. */
  qrcode: string
  /** Empty: a text made from the title stands for it. */
  share_copywriting: string
}

/** The levels that a task asks for, and what they get, both from the lowest to the highest. */
export function bonusRange(bonus?: LiveTask['bonus']) {
  const [first, last] = [bonus?.[0], bonus?.at(-1)]
  if (!first || !last) return { levelRequirements: 'LV0', brokerage: '0' }
  if (first === last) return { levelRequirements: `LV${first.level}`, brokerage: `${first.money}` }
  return { levelRequirements: `LV${first.level}-LV${last.level}`, brokerage: `${first.money}-${last.money}` }
}

/** What each level gets, in one line. */
export const bonusText = (bonus: LiveTask['bonus']) => bonus?.map(({ level, money }) => `LV${level}-${money}`).join('、')
