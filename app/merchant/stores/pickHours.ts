import { openFor } from '../../../host/navigate'

/** Has the user put together when a shop is open: "周一,周二9:00-18:00". */
export const pickHours = () => openFor<string>('pakagePages/pages/set_time/index')
