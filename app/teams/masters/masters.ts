/** An influencer whom the user manages, as known at Douyin. */
export interface MasterRecord {
  master_id: string
  nick_name: string
  tiktok_id: string
  tiktok_uid: string
}
