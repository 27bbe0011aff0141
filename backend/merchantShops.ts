/*
 * Keeps for each merchant one record of the shop, its licences, branches, outlets and staff
 * accounts, and answers the forms that read and change it. createMerchantShops makes the record,
 * with ready data for one seeded number, and merchantShops sets up the routes that work on it.
 * Forms send text, so ids are compared as text, and categories and regions are stored as ids and
 * get their names only when answered.
 */
import dayjs from 'dayjs'
import type { Hono } from 'hono'
import { answer, answerMerchants, done, isMobile, paged, refused } from './kit.ts'
import { perPerson, type People, type Person } from './people.ts'
import { picture } from './pictures.ts'
import { regionData } from './regions.ts'

type Fields = Record<string, string>

/** An outlet of a merchant, by the fields of its form; "logo" is where its picture lies. */
interface Store extends Fields {
  /**
   * Seeded outlets count from 41, new ones take the milliseconds of their creation. Kept as text,
   * it compares directly with what a request sends.
   */
  store_id: string
  logo: string
}

/**
 * Within one shop a mobile number has at most one account. The branch is the very object from the
 * shop's own branches.
 */
interface SubAccount {
  user_name: string
  mobile: string
  branch: Branch
  create_time: string
  active: boolean
}
interface Branch {
  shop_id: number
  shop_name: string
  branch_name: string | null
}

/** What a merchant has told of the shop. */
interface Shop {
  /**
   * The info and edit requests must send this number back; any other is refused.
   */
  shop_id: number
  background: string
  /**
   * Absent until the form is saved for the first time, unless the shop is seeded.
   */
  info?: Fields
  credentials?: Fields
  stores: Store[]
  branches: Branch[]
  accounts: SubAccount[]
}

const week = ['周一', '周二', '周三', '周四', '周五', '周六', '周天'].map(text => ({ text }))
/**
 * cate_id is the place in this list, counted from 1, so a new order would change the category of
 * shops already saved.
 */
const categories = ['美食', '茶饮零食', '家居日用', '个护美妆', '萌宠用品', '休闲娱乐']
const textOf = (id: string, text?: string) => (text ? { value: id, text } : null)
/**
 * Expects the id of a county, although the form's field is called province_id, and joins the names
 * of province, city and county. An id that no county has gives undefined, which textOf turns into
 * null.
 */
function regionOf(id: string) {
  for (const province of regionData)
    for (const city of province.city)
      for (const county of city.region) if (String(county.id) === id) return province.name + city.name + county.name
}
const hangzhou = regionData.flatMap(({ city }) => city).find(({ name }) => name.startsWith('杭州'))!

/**
 * A function, so that each call builds new objects: the handlers change a shop and its outlets in
 * place.
 */
const seededShop = (): Partial<Shop> => ({
  background: picture('', 'shop', '750x420'),
  info: {
    shop_name: '小满生活馆',
    branch_name: '',
    cate_id: '3',
    province_id: String(hangzhou.region[0]!.id),
    detail: '延安路260号1楼',
    open_time: '周一,周二,周三,周四,周五10:00-21:00',
    landline: '0571-87010260',
    mobile: '13800000001',
    wechat_id: 'xiaoman-home',
    wechat_image: '',
  },
  stores: [
    ['湖滨店', '林小满', '13800000001', '杭州市上城区延安路260号1楼', '30.25341,120.16402'],
    ['文三路店', '陈可', '13957120418', '杭州市西湖区文三路477号', '30.27918,120.12677'],
  ].map(([name, linkman, phone, address, coordinate], at) => ({
    store_id: String(41 + at),
    store_name: `小满生活馆（${name}）`,
    linkman: linkman!,
    phone: phone!,
    address: address!,
    coordinate: coordinate!,
    shop_hours: '周一,周二,周三,周四,周五,周六,周天10:00-21:00',
    logo_image_id: `seed-${at}`,
    logo: picture('小满', 'shop'),
  })),
})

const storeFields = ['store_name', 'linkman', 'phone', 'address', 'coordinate', 'shop_hours', 'logo_image_id']

/** Merchants' shops with what belongs to them: outlets, licences and the accounts of their staff. */
export const createMerchantShops = () =>
  perPerson(({ user_id, nickName, mobile, shop: shop_name = `${nickName}的店铺` }: Person): Shop => ({
    shop_id: user_id + 60,
    background: '',
    stores: [],
    branches: [null, '文三路店'].map((branch_name, at) => ({ shop_id: user_id * 10 + at, shop_name, branch_name })),
    accounts: [],
    ...(mobile === '13800000001' && seededShop()),
  }))

export type MerchantShops = ReturnType<typeof createMerchantShops>

