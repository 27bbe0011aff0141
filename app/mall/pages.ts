/*
 * Maps each page path of the mall to its title, its bar settings and a function that loads its
 * component. The table holds no logic: whoever takes `pages` finds an entry by its path and calls
 * `component` to get the page. No path occurs twice, whereas titles such as 购物车, 确认订单 and 商品详情 do,
 * because mall and shop have pages of their own for the same step. A title therefore doesn't
 * identify a page. Two entries, `pages/reshop/reshop` and `pages/store/detail/detail`, have a
 * title but no component, so code that reads the table must allow for that.
 */
import type { PageEntry } from '../../host/registry'

/**
 * The annotation makes the compiler check each entry against `PageEntry`, so a misspelt option
 * fails here. Paths carry no query: `pages/shoppingMall/shopDetail?id=6012` belongs to the entry
 * `pages/shoppingMall/shopDetail`.
 */
export const pages: PageEntry[] = [
  // Mall tab, channels and stores
  {
    path: 'pages/shoppingMall/goodsClass',
    title: '全部分类',
    ownBar: true,
    // The import sits inside a function, so the page's code is fetched when the function is called
    // and not when this table is loaded. A static import at the top would pull the page in with
    // the table.
    component: () => import('./home/CategoriesPage.vue'),
  },
  { path: 'pages/shoppingMall/store', title: '店铺', ownBar: true, component: () => import('./store/StorePage.vue') },
  { path: 'pages/shoppingMall/services', title: '家政服务', ownBar: true, component: () => import('./channels/ChannelPage.vue') },
  {
    path: 'pages/shoppingMall/product',
    title: '直销产品',
    ownBar: true,
    // `ChannelPage` serves three paths: services without props, this one and `sort` with
    // `divided`. A change to that component reaches all three.
    component: () => import('./channels/ChannelPage.vue'),
    props: { divided: true },
  },
  {
    path: 'pages/shoppingMall/sort',
    title: '团购优选',
    ownBar: true,
    // The same component and props as `product` above, so the entry itself tells the two apart by
    // path and title alone.
    component: () => import('./channels/ChannelPage.vue'),
    props: { divided: true },
  },
  { path: 'pages/shoppingMall/logo', title: '一线品牌', ownBar: true, component: () => import('./channels/BrandsPage.vue') },
  { path: 'pages/shoppingMall/recommend', title: '首页', ownBar: true, component: () => import('./home/MallPage.vue') },
  {
    path: 'pages/shoppingMall/expenditures',
    title: '网红爆款',
    ownBar: true,
    component: () => import('./channels/HotPicksPage.vue'),
  },
  { path: 'pages/reshop/reshop', title: '商城', ownBar: true },

  // Mall goods, cart and checkout
  { path: 'pages/shoppingMall/comment', title: '评论', component: () => import('./goods/CommentsPage.vue') },
  { path: 'pages/shoppingMall/buycard', title: '购物车', component: () => import('./cart/MallCartPage.vue') },
  {
    path: 'pages/shoppingMall/goodsCollect',
    title: '收藏列表',
    pullDown: true,
    bar: { buttons: [{ text: '管理' }] },
    // The button is given by its text alone; what a tap on it does isn't settled in this entry.
    component: () => import('./favourites/CollectedPage.vue'),
  },
  { path: 'pages/shoppingMall/confirm', title: '确认订单', component: () => import('./checkout/MallCheckoutPage.vue') },
  {
    path: 'pages/shoppingMall/shopDetail',
    title: '商品详情',
    ownBar: true,
    // The mall's goods page. The shop's, `pages/product/detail/detail`, has the same title but
    // another component, so a link must name the right path for its kind of goods.
    component: () => import('./goods/MallGoodsPage.vue'),
  },

  // Shop goods, cart and checkout
  { path: 'pages/order/confirm-order', title: '确认订单', component: () => import('./checkout/ShopCheckoutPage.vue') },
  {
    path: 'pages/product/category',
    title: '分类',
    ownBar: true,
    opening: 'none',
    // The one entry here that sets `opening`.
    component: () => import('./catalogue/CategoryPage.vue'),
  },
  { path: 'pages/product/list/list', title: '商品列表', pullDown: true, component: () => import('./catalogue/ListPage.vue') },
  { path: 'pages/product/detail/detail', title: '商品详情', component: () => import('./catalogue/detail/ShopGoodsPage.vue') },
  { path: 'pages/product/search/search', title: '搜索', component: () => import('./catalogue/SearchPage.vue') },
  {
    path: 'pages/product/detail/look-evaluate/look-evaluate',
    title: '商品评价',
    component: () => import('./catalogue/detail/ReviewsPage.vue'),
  },
  { path: 'pages/cart/cart', title: '购物车', component: () => import('./cart/ShopCartPage.vue') },

  // Pick-up stores
  { path: 'pages/store/address/address', title: '门店列表', component: () => import('./pickUp/StoreListPage.vue') },
  { path: 'pages/store/detail/detail', title: '门店详情' },

  // Coupons and favourites
  { path: 'pages/user/my-coupon/my-coupon', title: '我的优惠券', component: () => import('./coupons/MyCouponsPage.vue') },
  {
    path: 'pages/user/my_attention/my_attention',
    title: '我的收藏',
    // Go by the component rather than the path: `my_attention` opens the favourite goods, while
    // `my_collect` below opens the followed stores.
    component: () => import('./favourites/FavouriteGoodsPage.vue'),
  },
  { path: 'pages/user/my_collect/my_collect', title: '我的关注', component: () => import('./favourites/FollowedStoresPage.vue') },
  { path: 'pages/coupon/coupon', title: '领券中心', component: () => import('./coupons/CentrePage.vue') },
  { path: 'pages/coupon/detail', title: '优惠券详情', ownBar: true, component: () => import('./coupons/DetailPage.vue') },

  // Articles
  { path: 'pages/article/list/list', title: '文章列表', component: () => import('./articles/ArticleListPage.vue') },
  { path: 'pages/article/detail/detail', title: '文章详情', component: () => import('./articles/ArticlePage.vue') },

  // Gold-coin mall
  { path: 'pages/order/specieshop', title: '金币商城', ownBar: true, component: () => import('./coins/CoinMallPage.vue') },
  { path: 'pages/order/signin', title: '签到有礼', ownBar: true, component: () => import('./coins/CheckInPage.vue') },
  { path: 'pages/order/notice', title: '通知', ownBar: true, component: () => import('./coins/NoticesPage.vue') },

  // Merchants' shops
  { path: 'pages/shop/shop_list', title: '店铺列表', ownBar: true, component: () => import('./shops/ShopListPage.vue') },
  { path: 'pages/shop/shop', title: '店铺首页', ownBar: true, component: () => import('./shops/ShopHomePage.vue') },

  // Lottery and invite-help activity
  { path: 'pages/shop/activityRule', title: '活动规则', component: () => import('./lottery/RulesPage.vue') },
  { path: 'pages/shop/helpDetail', title: '邀请助力', component: () => import('./lottery/HelpPage.vue') },
  { path: 'pages/shop/jackpotLog', title: '我的红包', pullDown: true, component: () => import('./lottery/LogPage.vue') },
  {
    path: 'pages/shop/activity',
    title: '双十一盛典',
    bar: { look: 'clear', colour: 'var(--color-price)', buttons: [{ text: '分享' }] },
    // The one entry whose bar sets a look and a colour. The colour is a CSS variable, so it
    // follows the value that `--color-price` has where it is used.
    component: () => import('./lottery/LotteryPage.vue'),
  },

  // Pages that the back office composes
  { path: 'pages/diy-page/diy-page', title: '页面', ownBar: true, component: () => import('./diy/DiyPage.vue') },
]
