import { promiseTimeout } from '@vueuse/core'
import { computed, ref } from 'vue'
import { whenIdle } from '../../../host/system'
import { pageIn, usePagedList, type PagedRows } from '../../../ui/usePagedList'
import { locate } from '../../shell/locate'
import { _get, askRecord } from '../../shell/requests'
import { kept } from '../../shell/session'
import type { Banner } from '../../../ui/BannerSwiper.vue'
import { FEED, noChoice, nowhere, question } from './question'
import type { VideoJob } from '../jobs'

/** The home page's jobs with the banners that come along, and what they are asked with. */
export function useJobFeed() {
  const banners = ref<Banner[]>()
  const choice = ref(noChoice())
  const getLocation = { ...nowhere }
  /** The region that the user picked. It holds until the next choice, wherever the phone is. */
  const address = ref<{ province: string; city: string; area: string }>()
  const here = ref<string[]>([])
  /** The names that tell where the jobs are from. */
  const place = computed(() => (address.value ? Object.values(address.value) : here.value))

  const jobs = usePagedList<VideoJob>(
    job => job.job_id,
    async (page, held) => {
      const answer = await askRecord<{ jobs: PagedRows<VideoJob>; banner?: Banner[] }>(
        _get,
        FEED,
        question(page, choice.value, { ...getLocation, ...address.value }),
      )
      if (!answer) return
      // Their place is kept; the jobs are drawn first.
      whenIdle(() => (banners.value = answer.banner ?? []))
      return pageIn(answer.jobs, page, { held })
    },
  )

  /** Nothing while they may still come. */
  const bannerList = computed(() => banners.value ?? (jobs.status === 'failed' ? [] : undefined))

  async function findHere() {
    const fix = await locate()
    if (!fix) return
    const { longitude, latitude } = fix
    const { province, city, district } = fix.address
    Object.assign(getLocation, { lng: longitude, lat: latitude })
    here.value = [province, city, district]
    kept.set('latandlon', { longitude, latitude })
  }

  /** Asks anew from where the phone is. A position that takes its time is no reason to wait with the jobs. */
  async function autoLocation() {
    let known = false
    const finding = findHere().then(() => (known = true))
    await Promise.race([finding, promiseTimeout(3000)])
    if (!known) void finding.then(jobs.refresh)
    await jobs.refresh()
  }

  return { jobs, bannerList, choice, address, place, autoLocation }
}
