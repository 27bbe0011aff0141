/** Merchants invite as influencers do. */
export { default as MyTeamPage } from './team/MyTeamPage.vue'

/** The merchants' marketplace ranks influencers too. */
export { default as InfluencerRow } from './ranking/InfluencerRow.vue'
export { default as InfluencerTiles, type TileKind } from './ranking/InfluencerTiles.vue'
export { default as RankingBar } from './ranking/RankingBar.vue'
export { useJoin } from './ranking/useJoin'
export { useRanking, type RankedInfluencer } from './ranking/useRanking'

/** Teams of the supply chains show the same sample until they have figures. */
export { teamSales } from './samples'
