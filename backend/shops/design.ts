import { picture } from '../pictures.ts'
import { ok, refused, type Answers, type Shop, type ShopName } from './kit.ts'

/** What each operator says on the home page. */
const words: Record<ShopName, { name: string; banners: [string, string] }> = {
  shop: { name: 'Zubo商城', banners: ['新茶上市', '家居焕新'] },
  takeaway: { name: 'Vantrel', banners: ['美食半价', '周末去哪'] },
  pet: { name: 'Miravo', banners: ['萌宠补给', '猫砂囤货'] },
}

const frame = { marginLeft: 10, marginRight: 10, marginBottom: 10 }
const white = { ...frame, background: { type: 'color', bgColor: '#fff' }, borderRadiusTop: 12, borderRadiusBottom: 12 }
const navbar = {
  mode: 'normal',
  type: 'color',
  color: '#f5f5f5',
  list: {
    app: [{ type: 'search', width: 8, left: 0, borderRadius: 16, placeholder: '搜索商品' }],
    mp: [{ type: 'search', width: 5, left: 0, borderRadius: 16, placeholder: '搜索商品' }],
  },
}
const style = { background: { color: '#f5f5f5', src: '' }, navbar }

/** The pages that the operator of a shop has designed, and the settings that come with them. */
export function design({ name, catalogue }: Shop): Answers {
  const { name: title, banners } = words[name]
  const home = {
    style,
    data: [
      {
        type: 'imageBanner',
        data: {
          indicator: 1,
          list: banners.map((word, at) => ({
            type: 'image',
            src: picture(word, at ? 'scene' : 'food', '710x300'),
            url: `/pages/goods/list?categoryId=${catalogue.categories[at]!.id}`,
          })),
        },
        style: { ...frame, borderRadiusTop: 12, borderRadiusBottom: 12 },
      },
      {
        type: 'menuGrid',
        data: {
          col: catalogue.categories.length,
          list: catalogue.categories.map(({ id, name: text, image }) => ({
            src: image,
            url: `/pages/goods/list?categoryId=${id}`,
            title: { text },
          })),
        },
        style: white,
      },
      { type: 'goodsCard', data: { mode: 2, goodsIds: catalogue.goods.map(({ id }) => id) }, style: frame },
    ],
  }
  const title18 = { type: 'text', width: 4, left: 2, text: '店铺首页', textColor: '#fff' }
  const page18 = {
    data: home.data,
    style: {
      background: { color: '#f5f5f5', src: picture('', 'food', '750x400') },
      navbar: { mode: 'normal', type: 'color', color: '#f2994a', list: { app: [title18], mp: [title18] } },
    },
  }
  const user = {
    style,
    data: ['userCard', 'walletCard', 'orderCard', 'couponCard'].map(type => ({ type, data: {}, style: white })),
  }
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
        },
        platform: {
          share: {
            methods: ['forward', 'poster', 'link'],
            forwardInfo: { title, image: picture(title, 'shop'), subtitle: '好物都在这里' },
            linkAddress: '',
            posterInfo: { user_bg: '', goods_bg: '', groupon_bg: '' },
          },
          payment: ['money', 'alipay'],
          recharge_payment: ['alipay'],
          auto_login: 0,
        },
        template: { home, user, basic: {} },
        chat: {},
      }),
    'app.page': ({ data }) =>
      data.id === '18' ? ok({ name: '店铺首页', diypage: { page: page18 } }) : refused('页面不存在'),
  }
}
