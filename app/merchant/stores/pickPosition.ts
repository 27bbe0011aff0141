import { openFor } from '../../../host/navigate'

/** Has the user say where a shop lies: "30.25,120.17", latitude first, as the country's maps count. */
export const pickPosition = () => openFor<string>('pages/remy/map')
