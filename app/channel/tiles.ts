/*
 * Builds the tiles of a role's dashboard for one programme. tilesOf prepares a main tile for each
 * type of role, picks the one that fits by role.type and sets the shared ones around it. Only the
 * takeaway programme shows stock and a company's delivery centres.
 */
import { Building2, ChartNoAxesColumn, Package, Store, UserRoundPlus, Users } from '@lucide/vue'
import { tileColours, type Tile } from '../../ui/tiles'
import { COMPANY, DELIVERY_CENTRE, MERCHANT, PIONEER, roles, type ChannelRole, type Programme } from './programme'

interface DashboardTile extends Tile {
  line: string
  path: string
  query?: Record<string, number>
}

/** What a role manages, in the order of its dashboard. */
export function tilesOf({ kind, folder, outlets }: Programme, role: ChannelRole, keepsStock: boolean): DashboardTile[] {
  const isTakeaway = kind === 'takeaway'
  const { orange, violet, blue, green } = tileColours
  const tile = (icon: Tile['icon'], colour: string, name: string, line: string, path: string, type?: number) => ({
    icon,
    colour,
    name,
    line,
    path,
    query: type === undefined ? undefined : { type },
  })
  const stores = isTakeaway ? '配送门店管理' : '配送酒店管理'
  const shops = isTakeaway ? '分店管理' : '酒店管理'
  const main = {
    [PIONEER]: tile(ChartNoAxesColumn, orange, '我的业绩', '开拓商家 赚取佣金', `${folder}/my_team`),
    [DELIVERY_CENTRE]: tile(Store, orange, stores, '配送数量 一目了然', `${folder}/store_management`),
    [COMPANY]: tile(Users, orange, '业务管理员', '一键管理业务员', `${folder}/business_administrator`),
    [MERCHANT]: tile(Store, orange, shops, '添加分店 一键管理', outlets, 2),
  }
  const centres = tile(Building2, violet, '配送中心管理', '配送明细 一键管理', `${folder}/store_management`, 2)
  // Hands on the role's place in roles, not its type. indexOf compares by identity, so a copy of a
  // role would give -1.
  const further = tile(
    UserRoundPlus,
    blue,
    '添加身份',
    '多个身份 多份收益',
    `${folder}/Identity_Introduction`,
    roles.indexOf(role),
  )
  const stock = tile(Package, green, '库存管理', '库存查看 一键进货', `${folder}/my_stock`, role.type)
  // A takeaway company partner that keeps stock gets four tiles, a pioneer just two, whatever
  // keepsStock says.
  return [
    ...(isTakeaway && role.type === COMPANY ? [centres] : []),
    main[role.type],
    further,
    ...(isTakeaway && role.type !== PIONEER && keepsStock ? [stock] : []),
  ]
}
