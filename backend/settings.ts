import type { Hono } from 'hono'
import { answer, done } from './kit.ts'
import type { People } from './people.ts'
import { picture } from './pictures.ts'

/** What the app asks as it starts and each time it comes to the front. */
export const settings = (app: Hono, people: People) =>
  answer(app, '/api', people, {
    'GET settings/openPayStatus': () => done(true),
    // Anything but 0 puts an iPhone's build under review.
    'GET settings/checkIosUpdate': () => ({ code: 0 }),
    'GET settings/checkAppUpdate': () =>
      done({ edition_number: 273, package_type: 0, edition_silence: 0, edition_url: '', describe: '' }),
    'GET user.Activity/addLog': () => done(),
    'GET settings/appShare': () =>
      done({ appshare: { type: 1, open_site: '/#' }, logo: picture('流量Zubo', 'scene', '200x200') }),
    'GET index/nav': () => done({ vars: { data: { list: [] } } }),
  })
