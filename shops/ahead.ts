import { createKept } from '../host/kept'
import { servers } from './servers'
import { askAhead } from './template/core/client'
import { linkedPage } from './template/core/shareCode'

/*
 * Runs while the rest of the shop's code is on its way: asks for its settings and designs. Most links lead to a goods, which
 * is asked for too, and the files of its page are fetched.
 */

const { shopBaseUrl, tokenKey } = servers[document.documentElement.dataset.shop as keyof typeof servers]
askAhead(shopBaseUrl, 'init')

const { path, query } = linkedPage(location.hash.slice(1))
// In its frame the phone app says first who is signed in.
if (path === 'pages/goods/index' && query.id && window.parent === window) {
  askAhead(shopBaseUrl, `goods/goods/${encodeURIComponent(query.id)}`, createKept('').text(tokenKey))
  for (const link of document.querySelectorAll<HTMLLinkElement>('link[data-rel]')) link.rel = link.dataset.rel!
}
