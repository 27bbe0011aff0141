import { openFor } from '../../../host/navigate'

/** Has the user put together when a shop is open: "周一,周二9:00-18:00". */
export const pickHours = () => openFor<string>('pakagePages/pages/set_time/index')

/** Has the user say where a shop lies: "30.25,120.17", latitude first, as the country's maps count. */
export const pickPosition = () => openFor<string>('pages/remy/map')
