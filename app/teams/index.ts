/** Merchants invite as influencers do. */
export { default as MyTeamPage } from './MyTeamPage.vue'

/** Teams of the supply chains show the same sample until they have figures. */
export { teamSales } from './samples'
