import type { Hono } from 'hono'
import { answer, done, paged } from './kit.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'

/** Shop, category, reward, what is special about it. */
const shops: [string, string, string, object?][] = [
  ['蜀香里老火锅', '美食', '128.00'],
  ['山间小院民宿', '住宿', '268.00', { tag: { value: 2 }, distance_str: '1.2km' }],
  ['有间面馆', '美食', '46.50', { is_publish: 1 }],
  ['云朵烘焙坊', '甜品', '58.00'],
  ['青禾瑜伽', '运动', '99.00', { isSameCity: false }],
  ['阿强海鲜大排档', '美食', '156.00', { tag: { value: 2 }, distance_str: '860m' }],
  ['一剪美发沙龙', '丽人', '88.00', { times: 0 }],
  ['南巷咖啡', '饮品', '36.00'],
  ['小熊亲子乐园', '亲子', '120.00', { is_upload_video: 0 }],
  ['拾光照相馆', '摄影', '199.00'],
  ['老城根涮羊肉', '美食', '138.00'],
  ['沐野足道', '休闲', '108.00', { tag: { value: 3 } }],
]

export const home = (app: Hono, people: People) => {
  const jobs = Array.from({ length: 24 }, (_, at) => {
    const [title, category, task_reward, special] = shops[at % shops.length]!
    return {
      job_id: 5001 + at,
      title: at < shops.length ? title : `${title}（二店）`,
      city: '杭州市',
      category,
      times: 3 + (at % 5),
      tag: { value: 1 },
      distance_str: '',
      create_time: `2026-12-${String(28 - at).padStart(2, '0')} 10:30:00`,
      task_reward,
      rebate_ratio: 5 + (at % 4) * 5,
      image_url: picture(title.slice(0, 4), at % 2 ? 'shop' : 'food', '400x300'),
      is_upload_video: 1,
      is_publish: 0,
      isSameCity: true,
      province_limit: { text: '不限地区' },
      looks: 320 + at * 17,
      ...special,
    }
  })
  answer(app, '/api', people, {
    'GET user.user/index': ({ data }) => done({ jobs: paged(jobs, data), banner: [] }),
  })
}
