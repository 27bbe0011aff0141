import type { PageEntry } from '../../host/registry'

export const pages: PageEntry[] = [
  // Conversations
  { path: 'pages_im/index/login', title: 'im登录' },
  { path: 'pages_im/index/index', title: '消息', ownBar: true },
  { path: 'pages_im/index/chat', title: '对话', ownBar: true },
  { path: 'pages_im/video', title: '对话', ownBar: true },
  { path: 'pages_im/index/system', title: '系统消息' },

  // Contacts
  { path: 'pages_im/index/search', title: '添加好友' },
  { path: 'pages_im/index/contact', title: '通讯录' },
  { path: 'pages_im/index/user-profile', title: '聊天详情' },

  // Groups
  { path: 'pages_im/index/create', title: '创建群聊' },
  { path: 'pages_im/index/groups', title: '群聊列表' },
  { path: 'pages_im/index/group-profile', title: '群聊设置' },
  { path: 'pages_im/index/group_ma', title: '群二维码名片' },
  { path: 'pages_im/index/group_user', title: '群成员' },
  { path: 'pages_im/index/members', title: '查看更多' },
  { path: 'pages_im/index/set_notification', title: '群公告' },
  { path: 'pages_im/index/edit-user', title: '修改群名称' },
]
