import { load, newPhone, seededPerson, startBrowser, startPreview } from './tools.mjs'

const server = await startPreview('dist')
const browser = await startBrowser()
const { signedIn: kept, signedInAtShops: shopKept } = await seededPerson()
const { shops } = await load('./scripts/shops.ts')

let failures = 0
for (const path of ['', ...shops.map(shop => shop.path)]) {
  const { page, errors, settled, close } = await newPhone(browser, server.address, { kept, shopKept })
  await page.goto(server.address + path)
  await settled()
  if (!(await page.getByRole('region', { name: '首页' }).isVisible())) errors.push('The entry page did not come up.')
  if (!path) {
    // An area whose code runs before that of its icons shows none of them.
    await page.goto(`${server.address}#/pages/vdplay/find`)
    await page.getByRole('button', { name: '技能互换' }).waitFor()
    if (await page.locator('nav button:not(:has(svg))').count()) errors.push('Tiles have lost their icons.')
  }
  if (await page.evaluate(() => '__VUE_HMR_RUNTIME__' in window)) errors.push('It was built for development.')
  await close()
  for (const error of errors) console.error(error)
  failures += errors.length
  console.log(`The built app at /${path} ${errors.length ? 'does not start properly' : 'starts'}.`)
}
await browser.close()
await server.close()
process.exit(failures ? 1 : 0)
