/** The programme is run twice: for takeaways, and for hotels with pages, routes and words of its own. */
export type ProgrammeKind = 'takeaway' | 'hotel'

/** What the back end calls a role. */
export type ChannelRoleType = 1 | 2 | 3 | 4
export const PIONEER = 1
export const MERCHANT = 2
export const DELIVERY_CENTRE = 3
export const COMPANY = 4

export interface ChannelRole {
  type: ChannelRoleType
  /** The place on the entry list, from 1, by which forms and dashboards are opened. */
  position: number
  /** Says in `ChannelStatusFlags` that the user may still apply. */
  flag: 'salesman' | 'delivery' | 'company' | 'shop'
}

/** In the order of the dashboard's picker; the place, from 0, is what the page of further roles is opened with. */
export const roles: ChannelRole[] = [
  { type: PIONEER, position: 3, flag: 'salesman' },
  { type: DELIVERY_CENTRE, position: 2, flag: 'delivery' },
  { type: COMPANY, position: 1, flag: 'company' },
  { type: MERCHANT, position: 4, flag: 'shop' },
]

export const roleAt = (position: unknown) => roles.find(role => role.position === Number(position))

interface RoleWords {
  name: string
  /** On the entry list. */
  entry: string
  /** On the page of further roles. */
  card: string
  aim: string
  deposit?: string
}

const merchant: RoleWords = { name: '商家', entry: '商家入驻', card: '商家', aim: '成为商家合伙人即可赚取更多佣金' }
const deliveryCentre: RoleWords = {
  name: '骑士合伙人',
  entry: '骑士合伙人入驻（直营配送中心）',
  card: '骑士合伙人入驻（直营配送中心）',
  aim: '成为骑士合伙人即可赚取多家门店佣金',
  deposit: '保证金2万',
}

export interface Programme {
  /** Its routes begin with it. */
  kind: ProgrammeKind
  name: string
  /** What its merchants run. */
  shop: string
  /** The roles that users can apply for. */
  offered: ChannelRole[]
  words: Record<ChannelRoleType, RoleWords>
  entry: string
  partnerForm: string
  merchantForm: string
  outlets: string
  /** Holds the other pages, which have the same names in both programmes. */
  folder: string
}

export const programmes: Record<ProgrammeKind, Programme> = {
  takeaway: {
    kind: 'takeaway',
    name: '外卖',
    shop: '门店',
    offered: roles,
    words: {
      [PIONEER]: {
        name: '开拓者',
        entry: '开拓者入驻（创客）',
        card: '开拓者（创客）',
        aim: '成为开拓者可邀请商家入驻赚取奖励',
      },
      [DELIVERY_CENTRE]: deliveryCentre,
      [COMPANY]: {
        name: 'Velmar合伙人',
        entry: 'Velmar合伙人入驻（子公司）',
        card: 'Velmar合伙人（子公司）',
        aim: '成为Velmar合伙人即可赚取更多佣金',
        deposit: '保证金10万',
      },
      [MERCHANT]: merchant,
    },
    entry: 'pages/remy/delivery_settlement',
    partnerForm: 'pages/remy/subsidiary_settlement',
    merchantForm: 'pages/remy/merchant_settlement',
    outlets: 'pages/remy/outlets_manage',
    folder: 'pages/remy/delivery',
  },
  hotel: {
    kind: 'hotel',
    name: '酒店',
    shop: '酒店',
    offered: roles.filter(({ type }) => type !== DELIVERY_CENTRE),
    words: {
      [PIONEER]: {
        name: '业务员',
        entry: '业务员入驻（创客）',
        card: '业务员（创客）',
        aim: '成为业务员可邀请商家入驻赚取奖励',
      },
      [DELIVERY_CENTRE]: deliveryCentre,
      [COMPANY]: {
        name: '子公司',
        entry: '子公司入驻（子公司）',
        card: '子公司（子公司）',
        aim: '成为子公司即可赚取更多佣金',
        deposit: '保证金10万',
      },
      [MERCHANT]: merchant,
    },
    entry: 'pages/remy/hotel_settlement',
    partnerForm: 'pages/remy/hotel_subsidiary_settlement',
    merchantForm: 'pages/remy/hotel_merchant_settlement',
    outlets: 'pages/remy/hotel_outlets_manage',
    folder: 'pages/remy/hotel',
  },
}
