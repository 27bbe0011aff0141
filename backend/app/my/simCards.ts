/*
 * Offers two SIM card packages, suggests phone numbers and takes orders, which a user sees either
 * as owner or as inviter. All orders are in one array, newest first. An invitation works through a
 * code made from the inviter's user_id: the QR code carries it, an order keeps it, and the invited
 * list looks for it.
 */
import { asked, done, isMobile, need, refused, stampOf } from '../../kit.ts'
import { picture, qrPicture } from '../../outside/pictures.ts'
import { after, delays, now } from '../../world/clock.ts'
import type { Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

const clause = [
  { title: '入网协议', content: '1. 号码须由本人实名激活。\n2. 月租自激活次日起按天计收。\n3. 套餐到期后可自行更换。' },
  { title: '个人信息授权', content: '姓名、证件号码和地址只用于办理入网与寄送。' },
]
/**
 * Pictures depend on whether the id is odd or even, and orders refer to a package by its title, so
 * titles have to stay distinct.
 */
const packages = [
  { id: 1, title: '畅游卡 29 元 / 200G', is_home: 1, is_phone: 1, background_color: '#ffe8dc', color: '#ffb48f' },
  { id: 2, title: '校园卡 19 元 / 100G', is_home: 0, is_phone: 0, background_color: '#e3f0ff', color: '#a9d0ff' },
]

/**
 * inviter holds a code as codeOf makes it, not a Person, and is undefined for an order without an
 * invitation. mobile can be empty.
 */
interface CardOrder {
  owner: Person
  inviter?: string
  out_order_no: string
  title: string
  mobile: string
  user_name: string
  status: number
}

/** SIM cards that are ordered by post, on one's own or on an invitation. */
export function simCards({ answer, people }: World) {
  const zhou = people.withMobile('13800000002')!
  // The QR code and the search for invited orders both use this form. Changing it cuts off orders
  // that hold the old one.
  const codeOf = ({ user_id }: Person) => `SIM${user_id}`
  const orders: CardOrder[] = []
  function order(owner: Person, title: string, mobile = '', user_name = '', status = 1, inviter?: string) {
    // Counted before the order is put in, so the first ends in 1001 and the next in 1002. This
    // stays unique because orders aren't removed.
    const out_order_no = `SIM${stampOf(now()).slice(0, 8)}${1001 + orders.length}`
    const added = { owner, inviter, out_order_no, title, mobile, user_name, status }
    orders.unshift(added)
    after(delays.handling, () => (added.status = 2))
  }
  order(people.regular, packages[0]!.title, '17612345678', '林小满', 2)
  // Owned by one user and invited by the other, so each of the two order lists has something to
  // show.
  order(zhou, packages[1]!.title, '', '周野', 2, codeOf(people.regular))

  let last = 0
  // Makes 11 digits that end in the wanted ones. The first call with 8888 gives 17607654321, keeps
  // its first 7 digits and returns 17607658888. Callers cut the key to 8 digits, which leaves room
  // for the 176.
  const someNumber = (key: string) =>
    `176${String((++last * 7_654_321) % 100_000_000).padStart(8, '0')}`.slice(0, 11 - key.length) + key

  answer('/api', {
    'GET telCard/index': () =>
      done(packages.map(({ id, title }) => ({ id, list_image: picture(title, id % 2 ? 'food' : 'shop', '750x300') }))),
    'GET telCard/qrCode': ({ me }) => done(qrPicture(`user_code_string=${codeOf(me)}`)),
    'GET telCard/details': ({ data }) => {
      // need ends the request with its message when no package has that id. The notices come from
      // real orders of the same title and show only the first character of a name, as in 林**.
      const found = need(asked(packages, 'id', data), '套餐已下架')
      return done({
        ...found,
        head_image: picture(found.title, found.id % 2 ? 'food' : 'shop', '750x400'),
        foot_image: '',
        clause,
        content_title: '温馨提示',
        content: '1. 每个证件限领一张。\n2. 下单后 3 至 5 天送达，请保持电话畅通。\n3. 快递员会核对收件人证件。',
        notices: orders
          .filter(({ title }) => title === found.title)
          .map(({ user_name, title }) => `${user_name[0]}** 领取了${title}`),
      })
    },
    'POST telCard/queryMobiles': ({ data: { searchKey = '', pageSize } }) =>
      done(Array.from({ length: Number(pageSize) }, () => ({ mobile: someNumber(searchKey.slice(0, 8)) }))),
    'POST telCard/submitOrder': ({ me, data }) => {
      // userPhone is checked here but isn't part of the order; the order's mobile is the one in
      // data.mobile. Without a code the inviter stays undefined, which equals nobody's code.
      const found = asked(packages, 'id', data)
      if (!found || !isMobile(data.userPhone)) return refused('入网信息有误，请核对后重试')
      order(me, found.title, data.mobile, data.userName, 1, data.code)
      return done(null, '提交成功')
    },
    'GET telCard/orderList': ({ me }) => done(orders.filter(({ owner }) => owner === me)),
    'GET telCard/getOrderToCode': ({ me }) => done(orders.filter(({ inviter }) => inviter === codeOf(me))),
  })
}
