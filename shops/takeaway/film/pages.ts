/*
 * Lists the film pages of the shop with their paths, titles and components. filmPage builds those
 * under pages/film, and the spread entries add pullDown to its result; the tab's page is written
 * out because its path and meta differ.
 */
import type { ShopPage } from '../../template/core/build'

const filmPage = (name: string, title: string, component: ShopPage['component']): ShopPage => ({
  path: `pages/film/${name}`,
  title,
  meta: { auth: true, title },
  component,
})

export const pages: ShopPage[] = [
  {
    path: 'pages/index/movieticket',
    pullDown: true,
    meta: { auth: true, sync: true, title: '电影票首页', group: '电影票' },
    // The import runs when this function is called, so listing a page does not load it.
    component: () => import('./MovieTicketPage.vue'),
  },
  { ...filmPage('cinema', '影院', () => import('./CinemaPage.vue')), pullDown: true },
  { ...filmPage('search', '查找', () => import('./SearchPage.vue')), pullDown: true },
  { ...filmPage('shadowticket', '影票', () => import('./FilmPage.vue')), pullDown: true },
  { ...filmPage('cinemadetail', '影院', () => import('./CinemaDetailPage.vue')), pullDown: true },
  filmPage('citySelector', '筛选地址', () => import('./CitySelectorPage.vue')),
  filmPage('seat', '选座位', () => import('./seat/SeatPage.vue')),
  filmPage('filmorders', '影票订单', () => import('./FilmOrdersPage.vue')),
]
