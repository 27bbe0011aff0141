/*
 * Answers what merchants ask and tell about their shop: its details, credentials, staff accounts
 * and outlets. Handlers get the shop or outlet through withShop and withStore, which look it up
 * for the caller, and then change that object in place, so the next request sees the result. Until
 * an owner has saved details, they are derived from the application. Staff accounts point to the
 * head shop or an outlet by its id as text, so both kinds of id have to be compared as strings.
 */
import { asked, done, having, isMobile, paged, refused, timeOf } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import { now } from '../../world/clock.ts'
import { districts, nameOf, regionOf } from '../../world/regions.ts'
import { NO_SHOP, shopCategories, type Application, type Shop } from '../../world/shops.ts'
import type { World } from '../../world/world.ts'

/**
 * The words have to match those in the saved hours, where the days are joined by commas and
 * followed by the times, as in 周一,周二10:00-21:00. Sunday is therefore 周天 here.
 */
const week = ['周一', '周二', '周三', '周四', '周五', '周六', '周天'].map(text => ({ text }))
/**
 * An id without a known text gives null, so a form never gets a pair with an empty label.
 */
const textOf = (id: string, text?: string) => (text ? { value: id, text } : null)

/** What a shop is known by until its owner tells more. */
function toldBy({ category, mobile = '', addr = '' }: Application) {
  // The first district whose name the address starts with wins. Without a match it is undefined,
  // province_id becomes empty and slice(undefined) below keeps the whole address as detail.
  const district = districts.find(place => addr.startsWith(nameOf(place)))
  // Category ids are positions counted from 1: the third category gives '3', and the info route
  // subtracts 1 to find its text again. A category that isn't listed gives '0', which finds no
  // text and is shown as null.
  return {
    cate_id: String(shopCategories.indexOf(category) + 1),
    province_id: String(district?.region.id ?? ''),
    detail: addr.slice(district && nameOf(district).length),
    mobile,
  }
}

/** What the first seeded merchant has told. */
const known = (): Pick<Shop, 'account' | 'background' | 'info' | 'stores'> => ({
  account: { bank_account: '林小满', bank_card: '6222021202038864213', idcard: '330106199203152824', mobile: '13800000001' },
  background: picture('', 'shop', '750x420'),
  info: {
    branch_name: '',
    cate_id: '3',
    province_id: '330102',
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
  ].map(([name, linkman = '', phone = '', address = '', coordinate = ''], at) => ({
    store_id: String(41 + at),
    store_name: `小满生活馆（${name}）`,
    linkman,
    phone,
    address,
    coordinate,
    shop_hours: '周一,周二,周三,周四,周五,周六,周天10:00-21:00',
    logo_image_id: `seed-${at}`,
    logo: picture('小满', 'shop'),
  })),
})

/** What an application for credentials must hold. */
const credentials = Object.entries({
  business_license_image: '营业执照照片',
  license_name: '营业执照上的店铺名称',
  license_id: '营业执照或信用代码',
  license_person: '经营者或法人',
  license_address: '执照地址',
  license_type: '执照类型',
  license_time: '执照有效时间',
  license_create_time: '成立时间或注册时间',
  license_company: '发证单位',
  positive: '身份证头像面照片',
  back: '身份证国徽面照片',
  person_name: '持有人姓名',
  person_number: '身份证号码',
  person_type: '证件类型',
  validity_time: '证件有效时间',
})
/**
 * With this person_type, validity_time may be left out; the same value then fills it.
 */
const UNLIMITED = '2'

/**
 * Gives the label of the first field that is missing or empty, in the order of credentials, or
 * undefined when nothing lacks. It looks only at what is passed in, not at what the shop already
 * holds.
 */
function lackOf({ legal_person_image = '{}', ...data }: Record<string, string>) {
  // legal_person_image is a JSON object in text form. Its fields are spread last, so they win over
  // flat fields of the same name and count as given below.
  const given: Record<string, unknown> = { ...data, ...(JSON.parse(legal_person_image) as object) }
  if (data.person_type === UNLIMITED) given.validity_time ||= UNLIMITED
  return credentials.find(([field]) => !given[field])?.[1]
}

/**
 * An outlet can be added only when each of these is filled in; an empty string counts as missing.
 */
const storeFields = ['store_name', 'linkman', 'phone', 'address', 'coordinate', 'shop_hours', 'logo_image_id']

