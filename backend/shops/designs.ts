/*
 * Turns the looks of a shop and its catalogue into the data of its pages: each page is a list of
 * blocks with a type, data and style, plus a background and a bar. Links, margins and corners are
 * built once and shared by all shops. createDesigns picks the look by name, prepares the blocks
 * that several pages use, such as the banner, then composes the pages and answers with a template
 * and two pages by id. Nothing is kept between calls, but shared objects appear in many blocks, so
 * variations are made by spreading them, not by changing them in place.
 */
import { picture } from '../outside/pictures.ts'
import type { Catalogue } from './catalogue.ts'
import type { ShopName } from './kit.ts'

interface Look {
  /** Of buttons and marks, with another for gradients; white words can be read on both. */
  colours: [string, string]
  /** Behind the bar and the top of the page. */
  top: string
  /**
   * Each word becomes one slide, linked to the category at the same place in the catalogue, so a
   * shop needs at least as many categories as it has words here.
   */
  banners: string[]
  news: string
  /** Where the news lead. */
  newsUrl?: string
}

/**
 * The Record makes the compiler ask for a look for each ShopName. The link in the shop's news ends
 * in id=19, a key of the pages that createDesigns returns, so the two must change together.
 */
const looks: Record<ShopName, Look> = {
  shop: {
    colours: ['#c8380f', '#cf4a12'],
    top: '#ffe3d3',
    banners: ['龙井上新', '家居焕新', '零食囤货'],
    news: '本周四会员日：全场满199减30，可与满减活动同享',
    newsUrl: '/pages/index/page?id=19',
  },
  takeaway: {
    colours: ['#c53e0a', '#c9500a'],
    top: '#ffedc9',
    banners: ['美食半价', '山间客栈'],
    news: '雨天配送可能延迟，感谢耐心等待',
  },
  pet: {
    colours: ['#087a63', '#0a8469'],
    top: '#d6f3ea',
    banners: ['萌宠补给', '猫砂囤货'],
    news: '宠物驱虫季：到店免费体检，名额有限',
  },
}

/**
 * The text serves twice, drawn into the icon and as the title below it.
 */
const link = (text: string, url: string) => ({ src: picture(text, 'icon', '88x88'), url, title: { text } })
const everything = link('全部商品', '/pages/goods/list')
const coupons = link('领券中心', '/pages/coupon/list?type=all')
const signIn = link('签到有礼', '/pages/app/sign')
const forPoints = link('积分商城', '/pages/app/score-shop')

/** In the user centre. */
const services = [
  signIn,
  forPoints,
  link('我的拼团', '/pages/activity/groupon/order'),
  link('分销中心', '/pages/commission/index'),
  link('收货地址', '/pages/user/address/list'),
  link('在线客服', '/pages/chat/index'),
  link('常见问题', '/pages/public/faq'),
  link('系统设置', '/pages/public/setting'),
]

/**
 * Also the default style of block, which hands out this very object and not a copy.
 */
const inset = { marginLeft: 10, marginRight: 10, marginBottom: 10 }
const corners = { borderRadiusTop: 12, borderRadiusBottom: 12 }
const round = { ...inset, ...corners }
const white = { ...round, background: { type: 'color', bgColor: '#fff' } }
const shown = { show: 1 }

/**
 * A style given here replaces the inset altogether, so a block that only wants one margin changed
 * must spread inset or round itself.
 */
const block = (type: string, data: object, style: object = inset) => ({ type, data, style })

function heading(text: string, subtitle: string) {
  const title = { text, color: '#222', textFontSize: 17, other: ['bold'] }
  const below = { text: subtitle, color: '#73727a', textFontSize: 13 }
  return block('titleBlock', { title, subtitle: below }, { marginLeft: 14, marginRight: 14, marginTop: 4, height: 52 })
}

/** A bar above the page, with another item where the phone app's buttons take some of the room. */
const bar = (color: string, item: object, framed = item) => ({
  mode: 'normal',
  type: 'color',
  color,
  list: { app: [item], mp: [framed] },
})
const title = (text: string) => ({ type: 'text', width: 4, left: 2, text, textColor: '#222' })
const search = { type: 'search', left: 0, borderRadius: 16, placeholder: '搜索商品' }

