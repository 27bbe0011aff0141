/** The influencers that a task takes; texts are as the merchant typed them. */
export interface LevelRule {
  level: number
  num: string
  /** What each gets. */
  price: string
  use_num: 0
}
