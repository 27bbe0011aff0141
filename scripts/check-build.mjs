import { newPhone, seededPerson, startBrowser, startPreview } from './tools.mjs'

const server = await startPreview('dist')
const browser = await startBrowser()
const { page, errors, settled } = await newPhone(browser, server.address, {
  kept: (await seededPerson()).signedIn,
})
await page.goto(server.address)
await settled()
const opened = await page.getByRole('region', { name: '首页' }).isVisible()
await browser.close()
await server.close()

if (!opened) errors.push('The entry page did not come up.')
for (const error of errors) console.error(error)
console.log(`The built app ${errors.length ? 'does not start properly' : 'starts'}.`)
process.exit(errors.length ? 1 : 0)
