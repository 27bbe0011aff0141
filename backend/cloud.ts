import type { Hono } from 'hono'
import { answer, done, refused } from './kit.ts'
import type { People, Person } from './people.ts'
import { picture } from './pictures.ts'

/** Videos of the community. */
const seeded: [mobile: string, title: string, skill: string[], praise: number, comment: number, wide?: true][] = [
  ['13800000002', '老码头火锅探店，毛肚七上八下才够味', ['美食探店'], 1286, 94],
  ['13800000003', '三分钟学会拍出有层次的咖啡馆', ['摄影', '剪辑'], 873, 41],
  ['13800000001', '新手直播第一周，我踩过的五个坑', ['直播带货'], 2310, 187],
  ['13800000002', '凌晨四点的早餐摊，一天能卖多少碗豆腐脑', ['特色早餐', '美食探店'], 3402, 265],
  ['13800000003', '平价通勤穿搭，一周不重样', ['穿搭'], 654, 38],
  ['13800000001', '用手机拍延时，日落就该这么记录', ['摄影'], 1120, 52, true],
  ['13800000002', '吉他弹唱《晚风》，附简单和弦', ['吉他'], 498, 33],
  ['13800000003', '零失败巴斯克蛋糕，烤箱时间写在最后', ['烘焙'], 1745, 120],
  ['13800000001', '剪辑卡点总是慢半拍？试试先听再剪', ['剪辑'], 936, 47],
  ['13800000002', '城市夜骑二十公里，路线分享', ['骑行'], 582, 29, true],
  ['13800000003', '两万块开一家奶茶小店，账本全公开', ['网红奶茶'], 4208, 391],
  ['13800000001', '办公室肩颈放松，跟着做五分钟', ['瑜伽'], 1377, 66],
]

function createVideos(people: People) {
  return seeded.map(([mobile, title, skill, praise, comment, wide], at) => {
    const author = people.withMobile(mobile)!
    const [width, height] = wide ? [1280, 720] : [720, 1280]
    return {
      _id: `video${seeded.length - at}`,
      edit: 0,
      state: 0,
      // Every third is older than its neighbours.
      update: Date.now() - (at + (at % 3 ? 0 : 6)) * 5 * 3_600_000,
      skill,
      userInfo: {
        uni_id: `cloud-${author.user_id}`,
        Uid: author.user_id,
        avatar: author.avatarUrl,
        nickname: author.nickName,
      },
      vdInfo: {
        VID: `73${1000 + at}`,
        vdtitle: title,
        playurl: '/clip.webm',
        vdposter: picture(skill[0]!, 'scene', `${width}x${height}`),
        vduser: author.nickName,
        vdmode: wide ? 'hp' : 'sp',
        width,
        height,
      },
      adInfo: { showad: 0 },
      praise,
      comment,
      collect: Math.round(praise / 6),
      share: Math.round(praise / 15),
    }
  })
}

type Condition = string | number | { notIn: string[] }
type Field = keyof ReturnType<typeof createVideos>[number]
interface Query {
  where: Record<string, Condition>
  newestBy: Field
  skip: number
  limit: number
}

function meets(value: unknown, condition: Condition) {
  return typeof condition === 'object'
    ? !condition.notIn.some(name => (value as string[]).includes(name))
    : value === condition
}

/** The serverless cloud: collections that are read by a query, functions, files, and the accounts of its users. */
export function cloud(app: Hono, people: People) {
  const videos = createVideos(people)
  const files = new Map<string, File>()

  const accounts = new Map<Person, object>()
  const uidOf = ({ user_id }: Person) => `cloud-${user_id}`
  const openAccount = (person: Person) => accounts.set(person, { uid: uidOf(person), mobile: person.mobile })
  // Who publishes a video has an account.
  for (const [mobile] of seeded) openAccount(people.withMobile(mobile)!)

  answer(app, '/cloud', people, {
    'POST collection/qx_vdList': ({ data }) => {
      const { where, newestBy, skip, limit } = data as unknown as Query
      const found = videos
        .filter(video => Object.entries(where).every(([field, condition]) => meets(video[field as Field], condition)))
        .sort((a, b) => Number(b[newestBy]) - Number(a[newestBy]))
      return done(found.slice(skip, skip + limit))
    },
    'POST use_strict': ({ data }) => {
      const phoneNumber = data.access_token?.match(/^own-number-(\d{11})$/)?.[1]
      return phoneNumber ? done({ phoneNumber }) : refused('授权已失效')
    },
    'POST file': ({ me, data: { path = '' }, files: { file } }) => {
      if (!file) return refused('请选择文件')
      const id = `${uidOf(me)}/${path}`
      files.set(id, file)
      return done(`/cloud/file/${id}`)
    },
  })
  app.get('/cloud/file/:uid/:path', ({ req, notFound }) => {
    const file = files.get(`${req.param('uid')}/${req.param('path')}`)
    return file ? new Response(file, { headers: { 'content-type': file.type } }) : notFound()
  })

  answer(app, '/api', people, {
    'POST user.Useropen/getImUserinfo': ({ me }) => {
      const is_reg = accounts.has(me) ? 0 : 1
      if (is_reg) openAccount(me)
      return done({ newToken: people.cloudTokenOf(me), is_reg, uid: uidOf(me), mobile: me.mobile })
    },
  })
  answer(app, '/cloud/account', { ...people, withToken: people.withCloudToken }, {
    'POST record': ({ me }) => done(accounts.get(me)),
    'POST save': ({ me, data }) => {
      accounts.set(me, { ...accounts.get(me), ...data, uid: uidOf(me) })
      return done(accounts.get(me))
    },
  })
}
