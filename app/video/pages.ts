/*
 * Lists the pages of the video area, each with its path, its bar and the component that draws it.
 * Components are given as functions that import them, so the code of a page is loaded when its
 * function is called and not with this list. Pages that share a component are told apart by their
 * `props`.
 */
import type { PageEntry } from '../../host/registry'

/**
 * These three loaders serve several entries each. The value in `props` has to be one that the
 * component knows, as it alone decides which kind of page or list appears.
 */
const storedList = () => import('./StoredListPage.vue')
const publish = () => import('./publish/PublishPage.vue')
const pickList = () => import('./publish/PickList.vue')
/**
 * Without `as const` the type of `look` would widen to `string`, as the object is declared apart
 * from the entries that use it.
 */
const dark = { look: 'dark' } as const

export const pages: PageEntry[] = [
  // Players
  { path: 'pages/vdplay/indexapp', ownBar: true, component: () => import('./feed/FeedPage.vue') },
  { path: 'pages/vdplay/memberplay', ownBar: true, component: storedList, props: { kind: 'memberplay' } },
  { path: 'pages/vdplay/vdlistapp', ownBar: true, component: storedList, props: { kind: 'vdlistapp' } },
  { path: 'pages/vdplay/index', ownBar: true, component: () => import('./shared/SharedVideoPage.vue') },

  // Publishing
  { path: 'pages/vdplay/add-new', title: '添加视频', ownBar: true, component: () => import('./publish/EntryPage.vue') },
  { path: 'pages/vdplay/add-next', title: '添加视频-第二步', ownBar: true, component: () => import('./publish/PreviewPage.vue') },
  {
    path: 'pages/vdplay/add-release',
    title: '小视频发布',
    bar: { look: 'dark', align: 'left' },
    component: publish,
    props: { kind: 'video' },
  },
  {
    path: 'pages/vdplay/add-release-tv',
    title: '短剧发布',
    bar: { look: 'dark', align: 'left' },
    component: publish,
    props: { kind: 'episode' },
  },
  { path: 'pages/vdplay/add-release-skill', title: '添加技能', component: () => import('./feed/SkillPage.vue') },
  {
    path: 'pages/vdplay/add-release-topic',
    title: '添加话题',
    pullDown: true,
    bar: dark,
    component: pickList,
    props: { list: 'topic' },
  },
  {
    path: 'pages/vdplay/add-release-at',
    title: '添加朋友',
    pullDown: true,
    bar: dark,
    component: pickList,
    props: { list: 'at' },
  },
  {
    path: 'pages/vdplay/add-release-episode',
    title: '添加选集',
    pullDown: true,
    bar: dark,
    component: pickList,
    props: { list: 'episode' },
  },
  {
    path: 'pages/vdplay/add-release-goods',
    title: '添加商品',
    pullDown: true,
    bar: dark,
    component: () => import('./publish/GoodsPage.vue'),
  },
  { path: 'pages/vdplay/add-cover', title: '封面选择', bar: dark, component: () => import('./publish/CoverPage.vue') },
  {
    path: 'pages/vdplay/add-release-study',
    title: '拜师学艺',
    pullDown: true,
    bar: dark,
    component: () => import('./study/StudyPage.vue'),
  },
]
