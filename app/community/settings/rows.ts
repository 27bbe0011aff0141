/*
 * Describes the settings pages as data: groups of rows, built by one function per page. They are
 * functions so that each call takes the user's present details, and they also work without a user.
 */
import { maskNumber } from '../../../ui/numbers'
import { edition } from '../../shell/config'
import type { User } from '../../shell/session'

/**
 * The optional fields decide what a row is. `on: false` is a switch that is off, while a row
 * without `on` is no switch, so compare with undefined and not by truthiness.
 */
interface SettingsRow {
  label: string
  /** The page that it leads to. */
  path?: string
  value?: string
  /** A switch, and how it stands each time the page opens. */
  on?: boolean
  picture?: string
}

interface SettingsGroup {
  title?: string
  rows: SettingsRow[]
}

/** The settings of the video side, by page. */
export const settings = {
  menu: (): SettingsGroup[] => [
    {
      rows: [
        { label: '个人信息', path: 'pages/vdplay/set-user' },
        { label: '帐号管理', path: 'pages/vdplay/set-account' },
      ],
    },
    {
      rows: [
        { label: '消息通知', on: true },
        { label: '视频水印', on: false },
      ],
    },
    {
      rows: [
        { label: '检查更新', value: `当前版本${edition.name}` },
        { label: '关于我们', path: 'pages/set/gywm/gywm' },
        { label: '意见反馈', path: 'pages/userinfo/complaint' },
      ],
    },
  ],
  user: (user?: User): SettingsGroup[] => [
    {
      rows: [
        { label: '头像', picture: user?.avatarUrl ?? '' },
        { label: '昵称', value: user?.nickName, path: 'pages/user/set/set' },
        { label: '性别', path: 'pages/user/set/set' },
        { label: '个性签名', value: '暂未开放' },
      ],
    },
  ],
  // The fallback to '' comes before String, which would otherwise turn a missing number into the
  // text 'undefined'.
  account: (user?: User): SettingsGroup[] => [
    {
      rows: [
        { label: '手机号', value: maskNumber(String(user?.mobile ?? '')), path: 'pages/vdplay/set-account-mobile' },
        { label: '修改密码', path: 'pages/user/user_password' },
      ],
    },
    {
      title: '帐号绑定',
      rows: [
        { label: '微信', on: true },
        { label: 'QQ', on: false },
        { label: '微博', on: false },
      ],
    },
  ],
}
