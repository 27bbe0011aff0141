import { config } from '../../shell/config'

/** A picture of the app's own. */
export const picture = (file: string) => config.imgUrl + file
