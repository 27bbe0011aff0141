import type { ChannelRoleType } from '../programme'

/** Somebody who takes part in the programme, as the lists of their kinds give them. */
interface Partner {
  user?: { avatarUrl: string }
  mobile: string
  create_time: string
  /** In yuan, as are all amounts. */
  gmv: string
}

/** Whom a pioneer brought in. */
export interface TeamMemberRow extends Partner {
  count_money: string
  /** 1 activated. */
  status: number
}

/** A pioneer who came through a company partner. */
export interface SalesmanRow extends Partner {
  /** The shareholder they belong to. */
  invite?: { nickName: string }
  status: number
}

/** A delivery centre, or a shop that one delivers for. */
export interface PartnerListRow extends Partner {
  username: string
  /** 1 activated. */
  is_pay?: number
  /** 2: a shop with supply. */
  type?: number
}

export interface PartnerTab {
  title: string
  /** What the list is narrowed by. */
  fields?: Record<string, string | number>
  invitation?: { button: string; title: string; type: ChannelRoleType; where: number }
}
