import { build } from './build'

/** The whole address of a file that the back end stores; one that is whole already stays. */
export const cdn = (path = '') =>
  !path || /^(\w+:|\/\/)/.test(path) || path.startsWith(`${build.shopBaseUrl}/`)
    ? path
    : `${build.shopBaseUrl}/${path.replace(/^\/+/, '')}`

/** The same as a picture of a style. */
export const css = (path = '') => (path ? `url(${JSON.stringify(cdn(path))})` : undefined)
