/*
 * Registers the chat page, which only signed-in users open, loading its component on demand.
 */
import type { ShopPage } from '../core/build'

export const pages: ShopPage[] = [
  {
    path: 'pages/chat/index',
    title: '客服',
    meta: { auth: true, sync: true, title: '客服', group: '客服' },
    component: () => import('./ChatPage.vue'),
  },
]
