/*
 * Opens built pages on seeded phones and ends with exit code 1 if any of them complains. The first
 * half takes dist as it stands and looks at the app, its shops, their icons, what they share in
 * the cache and the card for WeChat. The second half builds again into dist.next with the app and
 * its back ends on separate addresses, checks that, and removes it. The checks run one after
 * another and add to one count of failures.
 */
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { buildAll, load, newPhone, seededPerson, startBrowser, startPreview } from './tools.mjs'

const browser = await startBrowser()
const { signedIn: kept, signedInAtShops: shopKept } = await seededPerson()
const { shops } = await load('./scripts/shops.ts')

let failures = 0
/** Opens an address on a new phone and tells what the browser complains of, breaches of the content policy too. */
async function check(what, address, look) {
  const { page, errors, settled, close } = await newPhone(browser, address, { kept, shopKept })
  await page.goto(address)
  await settled()
  // A look that throws or times out counts as one more error beside the browser's own, so the
  // phone is still closed and the next checks still run.
  await look(page, settled).catch(error => errors.push(String(error)))
  await close()
  for (const error of errors) console.error(error)
  failures += errors.length
  console.log(`${what} ${errors.length ? 'FAILS' : 'works'}.`)
}

/** All scripts that a page may come to load: those that its files name. */
function scriptsOf(file, found = new Map()) {
  const text = readFileSync(file, 'utf8')
  for (const [name] of text.matchAll(/[\w-]+\.js\b/g)) {
    const script = `dist/assets/${name}`
    // The script enters the map before its own text is searched, so two scripts that name each
    // other don't recurse forever. Names without a file in dist/assets are passed over.
    if (!found.has(script) && existsSync(script)) scriptsOf(script, found.set(script, readFileSync(script, 'utf8')))
  }
  return found
}
/** The phone app is known by its home page. */
const holdsApp = path => [...scriptsOf(`dist/${path}index.html`).values()].some(text => text.includes('pages/reindex/reindex'))

const own = await startPreview('dist')
// The empty path is the phone app's. There !path is true, so its scripts must hold the home page;
// for a path such as shop_home_tab/shop/ it is false, so none of them may.
for (const path of ['', ...shops.map(shop => shop.path)]) {
  await check(`The built app at /${path}`, own.address + path, async page => {
    await page.getByRole('main', { name: '首页' }).waitFor()
    if (await page.evaluate(() => '__VUE_HMR_RUNTIME__' in window)) throw 'It was built for development.'
    if (holdsApp(path) !== !path) throw 'A shop may start the phone app, or the app has no home.'
  })
}
await check('An area with icons of its own', `${own.address}#/pages/vdplay/find`, async page => {
  await page.getByRole('button', { name: '技能互换' }).waitFor()
  if (await page.locator('nav button:not(:has(svg))').count()) throw 'Tiles have lost their icons.'
})
await check('A shop that the phone has the parts of', own.address, async (page, settled) => {
  await page.evaluate(() => (location.hash = '#/pages/miniProgram/index?page=shop'))
  const shop = page.frameLocator('iframe')
  await shop.getByRole('main', { name: '首页' }).waitFor()
  await settled()
  // A file taken from the cache has a transferSize of 0, so what remains here came over the
  // network although the app had loaded before.
  const fetched = await shop.locator('html').evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name, transferSize }) => /\.(js|css)$/.test(name) && transferSize)
      .map(({ name }) => name),
  )
  if (fetched.length) throw `It fetches ${fetched.join()} again.`
})
await check('The card that WeChat’s browser gets of a shop', own.address + shops[0].path, async page => {
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'userAgent', { value: 'MicroMessenger' })
    window.WeixinJSBridge = {
      invoke(name, { title }, answer) {
        if (name === 'updateTimelineShareData') window.shared = title
        answer({ err_msg: `${name}:ok` })
      },
    }
  })
  // An init script takes effect from the next navigation, and the page is open already.
  await page.reload()
  await page.waitForFunction(() => window.shared)
})
await own.close()

// As an operator serves it: the app on an address of its own, the back ends and the shops on another.
const outDir = 'dist.next'
/**
 * Both servers start before the build, which needs their addresses in its VITE_ variables.
 */
const behind = await startPreview(outDir, { cors: { exposedHeaders: 'Authorization' } })
const at = behind.address.slice(0, -1)
const app = await startPreview(outDir, { onlyFiles: true })
Object.assign(process.env, {
  VITE_APP_URL: at,
  VITE_IMAGE_URL: `${at}/images/`,
  VITE_MESSAGING_URL: `${at}/messaging`,
  VITE_CLOUD_URL: `${at}/cloud`,
  VITE_GEOCODER_URL: `${at}/geocoder`,
  VITE_HOST_ORIGIN: new URL(app.address).origin,
})
await buildAll(outDir)
await check('The app, its back ends on another address,', app.address, page => page.getByText('立即接单').first().waitFor())
await check('Its list of chats', `${app.address}#/pages_im/index/index`, page => page.getByText('周野').first().waitFor())
await check('A shop in its frame', `${app.address}#/pages/miniProgram/index?page=shop`, async page => {
  const shop = page.frameLocator('iframe')
  await shop.getByText('我的', { exact: true }).click()
  await shop.getByText('林小满').first().waitFor()
})
rmSync(outDir, { recursive: true })

await browser.close()
await Promise.all([app.close(), behind.close()])
process.exit(failures ? 1 : 0)
