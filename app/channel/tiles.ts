import { Building2, ChartNoAxesColumn, Package, Store, UserRoundPlus, Users } from '@lucide/vue'
import { tileColours, type Tile } from '../../ui/tiles'
import {
  COMPANY,
  DELIVERY_CENTRE,
  MERCHANT,
  PIONEER,
  roles,
  type ChannelRole,
  type ChannelRoleType,
  type Programme,
} from './programme'

interface DashboardTile extends Tile {
  line: string
  path: string
  query?: Record<string, number>
}

/** What a role manages, in the order of its dashboard. */
export function tilesOf({ kind, folder, outlets }: Programme, role: ChannelRole, keepsStock: boolean): DashboardTile[] {
  const isTakeaway = kind === 'takeaway'
  const main: Record<ChannelRoleType, DashboardTile> = {
    [PIONEER]: {
      name: '我的业绩',
      line: '开拓商家 赚取佣金',
      icon: ChartNoAxesColumn,
      colour: tileColours.orange,
      path: `${folder}/my_team`,
    },
    [DELIVERY_CENTRE]: {
      name: isTakeaway ? '配送门店管理' : '配送酒店管理',
      line: '配送数量 一目了然',
      icon: Store,
      colour: tileColours.orange,
      path: `${folder}/store_management`,
    },
    [COMPANY]: {
      name: '业务管理员',
      line: '一键管理业务员',
      icon: Users,
      colour: tileColours.orange,
      path: `${folder}/business_administrator`,
    },
    [MERCHANT]: {
      name: isTakeaway ? '分店管理' : '酒店管理',
      line: '添加分店 一键管理',
      icon: Store,
      colour: tileColours.orange,
      path: outlets,
      query: { type: 2 },
    },
  }
  const deliveryCentres: DashboardTile = {
    name: '配送中心管理',
    line: '配送明细 一键管理',
    icon: Building2,
    colour: tileColours.violet,
    path: `${folder}/store_management`,
    query: { type: 2 },
  }
  const furtherRole: DashboardTile = {
    name: '添加身份',
    line: '多个身份 多份收益',
    icon: UserRoundPlus,
    colour: tileColours.blue,
    path: `${folder}/Identity_Introduction`,
    query: { type: roles.indexOf(role) },
  }
  const stock: DashboardTile = {
    name: '库存管理',
    line: '库存查看 一键进货',
    icon: Package,
    colour: tileColours.green,
    path: `${folder}/my_stock`,
    query: { type: role.type },
  }
  return [
    ...(isTakeaway && role.type === COMPANY ? [deliveryCentres] : []),
    main[role.type],
    furtherRole,
    ...(isTakeaway && role.type !== PIONEER && keepsStock ? [stock] : []),
  ]
}
