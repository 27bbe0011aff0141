import { existsSync, readdirSync } from 'node:fs'
import { VantResolver } from '@vant/auto-import-resolver'
import tailwind from '@tailwindcss/vite'
import vue from '@vitejs/plugin-vue'
import { playwright } from '@vitest/browser-playwright'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { backend } from './backend/server.ts'
import { iconFont } from './scripts/iconFont.ts'
import { runAhead } from './scripts/runAhead.ts'
import { serveShops } from './scripts/shops.ts'
import { singleIcons } from './scripts/singleIcons.ts'

/** What the resolver adds to a page that uses a control, which no search of the sources finds. */
const styles = readdirSync('node_modules/vant/es')
  .filter(name => existsSync(`node_modules/vant/es/${name}/style/index.mjs`))
  .map(name => `vant/es/${name}/style/index`)

export default defineConfig({
  base: './',
  plugins: [
    vue(),
    tailwind(),
    components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
    backend(),
    serveShops(),
    iconFont(),
    runAhead('app/ahead.ts'),
    singleIcons(),
  ],
  // Prepared before the first page asks, so that neither a test nor a user sees the page load twice.
  optimizeDeps: {
    entries: ['index.html', 'shops/*/build.ts', 'shops/template/pages.ts', 'backend/index.ts'],
    include: ['vant/es', ...styles],
  },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 350,
    // The entry page of each app comes in one piece with all that it needs, what is fetched while the user reads in
    // another. An area's pages come together: the first one brings the others. Each piece holds all that it needs and
    // no earlier one has, so none has to wait for another that waits for it.
    rolldownOptions: {
      output: {
        // The browser may make its code ready while other pieces arrive, not function by function as each is called.
        postBanner: ({ name }) => (name === 'start' ? '//# allFunctionsCalledOnLoad' : ''),
        codeSplitting: {
          groups: [
            { name: 'start', test: /\/(app\/main\.ts|shops\/.+\/HomePage\.vue)$/, priority: 2 },
            { name: 'idle', test: /\/(host\/Notices\.vue|app\/shell\/(updates|background)\.ts)$/, priority: 1 },
            { name: 'shared', test: /\/(ui|host|app\/shell|node_modules)\//, minShareCount: 4 },
            { debugName: 'area', name: id => /\/app\/(\w+)\//.exec(id)?.[1] ?? null },
          ],
        },
      },
    },
  },
  test: {
    include: ['{host,ui,app,shops,backend}/**/*.test.ts'],
    testTimeout: 20_000,
    expect: { poll: { timeout: 5000 } },
    browser: {
      enabled: true,
      headless: true,
      provider: playwright({
        launchOptions: { executablePath: process.env.CHROMIUM },
        contextOptions: {
          reducedMotion: 'reduce',
          permissions: ['geolocation'],
          geolocation: { longitude: 120.26, latitude: 30.18 },
        },
      }),
      instances: [{ browser: 'chromium' }],
      viewport: { width: 375, height: 720 },
      screenshotFailures: false,
    },
  },
})
