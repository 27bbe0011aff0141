import { readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'

const GOODS_PAGE = 'shops/template/goods/detail/IndexPage.vue'

/** Where each shop is served, the folder of its build record, and the page of a goods, to which most links lead. */
export const shops = [
  { path: 'shop_home_tab/shop/', folder: 'shop', goodsPage: GOODS_PAGE },
  { path: 'shop_home_tab/takeaway/', folder: 'takeaway', goodsPage: 'shops/takeaway/goods/SetMealPage.vue' },
  { path: 'shop_home_tab/myPet/', folder: 'pet', goodsPage: GOODS_PAGE },
]

/** Makes the pages of the shops out of one file, each at its own address. */
export const shopPages = (): Plugin => {
  const pages = new Map(shops.map(({ path, folder }) => [resolve(path, 'index.html'), folder]))
  const html = (file: string) => readFileSync('shops/index.html', 'utf8').replaceAll('%shop%', pages.get(file)!)
  return {
    name: 'shop-pages',
    enforce: 'pre',
    // The comparison of `npm run bench` names the only page of its build.
    config: ({ build }) => void (build!.rolldownOptions!.input ??= ['index.html', ...pages.keys()]),
    resolveId: id => (pages.has(id) ? id : undefined),
    load: id => (pages.has(id) ? html(id) : undefined),
    configureServer({ middlewares, transformIndexHtml }) {
      middlewares.use(async (request, response, next) => {
        const file = resolve(`.${request.url?.split('?')[0]}`, 'index.html')
        if (!pages.has(file)) return next()
        response.setHeader('content-type', 'text/html')
        response.end(await transformIndexHtml(request.url!, html(file)))
      })
    },
  }
}
