import type { Plugin, Rolldown } from 'vite'
import { shops } from './shops.ts'

/**
 * Names in each shop the files of its goods page. They are fetched where the shop's first script says by `rel` what they
 * are, which it does for who comes by a link to a goods.
 */
export const goodsAhead = (): Plugin => ({
  name: 'goods-ahead',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle, path }) {
      const shop = shops.find(shop => path === `/${shop.path}index.html`)
      if (!shop) return
      const pieces = Object.values(bundle!).filter(piece => piece.type === 'chunk')
      const files = new Set<string>()
      function add(piece?: Rolldown.OutputChunk) {
        if (!piece || files.has(piece.fileName)) return
        for (const file of [piece.fileName, ...(piece.viteMetadata?.importedCss ?? [])]) files.add(file)
        for (const name of piece.imports) add(pieces.find(({ fileName }) => fileName === name))
      }
      add(pieces.find(({ moduleIds }) => moduleIds.some(id => id.endsWith(`/${shop.goodsPage}`))))
      const root = shop.path.replace(/[^/]+/g, '..')
      return [...files]
        .filter(file => !html.includes(file))
        .map(file => {
          const [rel, as] = file.endsWith('.css') ? ['preload', 'style'] : ['modulepreload', 'script']
          // The shop's start comes first: it runs while these are still on their way.
          return {
            tag: 'link',
            attrs: { href: root + file, 'data-rel': rel, as, fetchpriority: 'low' },
            injectTo: 'head-prepend',
          }
        })
    },
  },
})
