import { existsSync, readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import { VantResolver } from '@vant/auto-import-resolver'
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

const ownTab = (name: string) => (name === 'VanTab' ? resolve('ui/Tab.ts') : undefined)

/** What the resolver adds to a page that uses a control, which no search of the sources finds. */
const styles = readdirSync('node_modules/vant/es')
  .filter(name => existsSync(`node_modules/vant/es/${name}/style/index.mjs`))
  .map(name => `vant/es/${name}/style/index`)

export default defineConfig({
  base: './',
  plugins: [
    // All components, Vant's too, say what they do in `setup`.
    vue({ features: { optionsAPI: false } }),
    tailwind(),
    components({ dirs: [], dts: false, resolvers: [ownTab, VantResolver()] }),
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
    include: ['vant/es', ...styles],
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
