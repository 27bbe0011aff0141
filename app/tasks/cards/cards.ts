/** An influencer's account at a platform, to sign up for tasks with. */
export interface LiveTaskCard {
  id: number
  platform: string
  account: string
  platform_id: string
  level: string
  /** A screenshot of the account. */
  image: string
  /** What has become of it at the task that it is listed for: `LiveSignupStatus`, -1 for nothing. */
  status: number
}
