import { build, type Plugin, type Rolldown } from 'vite'

/** Runs one script before the others of the app's page. A built page carries it in itself, so that it waits for nothing. */
export const runAhead = (script: string): Plugin => ({
  name: 'run-ahead',
  transformIndexHtml: {
    order: 'pre',
    async handler(html, { server }) {
      if (!html.includes('/app/main.ts')) return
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
