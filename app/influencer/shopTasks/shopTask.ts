import { timeText, type SentTime } from '../../../ui/time'
import type { InfluencerCard } from '../cards/useInfluencerCards'

/** What a merchant asks of influencers: a video cut from the shop's material, or one of a visit to the shop. */
interface ShopTask {
  id: number
  title: string
  /** Commission in percent. */
  brokerage: number
  shop_name: string
  province_name: string
  city_name: string
  county_name: string
  shop_address: string
  content: string
  demand: string
  attention: string
  /** The code of the group in which the merchant tells whom it has chosen. */
  qr_code_image: string
  /** 1: it takes the user's enrolment now. */
  is: number
  /** Of cut videos only. */
  contact?: string
  mobile?: string
  poi_id?: string
  begin_time?: SentTime
  end_time?: SentTime
  advantage?: string
  /** Of visits only; the price pays for the way. */
  price?: number
  time_limit?: SentTime
  num?: number
  fans_limit?: string
  sex_limit?: string
}

export interface MaterialFile {
  /** The folder in which it lies. */
  file_url: string
  file_name: string
  file_type: string
}

export interface MaterialCategory {
  name: string
  child: MaterialFile[]
}

export interface ShopTaskDetail {
  task: ShopTask
  /** The card that the user has enrolled with, and what became of the enrolment. */
  daren?: InfluencerCard
  order?: { id: number; status: number }
  list?: MaterialCategory[]
  category_list?: MaterialCategory[]
}

interface Kind {
  word: string
  family: 'task.task' | 'task.taskOffline'
  /** What it is called among the enrolments. */
  type?: 'online'
  /** The merchant has yet to choose. */
  waiting: number
  /** The works can be handed in, on this page. */
  ready: number
  handIn: string
}

const kinds = {
  clipTask: {
    word: '云剪任务',
    family: 'task.task',
    type: 'online',
    waiting: 11,
    ready: 14,
    handIn: 'pages/taster/release',
  },
  offLineTask: {
    word: '实探任务',
    family: 'task.taskOffline',
    waiting: 0,
    ready: 1,
    handIn: 'pages/taster/upWorks',
  },
} satisfies Record<string, Kind>
export type KindName = keyof typeof kinds

/** Addresses name the kind; whatever else they say means a visit. */
export const kindOf = (type?: string): Kind => kinds[type === 'clipTask' ? type : 'offLineTask']

interface Line {
  label: string
  text: string | number | undefined
  /** What a tap copies. */
  copied?: string
  /** Merchants write these with a markup of their own. */
  rich?: true
}

/** What the page of each kind tells. The two have other names for the same texts. */
export function sectionsOf(kind: KindName, task: ShopTask): { title: string; lines: Line[] }[] {
  const region = [task.province_name, task.city_name, task.county_name]
  const address = [region.filter(Boolean).join(' '), task.shop_address].filter(Boolean)
  const shop: Line[] = [
    { label: '店铺名称', text: task.shop_name, copied: task.shop_name },
    { label: '店铺地址', text: address.join('\n'), copied: [...region, task.shop_address].join('') },
  ]
  if (kind === 'offLineTask') {
    return [
      { title: '商家信息', lines: shop },
      {
        title: '自媒体信息',
        lines: [
          { label: '平台', text: '抖音' },
          { label: '作品形式', text: '视频' },
        ],
      },
      {
        title: '任务简述',
        lines: [
          { label: '报名截止', text: timeText(task.time_limit) },
          { label: '招募人数', text: task.num },
          { label: '粉丝要求', text: task.fans_limit },
          { label: '达人性别', text: task.sex_limit },
        ],
      },
      {
        title: '任务详情',
        lines: [
          { label: '接单要求', text: task.content },
          { label: '发布要求', text: task.demand },
          { label: '注意事项', text: task.attention },
        ],
      },
    ]
  }
  return [
    {
      title: '任务信息',
      lines: [
        ...shop,
        { label: '接单区域', text: '全国' },
        { label: '任务时间', text: `${timeText(task.begin_time, 'YYYY.MM.DD')} - ${timeText(task.end_time, 'MM.DD')}` },
        { label: '联系人', text: task.contact },
        { label: '联系人电话', text: task.mobile, copied: task.mobile },
        { label: '套餐POI', text: task.poi_id, copied: task.poi_id },
        { label: '商家优势', text: task.advantage, rich: true },
      ],
    },
    {
      title: '发布要求',
      lines: [
        { label: '接单规则', text: task.content, rich: true },
        { label: '接单要求', text: task.demand, rich: true },
        { label: '注意事项', text: task.attention, rich: true },
      ],
    },
  ]
}
