import { after, delays, now } from './clock.ts'
import type { People, Person } from './people.ts'
import { regionOf } from './regions.ts'

type Fields = Record<string, string>

/** What somebody tells of a business that is to be looked at. */
export interface Application {
  /** 0 under review, 1 approved. */
  status: number
  store_name: string
  category: string
  mobile?: string
  /** Its region, and where it lies there. */
  addr?: string
  /** The path of its picture. */
  logo?: string
}

/** An outlet, by the fields of its form; "logo" is where its picture lies. */
interface Store extends Fields {
  store_id: string
  store_name: string
  logo: string
}

/** Who may write off vouchers at a branch, once they have signed in. */
interface SubAccount {
  user_name: string
  mobile: string
  branch: string
  created: number
}

/** A shop of the mall, from the application on. Who has an approved one is a merchant. */
export interface Shop {
  shop_supplier_id: number
  name: string
  owner: Person
  application: Application
  /** The deposit is paid: customers can buy. */
  isOpen: boolean
  /** What its owner has told of it and handed in, by the fields of the forms. */
  info?: Fields
  credentials?: Fields
  /** Where its income is paid out. */
  account?: Fields
  /** Behind the head of its owner's page. */
  background: string
  stores: Store[]
  staff: SubAccount[]
  /** Who follows it, and since when. */
  followers: Map<Person, number>
  /** How many followed it or collected its goods before, and what buyers gave it of five for service, goods and parcels. */
  before: { followers: number; collectors: number; scores: [service: string, goods: string, parcels: string] }
  /** Looks at the shop and its goods, by whom and when. */
  visits: { by?: Person; at: number }[]
}

/** Where people apply for a shop, and find it afterwards. */
const WAY = '达人：设置 → 成为店铺\n商家：首页 → 开通店铺'
/** Said to who has none that is approved. */
export const NO_SHOP = `您还没有店铺，请先申请\n${WAY}`
/** Said to who has one that isn't open yet. */
export const NO_DEPOSIT = `缴纳保证金后，顾客才能看到商品\n${WAY}\n我的店铺 → 缴纳保证金`

export const shopCategories = ['美食', '茶饮零食', '家居日用', '个护美妆', '萌宠用品', '休闲娱乐']

/** Where it lies, as far as its owner has told. */
export const addressOf = ({ info, application }: Shop) =>
  info ? `${regionOf(info.province_id) ?? ''}${info.detail ?? ''}` : (application.addr ?? '')

export const followersOf = ({ before, followers }: Shop) => before.followers + followers.size

/** Somebody looks at what was handed in. */
export const review = (handedIn: { status: number }) => after(delays.review, () => (handedIn.status = 1))

export function createShops(people: People) {
  const all: Shop[] = []

  function add(owner: Person, application: Application, more: Partial<Shop> = {}) {
    all.push({
      shop_supplier_id: 3001 + all.length,
      name: application.store_name,
      owner,
      application,
      isOpen: false,
      background: '',
      stores: [],
      staff: [],
      followers: new Map(),
      // Nobody has taken anything off yet.
      before: { followers: 0, collectors: 0, scores: ['5.0', '5.0', '5.0'] },
      visits: [],
      ...more,
    })
  }
  const seeds: [mobile: string, name: string, category: string, followers: number, collectors: number, addr?: string][] = [
    ['13800000001', '小满生活馆', '家居日用', 3268, 1357],
    ['13800000002', '野渡茶舍', '茶饮零食', 1860, 920, '浙江省杭州市西湖区龙井路88号'],
    ['13800000003', '知夏手作', '家居日用', 1020, 415, '江苏省苏州市姑苏区平江路31号'],
  ]
  for (const [mobile, store_name, category, followers, collectors, addr] of seeds) {
    const owner = people.withMobile(mobile)!
    const told = { status: 1, content: '', store_name, category, real_name: owner.nickName, mobile, addr }
    add(owner, told, { isOpen: true, before: { followers, collectors, scores: ['4.8', '4.9', '4.7'] } })
  }

  const of = (me?: Person) => all.find(({ owner }) => owner === me)
  const merchantsShop = (me?: Person) => {
    const shop = of(me)
    return shop?.application.status === 1 ? shop : undefined
  }

  return {
    all,
    /** Whether somebody has a sub-account for the owner's shop. */
    isStaff: (owner: Person, { mobile }: Person) => !!of(owner)?.staff.some(account => account.mobile === mobile),
    withId: (id: string | number = '') => all.find(({ shop_supplier_id }) => shop_supplier_id === Number(id)),
    /** Whatever somebody has applied for. */
    of,
    /** Nothing until it is approved. */
    merchantsShop,
    /** Begins a shop, or tells of it anew. Says why it can't. */
    apply(me: Person, application: Application) {
      const shop = of(me)
      if (shop?.application.status === 1) return '您已经是商家了'
      if (shop) Object.assign(shop, { application, name: application.store_name })
      else add(me, application)
      review(application)
    },
    visit: (shop: Shop, by?: Person) => shop.visits.push({ by, at: now() }),
  }
}

export type Shops = ReturnType<typeof createShops>
