import type { Hono } from 'hono'
import { outsidePage } from '../outside/outsidePage.ts'
import { picture } from '../outside/pictures.ts'

const goods = [
  ['手冲咖啡壶', '119'],
  ['大豆香薰蜡烛', '59'],
  ['亚麻四件套', '329'],
  ['每日坚果礼盒', '89'],
  ['手工牛轧糖', '29'],
  ['青瓷马克杯', '49'],
]

/**
 * A shared link names a page of the app, perhaps with the code of who shared it, or the code of an invitation to help:
 * whose it is, and to which goods.
 */
const leadOn = `<script>
  const invitation = /[?&]invite_link=(\\d+-(\\d+))/.exec(location.hash)
  if (invitation) location.replace('/#/pages/shop/helpDetail?id=' + invitation[2] + '&link=' + invitation[1])
  else if (location.hash.startsWith('#/pages/'))
    location.replace('/' + location.hash.replace(/share_code=ZB(\\d+)/, '$&&referee_id=$1'))
</script>`

/** Stands in for the outside mall that the takeaway shows in one of its tabs. */
const page = outsidePage(
  '精选商城',
  `${leadOn}
  <style>
    body { padding: 12px; background: #f5f5f5; text-align: left }
    h1 { margin: 0 0 12px; font-size: 17px; line-height: 32px; text-align: center }
    ul { display: grid; grid-template-columns: 1fr 1fr; gap: 8px; margin: 0; padding: 0; list-style: none }
    li { overflow: hidden; border-radius: 12px; background: #fff }
    img { display: block; width: 100% }
    p { margin: 8px 10px }
    b { color: #f03b1f }
  </style>
  <h1>精选商城</h1>
  <p>这是开发环境的替代页面，商品不能打开。</p>
  <ul>
    ${goods.map(([name, price]) => `<li><img src="${picture(name!, 'goods')}" alt="" /><p>${name}<br /><b>¥${price}</b></p></li>`).join('')}
  </ul>`,
)

export const mall = (app: Hono) => app.get('/mall/', context => context.html(page))
