export interface OptionRow {
  text: string
  /** A switch, as it stands at first. */
  on?: boolean
  value?: string
  opens?: 'share' | 'comment'
  checked?: true
}

export interface OptionList {
  title: string
  /** Of the sheet, in pixels. */
  height: number
  /** Friends to choose from where there are none. */
  rows?: OptionRow[]
}

const everyone: OptionRow = { text: '所有人', checked: true }
const friendsOnly = { text: '仅互关好友' }
const meOnly = { text: '仅自己' }

/** What can be chosen about a video that is being published. */
export const panels = {
  config: {
    main: {
      title: '更多设置',
      height: 350,
      rows: [
        { text: '保存本地', on: false },
        { text: '高清发布', on: false },
        { text: '允许下载', on: true },
        { text: '转发权限', value: '仅自己', opens: 'share' },
        { text: '评论权限', value: '仅自己', opens: 'comment' },
      ],
    },
    share: { title: '转发权限', height: 200, rows: [everyone, friendsOnly, meOnly] },
    comment: { title: '评论权限', height: 240, rows: [everyone, { text: '仅粉丝' }, friendsOnly, meOnly] },
  },
  show: {
    main: {
      title: '展示权限',
      height: 350,
      rows: [
        { text: '公开' },
        { text: '私密' },
        { text: '互关好友可见' },
        { text: '部分可见', opens: 'share' },
        { text: '不给谁看', opens: 'comment' },
      ],
    },
    share: { title: '部分可见', height: 500 },
    comment: { title: '不给谁看', height: 500 },
  },
} satisfies Record<string, Record<'main' | 'share' | 'comment', OptionList>>
