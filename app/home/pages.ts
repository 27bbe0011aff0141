import type { PageEntry } from '../../host/registry'
import HomePage from './HomePage.vue'

export const pages: PageEntry[] = [
  {
    path: 'pages/reindex/reindex',
    title: '首页',
    ownBar: true,
    pullDown: true,
    // It comes with the app and is drawn in one go with it.
    component: () => ({ default: HomePage }),
  },
  { path: 'pages/reindex/city', title: '城市选择', component: () => import('./cities/CityPage.vue') },
  { path: 'pages/reindex/search', title: '搜索功能', component: () => import('./search/SearchPage.vue') },
  { path: 'pages/reindex/rank', title: '达人排行榜', component: () => import('./ranking/RankingPage.vue') },
  { path: 'pages/reindex/city2', component: () => import('./cities/CityPage.vue'), props: { ranks: true } },

  // The back-to-top button, which has an address of its own too
  { path: 'components/view-top/view-top' },
]
