import { ref } from 'vue'
import { whenIdle } from '../../../host/system'
import { usePagedList } from '../../../ui/usePagedList'
import { locate } from '../../shell/locate'
import { _get, ask } from '../../shell/requests'
import { kept } from '../../shell/session'
import type { Banner } from '../../../ui/BannerSwiper.vue'
import { noChoice } from './JobFilter.vue'
import type { VideoJob } from '../jobs'

/** The home page's jobs with the banners that come along, and what they are asked with. */
export function useJobFeed() {
  const bannerList = ref<Banner[]>()
  const choice = ref(noChoice())
  const getLocation = { lng: 0, lat: 0 }
  const address = { province: '', city: '', area: '' }

  const jobs = usePagedList<VideoJob>(job => job.job_id, async (page, held) => {
    const { category_id, sort_id } = choice.value
    const answer = await ask<{ jobs: { data: VideoJob[]; total: number }; banner: Banner[] }>(_get, 'user.user/index', {
      ...getLocation,
      // The back end narrows to a whole region only.
      ...(address.province && address.city && address.area && address),
      task_id: 2,
      category_id,
      sort_id,
      tag: '',
      page,
      rows: 10,
    })
    if (!answer) {
      bannerList.value ??= []
      return
    }
    // Their place is kept; the jobs are drawn first.
    whenIdle(() => (bannerList.value = answer.data.banner))
    const { data, total } = answer.data.jobs
    return { rows: data, more: held + data.length < total }
  })

  async function autoLocation() {
    const fix = await locate()
    if (fix) {
      const { longitude, latitude } = fix
      Object.assign(getLocation, { lng: longitude, lat: latitude })
      kept.set('latandlon', { longitude, latitude })
    }
    await jobs.refresh()
  }

  return { jobs, bannerList, choice, address, autoLocation }
}
