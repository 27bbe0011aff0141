import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  // Players
  {
    path: 'pages/vdplay/indexapp',
    ownBar: true,
    overlays: [
      { id: 'commentbox', layer: 1 },
      { id: 'inputbox', layer: 2 },
      { id: 'videoGoods', layer: 3 },
      { id: 'gift', layer: 4 },
      { id: 'fill', layer: 5 },
      { id: 'pop_menu', layer: 6, popup: { top: '55px', right: '10px', width: '120px', height: '310px' } },
    ],
  },
  {
    path: 'pages/vdplay/memberplay',
    ownBar: true,
    overlays: [{ id: 'member-commentbox', layer: 4 }, { id: 'member-inputbox', layer: 5 }],
  },
  {
    path: 'pages/vdplay/vdlistapp',
    ownBar: true,
    overlays: [{ id: 'mycommentbox', layer: 7 }, { id: 'myinputbox', layer: 8 }],
  },
  { path: 'pages/vdplay/index', ownBar: true },

  // Publishing
  { path: 'pages/vdplay/add-new', title: '添加视频', ownBar: true },
  { path: 'pages/vdplay/add-next', title: '添加视频-第二步', ownBar: true },
  {
    path: 'pages/vdplay/add-release',
    title: '小视频发布',
    bar: { look: 'dark', align: 'left' },
    overlays: [{ id: 'addConfig', layer: 5 }, { id: 'addShow', layer: 6 }],
  },
  {
    path: 'pages/vdplay/add-release-tv',
    title: '短剧发布',
    bar: { look: 'dark', align: 'left' },
    overlays: [{ id: 'addConfig', layer: 5 }, { id: 'addShow', layer: 6 }],
  },
  { path: 'pages/vdplay/add-release-topic', title: '添加话题', pullDown: true, bar: { look: 'dark' } },
  { path: 'pages/vdplay/add-release-skill', title: '添加技能', ownBar: true, pullDown: true },
  { path: 'pages/vdplay/add-release-study', title: '拜师学艺', pullDown: true, bar: { look: 'dark' } },
  { path: 'pages/vdplay/add-release-goods', title: '添加商品', pullDown: true, bar: { look: 'dark' } },
  { path: 'pages/vdplay/add-release-at', title: '添加朋友', pullDown: true, bar: { look: 'dark' } },
  { path: 'pages/vdplay/add-release-episode', title: '添加选集', pullDown: true, bar: { look: 'dark' } },
  { path: 'pages/vdplay/add-cover', title: '封面选择', bar: { look: 'dark' } },
]
