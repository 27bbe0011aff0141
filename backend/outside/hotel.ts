import { done } from '../kit.ts'
import { outsidePage } from './outsidePage.ts'
import type { World } from '../world/world.ts'

/** Stands in for the outside hotel web app: it lists what the phone app tells it. */
const page = outsidePage(
  '酒店预订',
  `<p>开发环境酒店预订，收到的消息：</p><ol></ol>
  <script>
    addEventListener('message', ({ source, origin, data }) => {
      if (source !== parent || origin !== location.origin) return
      document.querySelector('ol').append(Object.assign(document.createElement('li'), { textContent: data }))
    })
    parent.postMessage({ data: { action: 'initSuccess' } }, location.origin)
  </script>`,
)

export const hotel = ({ answer, app }: World) => {
  app.get('/hotel/h5/', context => context.html(page))
  answer('/api', {
    'GET user.useropen/getHotelUserInfo': ({ me }) => done({ Authorization: `hotel-${me.mobile}` }),
  })
}
