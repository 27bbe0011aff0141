import { done } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/** The menu at the foot of the mall's own pages. */
const menu = [
  { text: '分类', link_url: '/pages/product/category' },
  { text: '购物车', link_url: '/pages/cart/cart' },
  { text: '领券中心', link_url: '/pages/coupon/coupon' },
  { text: '我的优惠券', link_url: '/pages/user/my-coupon/my-coupon' },
]

/** What the app asks as it starts and each time it comes to the front. */
export const settings = ({ answer }: World) =>
  answer('/api', {
    'GET settings/openPayStatus': () => done(true),
    // Anything but 0 puts an iPhone's build under review.
    'GET settings/checkIosUpdate': () => ({ code: 0 }),
    'GET settings/checkAppUpdate': () =>
      done({ edition_number: 273, package_type: 0, edition_silence: 0, edition_url: '', describe: '' }),
    'GET user.Activity/addLog': () => done(),
    'GET settings/appShare': () =>
      done({ appshare: { type: 1, open_site: '/#' }, logo: picture('流量Zubo', 'scene', '200x200') }),
    'GET index/nav': () => done({ vars: { data: { list: menu } } }),
  })
