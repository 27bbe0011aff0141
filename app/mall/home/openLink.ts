import { openOutside } from '../../../host/outside'
import { gotoPage } from '../../shell/navigate'

/** Follows what the back office has set: a web address, or a page of the app with its query. */
export function openLink(link: string) {
  if (/^https?:\/\//i.test(link)) openOutside(link)
  else gotoPage(link)
}
