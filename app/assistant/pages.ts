/*
 * Lists the assistant's pages for the app's registry: each entry ties a path to its title and,
 * where needed, to settings for its bar. The entry page aligns its bar left and puts two buttons
 * there, of which only the first has an icon, handed over as a component and not by name. Entries
 * with ownBar bring a bar themselves.
 */
import { CircleUserRound } from '@lucide/vue'
import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  {
    path: 'pages_chatGPT/pages/index/index',
    title: 'ZuboAI',
    bar: { align: 'left', buttons: [{ text: '我的', icon: CircleUserRound }, { text: '注册VIP ->' }] },
  },
  { path: 'pages_chatGPT/pages/chat/chat', title: 'AI对话' },
  { path: 'pages_chatGPT/pages/chat/chat_inner', title: 'AI对话' },

  // Writing from templates
  { path: 'pages_chatGPT/pages/home/home', title: '创作' },
  { path: 'pages_chatGPT/pages/home/answer', title: '提问结果' },
  { path: 'pages_chatGPT/pages/home/ask', title: '提问记录' },

  // The assistant's own account
  { path: 'pages_chatGPT/pages/login/index', title: '登录', ownBar: true },
  { path: 'pages_chatGPT/pages/register/index', title: '用户注册', ownBar: true },
  { path: 'pages_chatGPT/pages/register/mobile', title: '手机注册', ownBar: true },
  { path: 'pages_chatGPT/pages/my/my', title: '我的' },
  { path: 'pages_chatGPT/pages/my/member', title: '会员充值', ownBar: true },
  { path: 'pages_chatGPT/pages/my/integral', title: '我的积分' },

  { path: 'pages_chatGPT/pages/activity/activity', title: '活动中心', ownBar: true },
  { path: 'pages_chatGPT/pages/activity/details', title: '活动内容' },
]
