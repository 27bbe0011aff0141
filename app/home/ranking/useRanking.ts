import { ref, watch } from 'vue'
import { onReachBottom } from '../../../host/page'
import { pageIn, usePagedList, type SentPage } from '../../../ui/usePagedList'
import { config } from '../../shell/config'
import { getPlain } from '../../shell/direct'
import { kept } from '../../shell/session'
import { useStore } from '../../shell/store'

/** An influencer as the ranking lists them; the figures are shown as they come. */
export interface RankedInfluencer {
  id: number
  accountName: string
  headUrl: string
  /** Their account on Douyin. */
  tiktokCode: string
  starCategory: string
  commerceScore: string
  fanNumber: string
  worksNumber: string
  level: string
  fanCharacter: string
  /** 2: female. */
  sex?: number
}

/** What stays on the phone of a ranking. */
interface Shown {
  /** Where they are; the app's city where it isn't told. */
  name?: string
  list: RankedInfluencer[]
  /** The last page of the list. */
  page: number
}

/**
 * The influencers of the app's city, the highest level first. What was shown last is kept, and every page that
 * ranks influencers of that city begins with it.
 */
export function useRanking() {
  const store = useStore()
  const region = (): [string | undefined, string | undefined, string] => {
    const { curProvince, curCity, name } = store.cityData
    return [curProvince, curCity, name || '杭州市']
  }
  /** The names that tell where the influencers are. A list goes on with the place that it began with. */
  const place = ref(region())
  const before = kept.value<Shown>('TasterList')

  const ranking = usePagedList<RankedInfluencer>(
    influencer => influencer.id,
    async (page, held) => {
      if (!ranking.rows.length) place.value = region()
      const answer = await getPlain<{ list: SentPage<RankedInfluencer> }>('test.DouyinSupperMan/index', {
        app_id: config.app_id,
        order: 'level',
        name: place.value[2],
        page,
      })
      return pageIn(answer?.data?.list, page, { held })
    },
    before && (before.name ?? place.value[2]) === place.value[2]
      ? { rows: before.list, page: before.page }
      : { rows: [], page: 0 },
  )

  // Emptied for another city it is kept again once that city's influencers are there.
  watch(
    () => ranking.rows,
    list =>
      ranking.status !== 'loading' && kept.set('TasterList', { name: place.value[2], list, page: ranking.page } satisfies Shown),
  )

  /** The ranking grows: whoever reaches its end again asks for more. */
  onReachBottom(() => {
    if (ranking.status === 'end') ranking.status = 'more'
  })

  return { ranking, place }
}
