import { BedDouble, CircleUserRound, Clapperboard, House, Sparkles } from '@lucide/vue'
import type { ShopBuild } from '../template/core/build'
import { go } from '../template/core/router'
import { useAppStore } from '../template/core/stores/app'
import { useFilmStore } from './film/store'

const filmPage = (name: string, title: string) => ({
  path: `pages/film/${name}`,
  title,
  meta: { auth: true, title },
})

export const build: ShopBuild = {
  name: 'Vantrel',
  shopBaseUrl: import.meta.env.VITE_TAKEAWAY_URL ?? '/shop-backend/takeaway',
  tokenKey: 'token',
  home: 'pages/index/index',
  tabBar: [
    { pagePath: 'pages/index/index', text: '首页', icon: House },
    { pagePath: 'pages/index/inndemo', text: '客栈', icon: BedDouble },
    { pagePath: 'pages/index/movieticket', text: '电影票', icon: Clapperboard },
    { pagePath: 'pages/index/selected', text: '精选', icon: Sparkles },
    { pagePath: 'pages/index/user', text: '我的', icon: CircleUserRound },
  ],
  pages: [
    {
      path: 'pages/index/app',
      title: 'APP引导下载',
      pullDown: true,
      meta: { sync: true, title: 'app下载引导页', group: '商城' },
    },
    { path: 'pages/index/inndemo', title: '客栈', meta: { sync: true, title: '客栈', group: '商城' } },
    { path: 'pages/index/selected', title: '精选', meta: { sync: true, title: '精选', group: '商城' } },
    { path: 'pages/index/shopcategory', title: '商品分类', meta: { sync: true, title: '商品分类', group: '商城' } },
    { path: 'pages/index/movieticket', meta: { auth: true, sync: true, title: '电影票首页', group: '电影票' } },
    filmPage('cinema', '影院'),
    filmPage('search', '查找'),
    filmPage('shadowticket', '影票'),
    filmPage('cinemadetail', '影院'),
    filmPage('citySelector', '筛选地址'),
    filmPage('seat', '选座位'),
    filmPage('filmorders', '影票订单'),
    {
      path: 'pages/order/takeawayOrder/list',
      title: '我的订单',
      pullDown: true,
      meta: { auth: true, sync: true, title: '用户订单', group: '订单中心' },
    },
    { path: 'pages/user/address/edit', title: '编辑个人信息', meta: { auth: true, title: '编辑个人信息' } },
  ],
  blocks: {},
  messages: {
    templateId(id: number) {
      const app = useAppStore()
      void app.init(id)
      app.getshoptype('waimai')
    },
    latandlon: (place: { longitude?: string | number; latitude?: string | number } | undefined) =>
      useFilmStore().setPlace(place),
    movie: () => go('/pages/index/movieticket'),
  },
  goodsQuery: () => ({ waimai: useAppStore().type === 'waimai' ? 1 : 0 }),
}
