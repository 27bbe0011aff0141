/*
 * Lists the user's own pages, all of them marked `auth`. Each entry gives a path and a function
 * that imports its component when called. The two edit pages leave out `sync` and `group`, which
 * the other entries have.
 */
import type { ShopPage } from '../core/build'

/**
 * Shared by favourites and viewed goods; `kind` in the props tells the page which of them to show.
 */
const marks = () => import('./MarksPage.vue')
/**
 * One page serves three accounts. `account` has to be money, commission or score, the same word
 * that ends the path, and a further account needs an entry of its own here.
 */
const wallet = () => import('./wallet/WalletPage.vue')

export const pages: ShopPage[] = [
  {
    path: 'pages/user/info',
    title: '我的信息',
    meta: { auth: true, sync: true, title: '用户信息', group: '用户中心' },
    component: () => import('./InfoPage.vue'),
  },
  {
    path: 'pages/user/goods-collect',
    title: '我的收藏',
    meta: { auth: true, sync: true, title: '商品收藏', group: '用户中心' },
    component: marks,
    props: { kind: 'favourites' },
  },
  {
    path: 'pages/user/goods-log',
    title: '我的足迹',
    meta: { auth: true, sync: true, title: '浏览记录', group: '用户中心' },
    component: marks,
    props: { kind: 'viewed' },
  },
  {
    path: 'pages/user/address/list',
    title: '收货地址',
    meta: { auth: true, sync: true, title: '地址管理', group: '用户中心' },
    component: () => import('./address/ListPage.vue'),
  },
  {
    path: 'pages/user/address/edit',
    title: '编辑地址',
    meta: { auth: true, title: '编辑地址' },
    component: () => import('./address/EditPage.vue'),
  },
  {
    path: 'pages/user/invoice/list',
    title: '发票管理',
    meta: { auth: true, sync: true, title: '发票管理', group: '用户中心' },
    component: () => import('./invoice/ListPage.vue'),
  },
  {
    path: 'pages/user/invoice/edit',
    title: '编辑发票',
    meta: { auth: true, title: '编辑发票' },
    component: () => import('./invoice/EditPage.vue'),
  },
  {
    path: 'pages/user/wallet/money',
    title: '我的余额',
    meta: { auth: true, sync: true, title: '用户余额', group: '用户中心' },
    component: wallet,
    props: { account: 'money' },
  },
  {
    path: 'pages/user/wallet/commission',
    title: '我的佣金',
    meta: { auth: true, sync: true, title: '用户佣金', group: '分销中心' },
    component: wallet,
    props: { account: 'commission' },
  },
  {
    path: 'pages/user/wallet/score',
    title: '我的积分',
    meta: { auth: true, sync: true, title: '用户积分', group: '用户中心' },
    component: wallet,
    props: { account: 'score' },
  },
]
