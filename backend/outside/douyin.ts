import { html } from 'hono/html'
import { done, inSeconds, refused, type Answer } from '../kit.ts'
import { outsidePage } from './outsidePage.ts'
import { now } from '../world/clock.ts'
import type { Person } from '../world/people.ts'
import { picture } from './pictures.ts'
import type { World } from '../world/world.ts'

const PUBLISH = '/douyin/publish'
const AUTHORISE = '/douyin/authorise'

/** Takes the tab away; the app lies in the one that opened it. */
const leave = 'onclick="window.close()"'

const classes = ['美食探店', '生活好物', '旅行', '亲子']
const templates = ['三秒开场卡点', '美食特写慢镜', '街边小店故事', '探店清单九宫格']

/** A merge takes so long. */
const MERGE_MS = 8000

/** Douyin's side: who lets the app publish, the page where a post ends, and the back end's videos for it. */
export function createDouyin({ answer, app, people }: World) {
  const publishers = new Set<Person>([people.regular])
  const merges = new Map<string, number>()

  /** Who was led to the authorisation, by what Douyin calls them. That comes back with a link that opens the app. */
  const asked = new Map<string, Person>()
  function authorisation(me: Person) {
    const open_id = `open_${me.user_id}`
    asked.set(open_id, me)
    return `${AUTHORISE}?open_id=${open_id}`
  }

  /** Who may pay for a job's video. */
  const payers: ((me: Person, job_id: string) => void)[] = []
  /** What to tell once a job's video is out, by the state that Douyin's page carries. */
  const exposures = new Map<string, () => unknown>()

  let shares = 0
  const sign: Answer = () => done({ nonceStr: 'n0nce', timestamp: inSeconds(), sign: 'a1b2c3d4' })
  /** For a video that Douyin tells of once it is out; `poi` is the place that it is about. */
  function share(published = () => {}, poi = '') {
    const share_id = `share_${++shares}`
    exposures.set(share_id, published)
    return done({ share_id, url: PUBLISH, poi })
  }

  answer('/api', {
    'POST video.douyin_video/getShareId': () => share(),
    'POST video.douyin_video/getVideoSign': sign,
    'POST video.douyinVideoDaren/getVideoSign': sign,
    'POST video.mergeVideo/getAuthStatus': ({ me }) => done({ url: publishers.has(me) ? '' : authorisation(me) }),
    'POST video.MergeVideo/getMergeVideoLink': () => done({ tmp_effect: '/clip.webm' }),
    'POST video.douyin_video/createshareurl': () => done({ data: `${PUBLISH}?` }),
    'POST video.douyin_video/addVideoExposure': ({ me, data: { share_id = '', job_id = '' } }) => {
      exposures.set(share_id, () => payers.forEach(pay => pay(me, job_id)))
      return done()
    },

    'POST video.douyin_video/classLst': () =>
      done({ list: classes.map((temp_class_name, at) => ({ temp_class_id: at + 1, temp_class_name })) }),
    'POST video.douyin_video/templateByClassId': ({ data: { temp_class_id = '1' } }) =>
      done({
        list: templates.slice(0, 5 - Number(temp_class_id)).map((name, at) => ({
          temp_id: Number(temp_class_id) * 100 + at,
          template_name: `${classes[Number(temp_class_id) - 1]} · ${name}`,
          template_cover_url: picture(name, 'food', '300x400'),
          template_url: '/clip.webm',
        })),
      }),
    'POST video.douyin_video/getAliMergeVideo': ({ data }) => {
      if (!data.temp_id || !data.job_id) return refused('请选择模版')
      const ali_job_id = `merge_${merges.size + 1}`
      merges.set(ali_job_id, now() + MERGE_MS)
      return done({ ali_job_id, media_url: '/clip.webm' })
    },
    'POST video.douyin_video/getRestByJobId': ({ data }) =>
      done({ status: now() < (merges.get(data.ali_job_id ?? '') ?? 0) ? 'Processing' : 'Success' }),
  })

  app.get(AUTHORISE, context =>
    context.html(
      outsidePage(
        '抖音授权',
        `<p>开发环境抖音</p><strong>流量Zubo</strong><p>申请获取你的公开信息，并代你发布视频</p>
  <form method="post"><button>同意授权</button></form><a href="#" ${leave}>取消</a>`,
      ),
    ),
  )
  app.post(AUTHORISE, ({ req, redirect }) => {
    const person = asked.get(req.query('open_id') ?? '')
    if (person) publishers.add(person)
    return redirect(`/?open=${encodeURIComponent(`zubo://open/data${new URL(req.url).search}`)}`, 303)
  })

  app.get(PUBLISH, context => {
    const { video_path = '', title = '', hashtag_list = '[]', poi_id } = context.req.query()
    const tags = (JSON.parse(hashtag_list) as string[]).map(tag => `#${tag}`).join(' ')
    return context.html(
      outsidePage(
        '发布到抖音',
        `${html`<video src="${video_path}" controls></video>
          <p>${title} ${tags}</p>
          <p>${poi_id ? `位置 ${poi_id}` : ''}</p>`}
  <button onclick="fetch(location.href, { method: 'POST' }).then(() => window.close())">发布</button>`,
      ),
    )
  })
  app.post(PUBLISH, ({ req, json }) => {
    const { state = '' } = req.query()
    exposures.get(state)?.()
    // A second tap publishes nothing more.
    exposures.delete(state)
    return json(done())
  })

  return { authorisation, share, whenPublished: (pay: (typeof payers)[number]) => void payers.push(pay) }
}
export type Douyin = ReturnType<typeof createDouyin>
