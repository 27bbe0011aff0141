/*
 * Lists the pages for signing in, binding a number, consent, settings, the web-view shops and the
 * cloud account, each under the path by which it is opened. Components are given as functions that
 * import them, so a page's code is loaded when its function is called and not with this list. The
 * entries of the cloud account carry a path and at times a title, but no component.
 */
import type { PageEntry } from '../../host/registry'

/**
 * Paths are what open() and the tests name, so changing one here breaks whoever opens it.
 */
export const pages: PageEntry[] = [
  // Signing in
  {
    path: 'pages/login/openlogin',
    title: '登录',
    ownBar: true,
    // Shared with mobileLogin below, which leaves out oneClick.
    component: () => import('./login/LoginPage.vue'),
    props: { oneClick: true },
  },
  { path: 'pages/login/mobileLogin', title: '登录', ownBar: true, component: () => import('./login/LoginPage.vue') },
  { path: 'pages/login/weblogin', title: '登录', component: () => import('./login/WebLoginPage.vue') },
  { path: 'pages/login/login', title: '登录', component: () => import('./login/ProfileLoginPage.vue') },
  // Empty: only its address is of use.
  { path: 'pages/login/mplogin', title: '登录', component: async () => ({ default: () => null }) },
  { path: 'pages/check_identity/check_identity', ownBar: true, component: () => import('./IdentityPage.vue') },

  // Binding a phone number
  {
    path: 'pages/login/wxLoginBindMobile',
    title: '绑定手机号',
    ownBar: true,
    // A WeChat login without a number ends up here.
    component: () => import('./login/BindMobilePage.vue'),
  },
  { path: 'pages/login/bindmobile', title: '绑定手机号', component: () => import('./login/BindConsentPage.vue') },

  // Consent, agreements and settings
  { path: 'pages/index/agreement', component: () => import('./AgreementPage.vue') },
  { path: 'pages/set/set', title: '设置', component: () => import('./SettingsPage.vue') },
  { path: 'pages/privacy/privacy', ownBar: true, component: () => import('./ConsentPage.vue') },

  // The page that holds the web-view shops
  {
    path: 'pages/miniProgram/index',
    ownBar: true,
    opening: 'slideUp',
    // Imported on demand like the others, though this page slides up when it opens.
    component: () => import('./webview/WebViewPage.vue'),
  },

  // The cloud account
  { path: 'cloud_account/profile', title: '个人资料' },
  { path: 'cloud_account/login' },
  { path: 'cloud_account/login-password' },
  { path: 'cloud_account/login-code', title: '手机验证码登录' },
  { path: 'cloud_account/deactivate', title: '注销账号' },
  { path: 'cloud_account/bind-mobile', title: '绑定手机号码' },
  { path: 'cloud_account/register', title: '注册' },
  { path: 'cloud_account/register-email', title: '邮箱验证码注册' },
  { path: 'cloud_account/reset-password', title: '重置密码' },
  { path: 'cloud_account/reset-password-email', title: '通过邮箱重置密码' },
  { path: 'cloud_account/change-password', title: '修改密码' },
  { path: 'cloud_account/set-password', title: '设置密码' },
  { path: 'cloud_account/web' },
]
