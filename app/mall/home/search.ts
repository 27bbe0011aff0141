import { shallowRef } from 'vue'

/** A category of the mall; 0 stands for all. */
export interface ActiveCategory {
  category_id: number
  name: string
}

export interface MallQuestion {
  text: string
  category: ActiveCategory
}

/** What the categories page has the mall tab look for, which may open for it only then. */
export const search = shallowRef<MallQuestion>()
