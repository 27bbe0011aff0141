/*
 * Takes the user from a chosen platform to a published video. `choose` sets the platform and asks
 * for the state of the user's account there; `empower` checks platform, job and account in turn
 * and either explains what is lacking, opens the form for it, or publishes. Kuaishou is served
 * here by `releaseVideo`, Douyin by the `publish` handed in with the job. `platform` and `audit`
 * belong together: a state counts only for the platform it was asked for.
 */
import { ref } from 'vue'
import { open } from '../../../host/navigate'
import { openOutside } from '../../../host/outside'
import { onShow, usePage } from '../../../host/page'
import { confirm, hideLoading, showLoading, toast } from '../../../host/say'
import { currentPage } from '../../../host/stack'
import type { PageRecord } from '../../../ui/useRecord'
import { useSubmit } from '../../../ui/useSubmit'
import { getMergeVideoLink, postWords, type useVideoJob } from '../../influencer'
import { _get, _post, ask, commit } from '../../shell/requests'
import { useStore } from '../../shell/store'
import { auditPlatforms, type AuditPlatform, type InfluencerAuditState } from '../audit/platforms'
import type { SupplyGoodsDetail } from './detail'

/** Publishes the video of some goods' job at a platform where the user may promote goods. */
export function usePublishing(
  product_id: string | undefined,
  goods: PageRecord<SupplyGoodsDetail>,
  { job_id: idOfJob, record: jobRecord, job, copy, publish }: ReturnType<typeof useVideoJob>,
) {
  const page = usePage()
  const store = useStore()
  const platform = ref<AuditPlatform>()
  /** Nothing until it is known. */
  const audit = ref<InfluencerAuditState>()

  async function getMyCard() {
    // Remembered before the wait, as the user may choose another platform until the answer is
    // there. Before any choice it is undefined and the question is about `dy`.
    const asked = platform.value
    const answer = await ask<InfluencerAuditState>(_get, 'task.goodsTask/audit', { platform: asked ?? 'dy' })
    // What one platform says doesn't count at another.
    if (answer && asked === platform.value) audit.value = answer
  }
  // Asking on each showing picks up a state that changed while the user was on another page, such
  // as the form.
  onShow(getMyCard)
  function choose(chosen: AuditPlatform) {
    platform.value = chosen
    // Without this the state of the platform chosen before would decide until the new answer
    // arrives, or for good if that fails.
    audit.value = undefined
    void getMyCard()
  }

  // Needs a known job when the list gives no picture; `empower` makes sure of it before either way
  // of publishing.
  const jobPicture = () => jobRecord.data?.job_list?.[0]?.image_url ?? job.value!.image_url
  // The key goes to the back end spelled `plaform`.
  const authStatus = (plaform: AuditPlatform) => ({ isLoading: true, product_id, type: 1, plaform })

  const { submit: releaseVideo, busy } = useSubmit(async () => {
    const job_id = idOfJob()
    if (!copy.value) return toast('该任务未上传文案!')
    const video = await getMergeVideoLink(job_id)
    if (!video) return

    const data = { job_id, imgurl: jobPicture(), ...authStatus('ks') }
    const status = await ask<{ url: string }>(_post, 'video.mergeVideo/getAuthStatus', data)
    if (!status) return
    // An address means that the user has yet to authorise the app. This try ends there; the next
    // one starts over with a fresh video link.
    if (status.url) {
      const opened = await openOutside(status.url, { tell: text => confirm({ title: '提示', text, cancel: '' }) })
      return opened && toast('请授权后尝试发布')
    }

    const { product_image, kuaishou_link } = goods.data!.product
    const post = {
      isLoading: true,
      video,
      job_id,
      cover: product_image,
      caption: postWords(copy.value).title,
      merchant_product_id: kuaishou_link,
    }
    // Each try comes with a video and words of its own.
    const published = await commit(_post, 'notify.KuaiShouNotify/publishKsVideo', post, { same: job_id })
    // A video whose answer was lost on the way has gone out all the same, and must not go out again.
    void goods.refresh()
    if (!published) return
    toast('发布成功，由于快手平台有延迟，发布视频不能及时在快手更新，请您稍后再前往快手查看，请勿重复发布！', { ms: 5000 })
  })

  async function empower() {
    if (!platform.value) return toast('请先选择平台')
    if (store.isIosShow) return toast('暂未开放！敬请期待！')
    if (!job.value) return toast('素材缺失!')
    const { form } = auditPlatforms[platform.value]
    // The state is missing while its request is under way or after it failed, so it is asked for
    // once more, this time with the user waiting.
    if (!audit.value) {
      showLoading()
      await getMyCard()
      hideLoading()
      // Whoever moved to another page during the wait gets no form or message over it.
      if (currentPage.value !== page) return
    }
    // Still nothing when this request failed too, or when the platform was changed meanwhile.
    if (!audit.value) return
    const { status, reason } = audit.value
    if (status === 0) return toast('信息审核中,请耐心等')
    if (status === 2) {
      const question = { title: '审核被驳回', text: `驳回理由：${reason}`, confirm: '重新提交', cancel: '暂不修改' }
      if (await confirm(question)) open(form)
    } else if (status !== 1) {
      open(form)
      toast('需要成为电商达人才可以参与任务')
    } else if (platform.value === 'ks') await releaseVideo()
    else await publish({ imgurl: jobPicture(), authStatus: authStatus('dy') })
  }

  return { platform, choose, empower, busy }
}
