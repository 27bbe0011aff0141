import { resolve } from 'node:path'
import type { Plugin } from 'vite'

/** Runs one script of a page as soon as it has come, while the others wait for each other. It has a chunk of its own. */
export const runAhead = (script: string): Plugin => ({
  name: 'run-ahead',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(_, { chunk, bundle = {} }) {
      const ahead = Object.values(bundle).find(file => file.type === 'chunk' && file.moduleIds.includes(resolve(script)))
      if (!ahead || !chunk?.imports.includes(ahead.fileName)) return
      const attrs = { type: 'module', async: true, crossorigin: true, src: `./${ahead.fileName}` }
      return [{ tag: 'script', attrs, injectTo: 'head-prepend' }]
    },
  },
})
