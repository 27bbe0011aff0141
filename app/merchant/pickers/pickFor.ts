import { openFor } from '../../../host/navigate'
import type { lists, Option } from './lists'

/** Has the user pick a shop category, a category of local life, or a region. */
export const pickFor = (type: keyof typeof lists) => openFor<Option>('methes/pages/my/dpgl/provnnvce/provnnvce', { type })
