import { timeText } from '../../../ui/time'
import { config } from '../../shell/config'
import type { StoredFile } from '../../shell/uploadFile'

const today = () => timeText(Date.now())

/** What a merchant offers influencers who visit the shop; most of it stands as it was typed. */
export const newActivity = () => ({
  app_id: String(config.app_id),
  title: '',
  /** In tenths of the price. */
  job_discount: '',
  /** In percent. */
  rebate_ratio: undefined as string | undefined,
  tall_prices: '',
  task_reward: '',
  /** From the first day to the last. */
  activity_time: [today(), today()] as [string, string],
  /** From when on influencers see it. */
  start_time: today(),
  mobile: '',
  /** The shop's place at Douyin. */
  poiId: '',
  /** Pays for the way. */
  traffic_allowance: undefined as string | undefined,
  /** How many visits are wanted. */
  times: undefined as string | undefined,
  shop_address: '',
  /** Where the influencers come from. */
  province_id: '' as number | string,
  city_id: '' as number | string,
  region_id: '' as number | string,
  tag: 2 as number | '',
  take_copywriting: '',
  take_note: '',
  /** What the videos are cut from. */
  take_material_head: [] as StoredFile[],
  take_material: [] as StoredFile[],
  take_material_footer: [] as StoredFile[],
  take_back_music: [] as StoredFile[],
})

export type Activity = ReturnType<typeof newActivity>
