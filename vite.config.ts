import { existsSync, readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import tailwind from '@tailwindcss/vite'
import vue from '@vitejs/plugin-vue'
import { playwright } from '@vitest/browser-playwright'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { backend } from './backend/server.ts'
import { contentPolicy } from './scripts/contentPolicy.ts'
import { goodsAhead } from './scripts/goodsAhead.ts'
import { iconFont } from './scripts/iconFont.ts'
import { pieces, readyAtOnce } from './scripts/pieces.ts'
import { runAhead } from './scripts/runAhead.ts'
import { shopPages } from './scripts/shops.ts'
import { singleIcons } from './scripts/singleIcons.ts'

/** Who runs a single file reads soon what doesn't come. All files together may keep each other waiting for longer. */
const actionTimeout = process.argv.some(word => word.endsWith('.test.ts')) ? 10_000 : undefined

/** Each of Vant's controls comes from a file of its own, so that a build knows which of them a page needs. */
function vantControl(name: string) {
  if (name === 'VanTab') return resolve('ui/Tab.ts')
  const tag = name.replace(/\B[A-Z]/g, '-$&').toLowerCase()
  if (!tag.startsWith('van-')) return
  const from = tag.replace('van-', 'vant/es/')
  return { from, sideEffects: `${from}/style/index` }
}

/** What the resolver adds to pages that use a control: no search of the sources finds it. */
const controls = readdirSync('node_modules/vant/es')
  .filter(name => existsSync(`node_modules/vant/es/${name}/style/index.mjs`))
  .flatMap(name => [`vant/es/${name}`, `vant/es/${name}/style/index`])

export default defineConfig({
  base: './',
  plugins: [
    // All components, Vant's too, say what they do in `setup`.
    vue({ features: { optionsAPI: false } }),
    tailwind(),
    components({ dirs: [], dts: false, resolvers: [vantControl] }),
    backend(),
    shopPages(),
    iconFont(),
    runAhead({ 'app/main.ts': 'app/ahead.ts', 'shops/template/start.ts': 'shops/ahead.ts' }),
    goodsAhead(),
    singleIcons(),
    readyAtOnce(),
    contentPolicy(),
  ],
  // Prepared before the first page asks, so that neither a test nor a user sees the page load twice.
  optimizeDeps: {
    entries: ['index.html', 'shops/*/build.ts', 'shops/template/pages.ts', 'backend/index.ts'],
    include: controls,
  },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 350,
    rolldownOptions: { output: { codeSplitting: pieces } },
  },
  test: {
    include: ['{host,ui,app,shops,backend}/**/*.test.ts'],
    testTimeout: 120_000,
    expect: { poll: { timeout: 10_000 } },
    browser: {
      enabled: true,
      headless: true,
      provider: playwright({
        actionTimeout,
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