/** A picture of a colour that fades into the page's. */
const fading = (colour: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 375 240"><linearGradient id="g" x2="0" y2="1"><stop stop-color="${colour}"/><stop offset="1" stop-color="#f5f5f5"/></linearGradient><rect width="375" height="240" fill="url(#g)"/></svg>`,
  )}`

/** What the operator of a shop has designed, block by block. */
export function createDesigns(name: ShopName, { categories, goods }: Catalogue) {
  // The looks have no fallback: name must be one of their keys.
  const { colours, top, banners, news, newsUrl } = looks[name]
  const ids = goods.map(({ id }) => id)
  const [deep, other] = colours

  // Both end in an open parameter, so that an id can simply be appended. The slides of the banner
  // don't use it: they lead to the goods list in all shops.
  const categoryPage = name === 'takeaway' ? '/pages/index/shopcategory?Id=' : '/pages/goods/list?categoryId='
  // Food and scene pictures take turns, starting with food at place 0.
  const slides = banners.map((word, at) => ({
    type: 'image',
    src: picture(word, at % 2 ? 'scene' : 'food', '710x300'),
    url: `/pages/goods/list?categoryId=${categories[at]!.id}`,
  }))
  const banner = block('imageBanner', { list: slides }, { ...round, marginTop: 6 })
  // Up to four categories and the six fixed links make at most ten, which fills two rows of the
  // menu's five columns. Another link would start a third row.
  const links = [
    ...categories.slice(0, 4).map(({ id, name }) => link(name, categoryPage + id)),
    coupons,
    link('限时秒杀', '/pages/activity/seckill/list?id=41'),
    link('多人拼团', '/pages/activity/groupon/list?id=42'),
    forPoints,
    signIn,
    everything,
  ]
  const menu = block('menuGrid', { col: 5, list: links }, white)
  const notice = block('noticeBlock', { title: { text: news, color: deep }, url: newsUrl }, white)
  const couponRow = block(
    'coupon',
    { couponIds: [61, 62, 63], mode: 2, fill: { color: deep }, button: { bgColor: deep, color: '#fff' }, space: 8 },
    // They go on to the edge of the screen.
    { ...inset, marginRight: 0 },
  )
  // Used for both money and points, so the two look alike on a card.
  const price = { ...shown, color: deep }
  // What blocks with goods have in common. It is spread first in each of them, so that what
  // follows can override it: buyNowStyle set to undefined takes the button away, and the groupon
  // block keeps its colours but changes the text.
  const cards = {
    goodsFields: { title: shown, subtitle: shown, price, original_price: shown, sales: shown, score_price: price },
    buyNowStyle: { mode: 1, text: '抢购', color1: other, color2: deep },
    space: 8,
    ...corners,
  }
  const active = { activeColor: deep, activeBorderColor: deep }
  // The ids come back as category_id, and the values of the orders below as sort; goods.list reads
  // both names. A new order needs an entry in the table that goods.list sorts by, or the list
  // stays in the order of the catalogue.
  const categoryOptions = categories.map(({ id, name }) => ({ name, value: id }))
  const orders = [
    { name: '综合', value: '' },
    { name: '销量', value: 'total_sales' },
    { name: '新品', value: 'create_time' },
  ]

  // All three are built on each call, and the one for name is taken at the end. The activity ids
  // 41 and 42 are the same as in the links of the menu.
  const homes = {
    shop: [
      banner,
      menu,
      notice,
      couponRow,
      heading('限时秒杀', '每天十点，低价开抢'),
      block('seckill', { ...cards, mode: 1, activityId: 41 }),
      heading('猜你喜欢', '大家都在买'),
      block('goodsList', {
        ...cards,
        mode: 2,
        buyNowStyle: undefined,
        selectMode: 1,
        selectStyle: { color: '#73727a', activeColor: deep, padding: 4 },
        optionStyle: { ...active, optionBackgroundColor: '#f5f5f5', activeOptionBackgroundColor: top },
        selectData: [
          { name: '分类', keyName: 'category_id', children: categoryOptions },
          { name: '排序', keyName: 'sort', children: orders },
        ],
      }),
    ],
    takeaway: [
      block('positionBlock', { title: '送到这里' }, white),
      banner,
      menu,
      couponRow,
      heading('拼团更划算', '约上朋友一起吃'),
      block('groupon', { ...cards, mode: 2, activityId: 42, buyNowStyle: { ...cards.buyNowStyle, text: '去拼团' } }),
      heading('附近好店', '现做现送'),
      block('goodsCard', { ...cards, mode: 1, goodsIds: ids.slice(0, 2) }),
      block(
        'goodsList',
        {
          selectData: [{ name: '全部', value: '', default: true }, ...categoryOptions],
          selectMode: 3,
          selectStyle: { ...active, optionBackgroundColor: '#fff', activeBackgroundColor: top },
          keyName: 'category_id',
          padding: 12,
          space: 14,
        },
        round,
      ),
    ],
    pet: [
      banner,
      menu,
      notice,
      heading('主粮专区', '营养配方，兽医推荐'),
      block('goodsShelves', { ...cards, mode: 1, goodsIds: ids.slice(0, 4) }),
      heading('毛孩子都爱', '回购最多'),
      block('goodsCard', { ...cards, mode: 2, goodsIds: ids }),
    ],
  }

  // The cube is a grid four cells wide and two high. The pictures cover 4 + 2 + 1 + 1 = 8 cells,
  // so none stays empty and none overlap; their sizes follow at 200 pixels a cell. The first two
  // need the catalogue to have at least two categories.
  const shopsOwn = [
    block('shopInfo', { leftSpace: 4, rightSpace: 8, iconColor: '#222', titleColor: '#222' }, white),
    banner,
    block('imageCube', {
      space: 6,
      borderRadiusTop: 10,
      borderRadiusBottom: 10,
      list: [
        { left: 0, top: 0, width: 2, height: 2, src: picture('茶叶', 'goods', '400x400'), url: categoryPage + categories[0]!.id },
        { left: 2, top: 0, width: 2, height: 1, src: picture('零食', 'food', '400x200'), url: categoryPage + categories[1]!.id },
        { left: 2, top: 1, width: 1, height: 1, src: picture('家居', 'scene', '200x200') },
        { left: 3, top: 1, width: 1, height: 1, src: picture('个护', 'shop', '200x200') },
      ],
    }),
    block('goodsCard', { ...cards, mode: 3, goodsIds: ids }),
  ]
  // The tip goes on a copy of the coupons link, since the link itself is also in the menu and the
  // floating menu. The goods for points are the second to the fourth of the catalogue.
  const membersDay = [
    block('richtext', { id: 4 }, { ...white, marginTop: 6, padding: 12 }),
    heading('积分好礼', '攒下的积分，换点喜欢的'),
    block('scoreGoods', { ...cards, mode: 2, goodsIds: ids.slice(1, 4), buyNowStyle: undefined }),
    heading('正在直播', '边看边买'),
    block('mplive', { mpliveIds: [51, 52], mode: 2, space: 8, ...corners }),
    block('menuList', { list: [{ ...coupons, tip: { text: '每日上新' } }, everything] }, white),
  ]
  const mineCard = (type: string) => block(type, {}, white)
  // The empty array spreads to nothing, so other shops get no heading without a card below it.
  const mine = [
    ...['userCard', 'walletCard', 'orderCard', 'couponCard'].map(mineCard),
    ...(name === 'takeaway' ? [heading('外卖订单', '随时查看配送进度'), mineCard('takeawayOrderCard')] : []),
    block('menuGrid', { col: 4, list: services }, white),
  ]

  // The colour is also the one that fading ends in, so the picture runs into the page without an
  // edge. The default picture is worked out only when a page brings none of its own.
  const page = (data: object[], navbar: object, src = fading(top)) => ({
    data,
    style: { background: { color: '#f5f5f5', src }, navbar },
  })
  const shopsOwnPage = page(shopsOwn, bar('#f2994a', title('店铺首页')), picture('', 'food', '750x400'))
  // The search field is 8 wide in the app and 5 in the mini program; titles have the same width in
  // both.
  return {
    template: {
      home: page(homes[name], bar(top, { ...search, width: 8 }, { ...search, width: 5 })),
      user: page(mine, bar(top, title('我的'))),
      basic: { floatMenu: { show: 1, mode: 1, isText: 1, list: [everything, coupons] } },
    },
    /** By the ids that links name them by. */
    pages: {
      18: { name: '店铺首页', diypage: { page: shopsOwnPage } },
      19: { name: '会员日', diypage: { page: page(membersDay, bar(top, title('会员日'))) } },
    } as Record<string, object>,
  }
}
