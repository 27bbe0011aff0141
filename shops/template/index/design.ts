import type { PageDesign } from '../core/stores/app'

/** What the back end answers for one page of the operator's. */
export interface DesignAnswer {
  name: string
  diypage?: { page: PageDesign }
}
