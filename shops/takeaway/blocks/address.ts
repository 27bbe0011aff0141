import { createBus } from '../../../host/events'

/** Tells the other blocks of a page, by the page's id, of the address that its position block shows now. */
export const addressBus = createBus<Record<number, string>>()
