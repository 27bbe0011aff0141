/*
 * Lists the pages of the chat by path, for whatever opens pages from PageEntry records. An entry
 * says what the page is called, which buttons its bar gets or that it brings its own bar, and
 * which component draws it. Components are given as functions that import them, so a page's code
 * is loaded when its function is called rather than with this list. Several paths may lead to one
 * component, and an entry may have none.
 */
import { CirclePlus, Plus } from '@lucide/vue'
import type { PageEntry } from '../../host/registry'

/**
 * The test login has a component in development alone. Vite puts a constant in place of
 * import.meta.env.DEV when it builds, so in production the component is undefined and the page's
 * code stays out of the bundle.
 */
export const pages: PageEntry[] = [
  // Conversations
  { path: 'pages/im/im', title: 'im', component: () => import('./ChatKitPage.vue') },
  {
    path: 'pages_im/index/login',
    title: 'im登录',
    component: import.meta.env.DEV ? () => import('./conversations/TestLoginPage.vue') : undefined,
  },
  { path: 'pages_im/index/index', title: '消息', ownBar: true, component: () => import('./conversations/ConversationsPage.vue') },
  { path: 'pages_im/index/chat', title: '对话', ownBar: true, component: () => import('./room/ChatPage.vue') },
  { path: 'pages_im/video', title: '对话', ownBar: true, component: () => import('./room/VideoPage.vue') },
  { path: 'pages_im/index/system', title: '系统消息', component: () => import('./conversations/NoticesPage.vue') },

  // Contacts
  { path: 'pages_im/index/search', title: '添加好友', component: () => import('./contacts/SearchPage.vue') },
  { path: 'pages_im/index/contact', title: '通讯录', component: () => import('./contacts/ContactsPage.vue') },
  { path: 'pages_im/index/user-profile', title: '聊天详情', component: () => import('./profile/UserProfilePage.vue') },

  // Groups
  { path: 'pages_im/index/create', title: '创建群聊', component: () => import('./groups/CreateGroupPage.vue') },
  {
    path: 'pages_im/index/groups',
    title: '群聊列表',
    bar: { buttons: [{ text: '创建群聊', icon: Plus }] },
    // chat_kit/my-groups shows this component too, but its entry gives no button, so the page
    // can't count on being opened with one.
    component: () => import('./groups/GroupsPage.vue'),
  },
  { path: 'pages_im/index/group-profile', title: '群聊设置', component: () => import('./groups/GroupSettingsPage.vue') },
  { path: 'pages_im/index/group_ma', title: '群二维码名片', component: () => import('./groups/GroupCodePage.vue') },
  { path: 'pages_im/index/group_user', title: '群成员', component: () => import('./groups/MembersPage.vue') },
  { path: 'pages_im/index/members', title: '查看更多', component: () => import('./groups/MemberOverviewPage.vue') },
  { path: 'pages_im/index/set_notification', title: '群公告', component: () => import('./groups/GroupNoticePage.vue') },
  { path: 'pages_im/index/edit-user', title: '修改群名称', component: () => import('./groups/GroupNamePage.vue') },

  // The chat kit of the cloud accounts, whose chats are the same
  {
    path: 'chat_kit/conversations',
    title: '会话列表',
    bar: { buttons: [{ text: '更多', icon: CirclePlus }] },
    // This list has a component of its own, while the contacts, group creation, group list and
    // notices below share theirs with pages_im: a change to one of those shows under both paths.
    component: () => import('./conversations/KitConversationsPage.vue'),
  },
  { path: 'chat_kit/contacts', title: '通讯录', component: () => import('./contacts/ContactsPage.vue') },
  { path: 'chat_kit/users', title: '用户列表', component: () => import('./contacts/ContactsPage.vue') },
  { path: 'chat_kit/create-group', title: '创建群聊', component: () => import('./groups/CreateGroupPage.vue') },
  { path: 'chat_kit/my-groups', title: '我的群聊', component: () => import('./groups/GroupsPage.vue') },
  { path: 'chat_kit/system-notices', title: '系统消息', component: () => import('./conversations/NoticesPage.vue') },
  { path: 'chat_kit/chat', bar: { buttons: [{ text: '...' }] } },
  { path: 'chat_kit/chat-settings', title: '聊天设置' },
  { path: 'chat_kit/group', title: '群信息', bar: { buttons: [{ text: '管理' }] } },
  { path: 'chat_kit/group-code', title: '群聊二维码' },
  { path: 'chat_kit/add-to-group', ownBar: true },
  { path: 'chat_kit/notifications' },
  { path: 'chat_kit/video', ownBar: true },
  { path: 'chat_kit/code', title: '代码浏览' },
]
