import type { Plugin } from 'vite'

const HOME = 'app/home/HomePage.vue'

/** Lets the browser fetch the entry page beside the main script, not after it. */
export const preloadHome = (): Plugin => ({
  name: 'preload-home',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle = {} }) {
      const home = Object.values(bundle).find(file => file.type === 'chunk' && file.facadeModuleId?.endsWith(HOME))
      if (home?.type !== 'chunk') return
      return [home.fileName, ...home.imports]
        .filter(file => !(bundle[file]?.type === 'chunk' && bundle[file].isEntry))
        .map(file => ({
          tag: 'link',
          attrs: { rel: 'modulepreload', crossorigin: true, href: `./${file}` },
          injectTo: 'head' as const,
        }))
    },
  },
})