/** What merchants tell of their shops: outlets, licences and the accounts of their staff. */
export function merchantShops({ answer, answerMerchants, people, shops }: World) {
  // This needs at least one seeded shop. Its outlets take the ids 41 and 42, which is why
  // lastStore starts at 42.
  Object.assign(shops.all[0]!, known())

  // Handlers get the shop as their first argument and the call as their second.
  const withShop = having(({ me }) => shops.merchantsShop(me), NO_SHOP)
  /** The head shop and its outlets. */
  const branchesOf = ({ shop_supplier_id, name: shop_name, stores }: Shop) => [
    { shop_id: String(shop_supplier_id), shop_name, branch_name: null },
    ...stores.map(({ store_id, store_name }) => ({
      shop_id: store_id,
      shop_name,
      branch_name: /（(.+)）/.exec(store_name)?.[1] ?? store_name,
    })),
  ]
  // Worked out anew for each listing, so a staff account turns active without any change to its
  // own record.
  const isActive = (mobile: string) => people.all().some(person => person.mobile === mobile && people.isPlayed(person))

  answer('/api', {
    'GET merchant.shop/add': ({ me }) => {
      // A user without a shop gets null here instead of a refusal, together with the weekdays.
      const shop = shops.merchantsShop(me)
      return done({ week, shop: shop ? { shop_id: shop.shop_supplier_id } : null })
    },
    'POST merchant.shop/backgroup': withShop((shop, { data }) => void (shop.background = data.image ?? '')),
    'POST merchant.shop/info': withShop(({ name, application, info = toldBy(application) }) => {
      // The default applies only while info is undefined. Saving the form sets info, and toldBy is
      // no longer consulted for that shop.
      const { cate_id = '', province_id = '' } = info
      return done({
        ...info,
        shop_name: name,
        cate_id: textOf(cate_id, shopCategories[Number(cate_id) - 1]),
        province_id: textOf(province_id, regionOf(province_id)),
      })
    }),
    'POST merchant.shop/edit': withShop((shop, { data }) => {
      // A form without a name is refused before anything changes. Otherwise info is replaced as a
      // whole, not merged, so fields that aren't sent are gone. The hours arrive as JSON text;
      // when they are absent, '""' parses to an empty string.
      if (!data.shop_name) return refused('请填写店铺名称')
      shop.name = data.shop_name
      shop.info = { ...data, open_time: JSON.parse(data.open_time ?? '""') as string }
      return done(null, '保存成功')
    }),
    'POST merchant.credentials/add': withShop((shop, { data }) => {
      // The form of the licence hands in its part by itself.
      const lack = data.person_name !== undefined && lackOf(data)
      // lack is false for the licence part alone, undefined when all is there, and a label
      // otherwise; only the label refuses. Accepted parts are merged over earlier ones, so the two
      // forms add up in the same record.
      if (lack) return refused(`请完善${lack}`)
      shop.credentials = { ...shop.credentials, ...data }
      return done(null, '提交成功，请等待审核')
    }),

    'POST merchant.account/list': ({ me }) => {
      // Without a shop both fallbacks apply and the list is empty, where the two routes for adding
      // an account go through withShop.
      const shop = shops.merchantsShop(me)
      const branches = shop ? branchesOf(shop) : []
      return done(
        shop?.staff.map(({ user_name, mobile, branch, created }) => ({
          user_name,
          mobile,
          create_time: timeOf(created),
          list_shop_info: branches.find(({ shop_id }) => shop_id === branch),
          status: { text: isActive(mobile) ? '已激活' : '待激活' },
        })) ?? [],
      )
    },
    'GET merchant.account/add': withShop(shop => done(branchesOf(shop))),
    'POST merchant.account/add': withShop((shop, { data: { user_name, mobile = '', shop_id: branch = '' } }) => {
      // A missing choice becomes '', which matches no branch and is refused. The last check keeps
      // a mobile number unique within this shop's staff; other shops aren't searched.
      if (!branchesOf(shop).some(({ shop_id }) => shop_id === branch)) return refused('请选择店铺')
      if (!user_name) return refused('请填写姓名')
      if (!isMobile(mobile)) return refused('手机号格式错误')
      if (shop.staff.some(account => account.mobile === mobile)) return refused('该手机号已有子账号')
      shop.staff.unshift({ user_name, mobile, branch, created: now() })
      return done(null, '激活短信已发送')
    }),
  })

  /** Of all outlets so far, whosever they are. */
  let lastStore = 42
  // Only the caller's own outlets are searched, so another merchant's store_id counts as not
  // found.
  const withStore = having(({ me, data }) => asked(shops.merchantsShop(me)?.stores ?? [], 'store_id', data), '门店不存在')
  const logoOf = (id: string) => `/uploads/${id}`
  answerMerchants({
    'POST store.store/index': withShop(({ stores }, { data }) => done({ list: paged(stores, data) })),
    'GET store.store/edit': withStore(({ logo: file_path, ...model }) =>
      done({ model: { ...model, logo: { file_id: model.logo_image_id, file_path } } }),
    ),
    'POST store.store/add': withShop(({ stores }, { data }) => {
      // The counter rises before use, so the first added outlet gets 43. store_id and logo stand
      // after the spread, so values sent under those names can't replace them.
      if (storeFields.some(field => !data[field])) return refused('请填写完整的门店信息')
      stores.unshift({ ...data, store_name: data.store_name!, store_id: String(++lastStore), logo: logoOf(data.logo_image_id!) })
      return done(null, '添加成功')
    }),
    'POST store.store/edit': withStore((store, { data }) => {
      // This has to be compared before the assignment overwrites the old id. When the image is the
      // same, isNew is false, Object.assign ignores it and the logo stays; a seeded logo is a
      // generated picture that logoOf couldn't rebuild from its id.
      const isNew = data.logo_image_id !== store.logo_image_id
      Object.assign(store, data, isNew && { logo: logoOf(data.logo_image_id!) })
      return done(null, '修改成功')
    }),
  })
}
