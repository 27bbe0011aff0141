/** Where goods are promoted; the back end knows the platforms by these names. */
export type AuditPlatform = 'dy' | 'ks'

/** Whether a user may promote goods at a platform. */
export interface InfluencerAuditState {
  /** -1 nothing handed in, 0 under review, 1 approved, 2 rejected. */
  status: number
  /** Why it was rejected. */
  reason?: string
}

/** What the platforms call the two numbers of an account, and where each is handed in. */
export const auditPlatforms = {
  dy: { name: '抖音', mark: 'douyin', id: '抖音号', number: '抖音UID', form: 'pages/live/supply/addTaskCard' },
  ks: { name: '快手', mark: 'kuaishou', id: '快手id', number: '快手号', form: 'pages/live/supply/addTaskCardKs' },
}
