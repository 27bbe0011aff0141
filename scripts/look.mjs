/*
 * Takes a screenshot of each page named on the command line and prints where it lies, followed by
 * the errors of its phone. The phones share one server and one browser, but each opens its own
 * page and goes through the same taps.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { parseArgs } from 'node:util'
import { installPackages, load, newPhone, seededPerson, startBrowser, startServer } from './tools.mjs'

const { values, positionals: pages } = parseArgs({
  allowPositionals: true,
  options: {
    width: { type: 'string', default: '375' },
    merchant: { type: 'boolean' },
    out: { type: 'boolean' },
    notch: { type: 'boolean' },
    shop: { type: 'string' },
    at: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
  },
})
if (!pages.length) {
  console.error(
    'npm run look -- PAGE[?QUERY] ... [--width 320] [--merchant] [--out] [--notch] [--shop NAME] [--at ADDRESS] [--tap TEXT] ...',
  )
  process.exit(1)
}

installPackages()
/**
 * A server given by --at is not started here, so its close does nothing.
 */
const server = values.at ? { address: values.at, close() {} } : await startServer()
const browser = await startBrowser()
const identity = values.merchant ? '商家' : '达人'
/**
 * With --out both stay undefined, and the phone keeps only its identity.
 */
const { signedIn, signedInAtShops } = values.out ? {} : await seededPerson()
const kept = { ...signedIn, identity }
const shop = values.shop && (await load('./scripts/shops.ts')).shops.find(({ folder }) => folder === values.shop)
const start = server.address + (shop?.path ?? '')

/**
 * All pages are opened at once; the loop below waits for them in the order given.
 */
const looks = pages.map(async name => {
  const phone = await newPhone(browser, server.address, { width: Number(values.width), kept, shopKept: signedInAtShops })
  if (values.notch) await phone.addNotch()
  await phone.page.goto(`${start}#/${name}`)
  await phone.settled()
  for (const text of values.tap) {
    const found = phone.page.getByText(text, { exact: true }).or(phone.page.getByLabel(text, { exact: true }))
    // What lies on top comes last.
    await found.filter({ visible: true }).last().tap({ timeout: 10_000 })
    // Sheets slide in, and pages ask for their data.
    await wait(500)
    await phone.settled()
  }
  // For --shop pet, the page pages/index/index and --tap 首页 this gives
  // .look/pet-pages-index-index-首页.png. Runs of slashes, question marks and the like become one
  // dash, and the name is cut at 100 characters.
  const path = `.look/${[shop?.folder, name, ...values.tap]
    .filter(Boolean)
    .join('-')
    .replace(/[^\p{L}\p{N}_-]+/gu, '-')
    .slice(0, 100)}.png`
  await phone.page.screenshot({ path })
  return [path, ...phone.errors.map(error => `  ${error}`)].join('\n')
})
for (const look of looks) console.log(await look)

await browser.close()
await server.close()
