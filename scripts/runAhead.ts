import { build, type Plugin, type Rolldown } from 'vite'

/**
 * Runs a script before the others of a page, which is known by what it starts. A built page carries it in itself, so that it
 * waits for nothing.
 */
export const runAhead = (scripts: Record<string, string>): Plugin => ({
  name: 'run-ahead',
  transformIndexHtml: {
    order: 'pre',
    async handler(html, { server }) {
      const script = Object.entries(scripts).find(([start]) => html.includes(`/${start}`))?.[1]
      if (!script) return
      if (server) return [{ tag: 'script', attrs: { type: 'module', src: `/${script}` }, injectTo: 'head' }]
      const built = await build({
        configFile: false,
        logLevel: 'warn',
        build: { write: false, lib: { entry: script, formats: ['iife'], name: 'ahead' } },
      })
      const [bundle] = built as [Rolldown.RolldownOutput]
      return [{ tag: 'script', children: bundle.output[0].code, injectTo: 'head' }]
    },
  },
})
