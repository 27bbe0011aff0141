/*
 * Lists two pages with their display options; each `component` imports its Vue file only when it
 * is called.
 */
import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  { path: 'pages/urlscheme/urlscheme', ownBar: true, opening: 'none', component: () => import('./LandingPage.vue') },
  {
    path: 'pages/update/update',
    title: '发现新版本',
    ownBar: true,
    opening: 'fade',
    seeThrough: true,
    component: () => import('./UpdatePage.vue'),
  },
]
