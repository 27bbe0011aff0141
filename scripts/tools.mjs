import { execFileSync, execSync } from 'node:child_process'
import { existsSync, mkdirSync, statSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

/** Installs the packages, unless those on the disk are at least as new as the lock file. */
export function installPackages() {
  const installed = statSync('node_modules/.package-lock.json', { throwIfNoEntry: false })
  if (installed && installed.mtimeMs >= statSync('package-lock.json').mtimeMs) return
  console.log('Installing packages ...')
  try {
    // The tools are needed, too, where NODE_ENV says "production".
    execSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', { stdio: ['ignore', 'ignore', 'inherit'] })
  } catch {
    stop('The packages could not be installed.')
  }
}

const onPath = program =>
  process.env.PATH.split(delimiter)
    .map(folder => join(folder, program))
    .find(existsSync)

/** Does the same as Chromium for half the work, because it never draws windows. */
const HEADLESS = 'chromium-headless-shell'

/**
 * The browser for tests and pictures: CHROMIUM, else one on PATH, else one that is installed. Nothing for Playwright's own,
 * which it finds by itself.
 */
export function findBrowser() {
  const found = process.env.CHROMIUM || onPath(HEADLESS) || onPath('chromium')
  if (!found && (process.getuid?.() !== 0 || !onPath('apt-get'))) return installPlaywrights()
  process.env.CHROMIUM = found || installDebians()
  return process.env.CHROMIUM
}

/** Says and does nothing where it is there already. */
function installPlaywrights() {
  try {
    const command = ['node_modules/playwright/cli.js', 'install', '--only-shell', 'chromium']
    execFileSync(process.execPath, command, { stdio: 'inherit' })
  } catch {
    stop('Chromium could not be installed: put "chromium" on PATH, or name one in the variable CHROMIUM.')
  }
}

function installDebians() {
  console.log('Installing Chromium ...')
  const options = { env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }, stdio: ['ignore', 'ignore', 'pipe'] }
  try {
    execFileSync('apt-get', ['update', '-qq'], options)
    execFileSync('apt-get', ['install', '-qq', '--no-install-recommends', HEADLESS, 'fonts-noto-cjk'], options)
  } catch (error) {
    stop(`Chromium could not be installed:\n${error.stderr}`)
  }
  return onPath(HEADLESS)
}

function stop(reason) {
  console.error(reason)
  process.exit(1)
}

/** The app from its sources, with the development back ends on the same address. With `host` phones nearby reach it, too. */
export async function startServer({ host = false } = {}) {
  const { createServer } = await import('vite')
  const server = await createServer({ logLevel: 'warn', server: { host } })
  await server.listen()
  const { local, network } = server.resolvedUrls
  return { address: local[0], forPhones: network[0], close: () => server.close() }
}

/** The app and its shops as files for a web server. */
export async function buildAll(outDir) {
  // Where Vite has loaded anything before, it takes this for development: a build with all that stands in for a phone.
  process.env.NODE_ENV = 'production'
  const { build } = await import('vite')
  await build({ logLevel: 'warn', build: { outDir } })
}

/**
 * A built folder as a web server hands it out, with the development back ends on the same address unless it has `onlyFiles`.
 * With "Vary: Origin", which `cors` brings along, the browser would ask again for files that it has. `first` is asked before
 * all of them.
 */
export async function startPreview(outDir, { onlyFiles = false, cors = false, first } = {}) {
  const { preview } = await import('vite')
  mkdirSync(outDir, { recursive: true })
  const server = await preview({
    logLevel: 'warn',
    configFile: onlyFiles ? false : undefined,
    build: { outDir },
    preview: { cors },
    plugins: [
      { name: 'first', enforce: 'pre', configurePreviewServer: ({ middlewares }) => void (first && middlewares.use(first)) },
      { name: 'keep-assets', configurePreviewServer: keepAssets },
    ],
  })
  return { address: server.resolvedUrls.local[0], close: () => server.close() }
}

/** The browser keeps the parts of the pages, as with nginx.example.conf. */
function keepAssets({ middlewares }) {
  middlewares.use('/assets', (_, response, next) => {
    response.setHeader('cache-control', 'public, max-age=31536000, immutable')
    next()
  })
}

/** What a TypeScript file exports. */
export async function load(file) {
  const { runnerImport } = await import('vite')
  return (await runnerImport(file)).module
}

/** The first person of the development back ends: how they sign in, and what their phone keeps then. */
export const seededPerson = () => load('./test/signedIn.ts')

export async function startBrowser(args) {
  const { chromium } = await import('playwright')
  return chromium.launch({ executablePath: findBrowser(), args })
}

/** A new phone in the browser: one page without a cache, where the app and the shops find the values that they kept. */
export async function newPhone(browser, address, { width = 375, kept = {}, shopKept = {} } = {}) {
  const ofApp = Object.entries(kept).map(([key, value]) => [`zubo:${key}`, value])
  const localStorage = [...ofApp, ...Object.entries(shopKept)].map(([name, value]) => ({
    name,
    value: typeof value === 'string' ? value : JSON.stringify(value),
  }))
  const context = await browser.newContext({
    viewport: { width, height: 812 },
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    permissions: ['geolocation'],
    geolocation: { longitude: 120.26, latitude: 30.18 },
    storageState: { cookies: [], origins: [{ origin: new URL(address).origin, localStorage }] },
  })
  const page = await context.newPage()
  const errors = []
  page.on('pageerror', error => errors.push(String(error)))
  page.on('console', message => {
    if (message.type() === 'error') errors.push(`${message.text()} (${message.location().url})`)
  })
  /** The phone covers the screen's edges, as one with a camera in the display does. */
  async function addNotch() {
    const debug = await context.newCDPSession(page)
    await debug.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } })
  }
  return { page, errors, addNotch, settled: watchRequests(page), close: () => context.close() }
}

/** Gives the wait for half a second without a request. An event stream never ends, so it doesn't count. */
function watchRequests(page) {
  const underWay = new Set()
  let last = Date.now()
  const end = request => {
    underWay.delete(request)
    last = Date.now()
  }
  page.on('request', request => underWay.add(request))
  page.on('requestfinished', end)
  page.on('requestfailed', end)
  page.on('response', response => {
    if (response.headers()['content-type']?.startsWith('text/event-stream')) end(response.request())
  })
  return async () => {
    const latest = Date.now() + 30_000
    while ((underWay.size || Date.now() - last < 500) && Date.now() < latest) await wait(50)
  }
}
