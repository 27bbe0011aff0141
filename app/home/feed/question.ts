/** What the feed is narrowed to, as its requests tell it; empty where nothing was chosen. */
export interface JobChoice {
  /** The name of the kind of task. */
  type: string
  category_id: number | ''
  sort_id: number | ''
}
export const noChoice = (): JobChoice => ({ type: '全部任务', category_id: '', sort_id: '' })

/** Before the phone has told where it is. */
export const nowhere = { lng: 0, lat: 0 }

export const FEED = 'user.user/index'
/** What the feed asks for a page of jobs. */
export const question = (page: number, { category_id, sort_id }: JobChoice, where: object) => ({
  ...where,
  task_id: 2,
  category_id,
  sort_id,
  tag: '',
  page,
  rows: 10,
})
