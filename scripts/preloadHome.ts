import type { Plugin, Rolldown } from 'vite'

/** Entry pages: the phone app's, and the shops' with a shop's own before the template's. */
const homes = ['app/home/HomePage.vue', 'shops/pet/HomePage.vue', 'shops/template/index/HomePage.vue']

/** Lets the browser fetch the entry page beside the main script, not after it. */
export const preloadHome = (): Plugin => ({
  name: 'preload-home',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle = {} }) {
      const chunks = new Set<Rolldown.OutputChunk>()
      const add = (file?: Rolldown.OutputBundle[string]) => {
        // The main script and what it imports have their tags already.
        if (file?.type !== 'chunk' || file.isEntry || chunks.has(file)) return
        chunks.add(file)
        file.imports.forEach(name => add(bundle[name]))
      }
      const pages = Object.values(bundle).filter(file => file.type === 'chunk')
      add(homes.flatMap(home => pages.filter(page => page.facadeModuleId?.endsWith(home)))[0])

      const link = (rel: string, file: string) => ({
        tag: 'link',
        attrs: { rel, crossorigin: true, href: `./${file}` },
        injectTo: 'head' as const,
      })
      const styles = new Set([...chunks].flatMap(chunk => [...(chunk.viteMetadata?.importedCss ?? [])]))
      return [
        ...[...styles].map(file => link('stylesheet', file)),
        ...[...chunks].map(chunk => link('modulepreload', chunk.fileName)),
      ]
    },
  },
})
