import { done } from '../kit.ts'
import type { World } from '../world/world.ts'

/** Stands in for the outside hotel web app: it lists what the phone app tells it. */
const page = `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>酒店预订</title>
  <style>
    body { margin: 0; padding: 12px 16px; color: #222; font: 15px/1.6 sans-serif; background: #f5f5f5 }
    h1 { margin: 0 0 24px; font-size: 17px; line-height: 20px }
    li { padding: 12px; margin-bottom: 8px; border-radius: 12px; background: #fff; overflow-wrap: anywhere }
    ol { padding: 0; list-style: none }
  </style>
  <h1>酒店预订（开发页）</h1>
  收到的消息：
  <ol></ol>
  <script>
    addEventListener('message', ({ source, origin, data }) => {
      if (source !== parent || origin !== location.origin) return
      document.querySelector('ol').append(Object.assign(document.createElement('li'), { textContent: data }))
    })
    parent.postMessage({ data: { action: 'initSuccess' } }, location.origin)
  </script>
</html>`

export const hotel = ({ answer, app }: World) => {
  app.get('/hotel/h5/', context => context.html(page))
  answer('/api', {
    'GET user.useropen/getHotelUserInfo': ({ me }) => done({ Authorization: `hotel-${me.mobile}` }),
  })
}
