/*
 * Answers with what the operator of a shop sets up: its name and sharing settings, designed pages,
 * articles, live rooms and common questions. A page asks app.init first for the settings and the
 * template, and then fetches designed pages and articles by the ids it finds. Apart from the
 * designs, which are made from the catalogue, the texts are fixed here.
 */
import { picture } from '../outside/pictures.ts'
import { now } from '../world/clock.ts'
import { createDesigns } from './designs.ts'
import { need, ok, type Answers, type Shop, type ShopName } from './kit.ts'

const titles: Record<ShopName, string> = { shop: 'Zubo商城', takeaway: 'Vantrel', pet: 'Miravo' }

const rooms = [
  { id: 51, name: '春茶现炒现卖', anchor_name: '茶农老周', feeds_img: picture('龙井', 'goods'), status: 101 },
  { id: 52, name: '零食开箱试吃', anchor_name: '小满', feeds_img: picture('零食', 'goods'), status: 102 },
]

/** Texts of the operator's, by id. */
const articles: Record<string, { title: string; content: string }> = {
  1: { title: '用户协议', content: '<p>欢迎使用本商城。下单即表示您同意按页面所示价格购买商品。</p>' },
  2: { title: '隐私政策', content: '<p>我们只为配送和售后使用您的收货信息。</p>' },
  3: { title: '关于我们', content: '<p>我们从产地直接挑选商品，少一层环节，多一份新鲜。</p>' },
  4: {
    title: '会员日',
    content: '<h3>每周四会员日</h3><p>全场<b>满199减30</b>，积分双倍。优惠券可与满减活动同享，生鲜与预售商品除外。</p>',
  },
  6: { title: '拼团规则', content: '<p>选择商品开团或参团，24小时内满两人即成团发货；未成团的订单自动退款。</p>' },
  5: {
    title: '分销商协议',
    content: '<p>通过您的分享成交的订单，确认收货后按商品页所示比例计算佣金。请如实介绍商品，不要虚假宣传。</p>',
  },
}

const questions = [
  { title: '多久发货？', content: '付款后48小时内发出，节假日顺延。' },
  { title: '怎样申请售后？', content: '在订单详情中选择商品，点“申请售后”，商家会在24小时内处理。' },
  { title: '优惠券可以叠加吗？', content: '每笔订单限用一张优惠券，可与满减活动同享。' },
]

/** The pages that the operator of a shop has designed, and the settings that come with them. */
export function design({ name, catalogue }: Shop): Answers {
  const title = titles[name]
  // Made once for the shop: the template goes out with app.init, while the pages wait until
  // app.page asks for one by its id.
  const { template, pages } = createDesigns(name, catalogue)
  // The link to a live room is built from the address of the request, so it leads back to the host
  // that the page came from.
  return {
    'app.init': () =>
      ok({
        info: {
          name: title,
          logo: picture(title, 'shop'),
          version: '1.8.3',
          user_protocol: { id: 1, title: '用户协议' },
          privacy_protocol: { id: 2, title: '隐私政策' },
          about_us: { id: 3, title: '关于我们' },
          copyright: `${title} 版权所有`,
          copytime: `Copyright © 2024-${new Date(now()).getFullYear()}`,
        },
        platform: {
          share: {
            methods: ['forward', 'poster', 'link'],
            forwardInfo: { title, image: picture(title, 'shop'), subtitle: '好物都在这里' },
            linkAddress: '',
            posterInfo: { user_bg: picture(title, 'shop', '690x900'), goods_bg: '', groupon_bg: '' },
          },
          payment: ['wechat', 'alipay', 'money', 'offline'],
          recharge_payment: ['alipay'],
          auto_login: 0,
        },
        template,
        chat: { chat_domain: `/${name}`, room_id: 'admin' },
      }),
    'app.page': ({ data }) => ok(need(pages[data.id!], '页面不存在')),
    'app.mplive.getRoomList': () => ok(rooms),
    'app.mplive.getMpLink': ({ context }) => ok(new URL('/mall/', context.req.url).href),
    'app.regeo': () => {
      // The same address is given for any position. Its building name is an empty list, which a
      // page has to cope with.
      const addressComponent = { building: { name: [] }, streetNumber: { street: '江南大道', number: '228号' } }
      return ok({ status: '1', regeocode: { addressComponent } })
    },
    'data.faq': () => ok(questions),
    'app.feedback': () => ok(null, '感谢您的反馈'),
    'data.richtext': ({ data }) => {
      // The ids are used elsewhere: app.init names 1 to 3, and the application form for agents
      // names 5. An article can't be renumbered without changing those.
      const article = need(articles[data.id!], '内容不存在')
      return ok({ id: Number(data.id), ...article })
    },
  }
}
