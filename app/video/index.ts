/** What other areas use: the player of videos with its comments, grids of covers, and how to have the feed play some. */
export { handedOver } from './handOver'
export { default as VideoGrid } from './grid/VideoGrid.vue'
export { tapAvater } from './player/actions'
export { loadSkills, type SkillCategory } from './feed/skills'
export { looks, shareApp } from './player/players'
export { default as SwipePlayer } from './player/SwipePlayer.vue'
export { loadState, playList, useVideoList } from './player/useVideoList'
export type { PlayableVideo } from './player/videos'
