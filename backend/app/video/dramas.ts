/*
 * Turns each series of the theatre into a stored video of its first episode, all under one author.
 * Names, categories and views come from the theatre's list, and praise, collections and shares are
 * fractions of the views, so a popular series looks popular here too.
 */
import { now } from '../../world/clock.ts'
import type { People } from '../../world/people.ts'
import { poster } from '../../outside/pictures.ts'
import { categories, series } from '../theatre/theatreSeries.ts'
import type { StoredVideo } from './videos.ts'

/**
 * The entry for all categories takes number 0, so the theatre's own begin at category1.
 */
export const qx_categories_tv = ['全部', ...categories.map(({ cate_name }) => cate_name)].map((name, at) => ({
  _id: `category${at}`,
  name,
  state: 0,
}))

const DAY = 86_400_000

/** The first episodes that somebody publishes among the videos. They are older than all others. */
export function createDramas(people: People): StoredVideo[] {
  const author = people.withMobile('13800000007')!
  // The first series is dated 30 days back and each further one a day more.
  return series.map(({ id, name, cate_id, views }, at) => ({
    _id: `drama${id}`,
    edit: 0,
    state: 0,
    update: now() - (30 + at) * DAY,
    categorie: [categories.find(category => category.cate_id === cate_id)!.cate_name],
    userInfo: {
      uni_id: people.cloudIdOf(author),
      Uid: author.user_id,
      avatar: author.avatarUrl,
      nickname: author.nickName,
    },
    vdInfo: {
      VID: `74${1000 + at}`,
      vdtitle: name,
      playurl: '/clip.webm',
      vdposter: poster(name),
      vduser: author.nickName,
      vdmode: 'sp',
      width: 720,
      height: 1280,
      episode: 1,
    },
    adInfo: { showad: 0 },
    praise: Math.round(views / 130),
    comment: 3,
    collect: Math.round(views / 900),
    share: Math.round(views / 2100),
  }))
}
