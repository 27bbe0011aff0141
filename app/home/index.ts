/** The merchants' marketplace ranks influencers too. */
export { default as InfluencerRow } from './ranking/InfluencerRow.vue'
export { default as InfluencerTiles, type TileKind } from './ranking/InfluencerTiles.vue'
export { default as RankingBar } from './ranking/RankingBar.vue'
export { useJoin } from './ranking/useJoin'
export { useRanking, type RankedInfluencer } from './ranking/useRanking'
