import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { pieces } from './pieces.ts'

/** Where each shop is served, and the folder of its build record. */
export const shops = [
  { path: 'shop_home_tab/shop/', folder: 'shop' },
  { path: 'shop_home_tab/takeaway/', folder: 'takeaway' },
  { path: 'shop_home_tab/myPet/', folder: 'pet' },
]

const html = (folder: string) => readFileSync('shops/index.html', 'utf8').replaceAll('%shop%', folder)

/** Serves the shops beside the phone app while developing. */
export const serveShops = (): Plugin => ({
  name: 'serve-shops',
  configureServer({ middlewares, transformIndexHtml }) {
    middlewares.use(async (request, response, next) => {
      const shop = shops.find(({ path }) => request.url?.split('?')[0] === `/${path}`)
      if (!shop) return next()
      response.setHeader('content-type', 'text/html')
      response.end(await transformIndexHtml(`/${shop.path}index.html`, html(shop.folder)))
    })
  },
})

/** Puts a shop in place of the phone app in a build. */
export const buildShop = (folder: string): Plugin => ({
  name: 'build-shop',
  enforce: 'pre',
  // Somebody who opens a shop sees few of its pages: what two of them need would only make the first one slower.
  config: ({ build }) => void Object.assign(build!.rolldownOptions!.output!, { codeSplitting: pieces(4) }),
  load: id => (id.endsWith('/index.html') ? html(folder) : undefined),
})
