import { parseArgs } from 'node:util'
import { installPackages, newPhone, seededPerson, startBrowser, startServer } from './tools.mjs'

const { values, positionals: pages } = parseArgs({
  allowPositionals: true,
  options: {
    width: { type: 'string', default: '375' },
    merchant: { type: 'boolean' },
    out: { type: 'boolean' },
    at: { type: 'string' },
  },
})
if (!pages.length) {
  console.error('npm run look -- PAGE[?QUERY] ... [--width 320] [--merchant] [--out] [--at ADDRESS]')
  process.exit(1)
}

installPackages()
const server = values.at ? { address: values.at, close() {} } : await startServer()
const browser = await startBrowser()
const identity = values.merchant ? '商家' : '达人'
const kept = values.out ? { identity } : { ...(await seededPerson()).signedIn, identity }

const looks = pages.map(async name => {
  const phone = await newPhone(browser, server.address, { width: Number(values.width), kept })
  await phone.page.goto(`${server.address}#/${name}`)
  await phone.settled()
  const path = `.look/${name.replace(/[^\p{L}\p{N}_-]+/gu, '-')}.png`
  await phone.page.screenshot({ path })
  return [path, ...phone.errors.map(error => `  ${error}`)].join('\n')
})
for (const look of looks) console.log(await look)

await browser.close()
await server.close()
