import type { Work } from './work'

/** What differs between publishing a short video and an episode of a drama. */
interface Kind {
  placeholder: string
  /** Under the text: what it is filed under. */
  tags: (work: Work) => string
  /** Why it can't be published yet. */
  missing: (work: Work) => string | undefined
  showsPlace?: true
}

const untitled = ({ vdInfo }: Work) => (vdInfo.vdtitle ? undefined : '描述不能为空')

export const kinds: Record<'video' | 'episode', Kind> = {
  video: {
    placeholder: '请输入作品描述',
    tags: ({ skill }) => skill.map(name => `&${name}`).join(' '),
    missing: work => (work.skill.length ? untitled(work) : '技能不能为空'),
    showsPlace: true,
  },
  episode: {
    placeholder: '请输入作品简介',
    tags: ({ vdInfo }) => (vdInfo.episode ? `第 ${vdInfo.episode} 集` : ''),
    missing: untitled,
  },
}