/**
 * The handlers change what shops(me) returns, so it has to be the same object each time for one
 * person. Outlets are served through answerMerchants, the rest through answer under /api.
 */
export function merchantShops(app: Hono, people: People, shops: MerchantShops) {
  answer(app, '/api', people, {
    'GET merchant.shop/add': ({ me }) => done({ week, shop: { shop_id: shops(me).shop_id } }),
    'POST merchant.shop/backgroup': ({ me, data }) => {
      shops(me).background = data.image!
      return done()
    },
    'POST merchant.shop/info': ({ me, data }) => {
      const { shop_id, info } = shops(me)
      if (data.shop_id !== String(shop_id)) return refused('店铺不存在')
      if (!info) return done({ cate_id: null, province_id: null })
      // Saved as bare ids, answered with their text: cate_id 3 becomes the value 3 with the text
      // 家居日用, and an unknown id null.
      const { cate_id = '', province_id = '' } = info
      return done({
        ...info,
        cate_id: textOf(cate_id, categories[Number(cate_id) - 1]),
        province_id: textOf(province_id, regionOf(province_id)),
      })
    },
    'POST merchant.shop/edit': ({ me, data }) => {
      const shop = shops(me)
      if (data.shop_id !== String(shop.shop_id)) return refused('店铺不存在')
      if (!data.shop_name) return refused('请填写店铺名称')
      // The form replaces the earlier info as a whole, so a field that isn't sent is gone. The
      // hours come encoded as JSON and are stored decoded.
      shop.info = { ...data, open_time: JSON.parse(data.open_time ?? '""') as string }
      return done(null, '保存成功')
    },
    'POST merchant.credentials/add': ({ me, data }) => {
      const shop = shops(me)
      // Merged, so licences can be sent in several steps: a field sent again wins, and the others
      // stay.
      shop.credentials = { ...shop.credentials, ...data }
      return done(null, '提交成功，请等待审核')
    },

    'POST merchant.account/list': ({ me }) =>
      done(
        shops(me).accounts.map(({ branch, active, ...account }) => ({
          ...account,
          list_shop_info: branch,
          status: { text: active ? '已激活' : '待激活' },
        })),
      ),
    'GET merchant.account/add': ({ me }) => done(shops(me).branches),
    'POST merchant.account/add': ({ me, data: { user_name, mobile = '', shop_id } }) => {
      const { branches, accounts } = shops(me)
      // Searched among the merchant's own branches, so an id from elsewhere is refused like a
      // missing one.
      const branch = branches.find(branch => String(branch.shop_id) === shop_id)
      if (!branch) return refused('请选择店铺')
      if (!user_name) return refused('请填写姓名')
      if (!isMobile(mobile)) return refused('手机号格式错误')
      if (accounts.some(account => account.mobile === mobile)) return refused('该手机号已有子账号')
      accounts.unshift({ user_name, mobile, branch, create_time: dayjs().format('YYYY-MM-DD HH:mm:ss'), active: false })
      return done(null, '激活短信已发送')
    },
  })

  const logoOf = (id: string) => `/uploads/${id}`
  answerMerchants(app, people, {
    'POST store.store/index': ({ me, data: { page = '1', list_rows: rows = '20' } }) =>
      done({ list: paged(shops(me).stores, { page, rows }) }),
    'GET store.store/edit': ({ me, data }) => {
      const store = shops(me).stores.find(({ store_id }) => store_id === data.store_id)
      if (!store) return refused('门店不存在')
      // Stored as a plain path, the logo is answered together with the id of its file, hence taken
      // out and nested.
      const { logo, ...model } = store
      return done({ model: { ...model, logo: { file_id: store.logo_image_id, file_path: logo } } })
    },
    'POST store.store/add': ({ me, data }) => {
      if (storeFields.some(field => !data[field])) return refused('请填写完整的门店信息')
      const { stores } = shops(me)
      // store_id and logo stand after the form's fields, so values sent under these names don't
      // count.
      stores.unshift({ ...data, store_id: String(Date.now()), logo: logoOf(data.logo_image_id!) })
      return done(null, '添加成功')
    },
    'POST store.store/edit': ({ me, data }) => {
      const store = shops(me).stores.find(({ store_id }) => store_id === data.store_id)
      if (!store) return refused('门店不存在')
      // A seeded outlet has an id like seed-0 but a path from picture(), not one under /uploads.
      // The path is therefore rebuilt only when the id changes; otherwise Object.assign gets
      // false, which it ignores. The store_id in data equals the one found, so copying it changes
      // nothing.
      const isNew = data.logo_image_id !== store.logo_image_id
      Object.assign(store, data, isNew && { logo: logoOf(data.logo_image_id!) })
      return done(null, '修改成功')
    },
  })
}
