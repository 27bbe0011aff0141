import { gzipSync } from 'node:zlib'
import { installPackages, newPhone, seededPerson, startBrowser, startPreview } from './tools.mjs'

const RUNS = 7
const SLOWED = 4
/** Milliseconds that a phone's network adds to each answer. */
const LATENCY = 150
const MOST_TIMES_BARE = 1.2
const MOST_KB = 130
const FRAMES = 200
const MOST_TIMES_SHORT = 1.3

installPackages()
const { build } = await import('vite')

async function serve(page, path) {
  const outDir = `node_modules/.bench/${page}`
  const rolldownOptions = { input: path + 'index.html' }
  await build({ logLevel: 'warn', build: { outDir, emptyOutDir: true, rolldownOptions } })
  const server = await startPreview(outDir)
  return { server, address: server.address + path, times: [] }
}
const app = await serve('app', '')
const bare = await serve('bare', 'bench/')

const answer = await (await fetch(`${app.address}index.php/api/user.user/index?page=1&rows=10`)).json()
const firstRow = answer.data.jobs.data[0].title
const { signedIn: kept } = await seededPerson()
const browser = await startBrowser()

/** Runs in the page: tells when the text has been painted, in milliseconds since the address was opened. */
function watchFor(text) {
  window.painted = new Promise(resolve => {
    new MutationObserver((_, observer) => {
      if (!document.body?.textContent.includes(text)) return
      observer.disconnect()
      requestAnimationFrame(() => setTimeout(() => resolve(performance.now())))
    }).observe(document, { childList: true, subtree: true, characterData: true })
  })
}

/** Opens a page on a new phone. Gives the time to the first row and the compressed size of its scripts and styles. */
async function open(address) {
  const phone = await newPhone(browser, address, { kept })
  const debug = await phone.page.context().newCDPSession(phone.page)
  await debug.send('Emulation.setCPUThrottlingRate', { rate: SLOWED })
  await debug.send('Network.enable')
  const network = { offline: false, latency: LATENCY, downloadThroughput: -1, uploadThroughput: -1 }
  await debug.send('Network.emulateNetworkConditions', network)
  await phone.page.addInitScript(watchFor, firstRow)
  const code = []
  phone.page.on('response', response => {
    if (/\.(js|css)$/.test(new URL(response.url()).pathname)) code.push(response)
  })
  await phone.page.goto(address, { waitUntil: 'commit' })
  const time = await phone.page.evaluate(() => window.painted)
  await phone.settled()
  // Not before: the browser hands them over in the time that the page needs.
  const bodies = await Promise.all(code.map(response => response.body()))
  const size = bodies.reduce((sum, body) => sum + gzipSync(body).length, 0)
  await phone.close()
  return { time, size }
}

for (let run = 0; run < RUNS; run++) {
  for (const page of [app, bare]) {
    const { time, size } = await open(page.address)
    page.times.push(time)
    page.size = size
  }
}
await browser.close()

/** Frames come as soon as they are drawn, so that each tells what it cost. */
const unbound = await startBrowser(['--disable-frame-rate-limit', '--disable-gpu-vsync'])

/** Scrolls the same way through a feed of so many jobs. Gives the milliseconds a frame takes on average. */
async function scrollFeed(length) {
  const phone = await newPhone(unbound, app.address, { kept })
  const { jobs } = answer.data
  const data = Array.from({ length }, (_, at) => ({ ...jobs.data[at % jobs.data.length], job_id: at + 1 }))
  const json = { ...answer, data: { ...answer.data, jobs: { ...jobs, data, total: length } } }
  await phone.page.route(/user\.user\/index/, route => route.fulfill({ json }))
  await phone.page.goto(app.address)
  await phone.page.getByText(firstRow).first().waitFor()
  await phone.settled()
  const debug = await phone.page.context().newCDPSession(phone.page)
  await debug.send('Emulation.setCPUThrottlingRate', { rate: SLOWED })
  const time = await phone.page.evaluate(async frames => {
    const card = document.querySelector('article')
    const scroller = [...document.querySelectorAll('section *')].find(
      element => element.contains(card) && /auto|scroll/.test(getComputedStyle(element).overflowY),
    )
    const start = performance.now()
    for (let frame = 0; frame < frames; frame++) {
      scroller.scrollTop += 60
      await new Promise(requestAnimationFrame)
    }
    return (performance.now() - start) / frames
  }, FRAMES)
  await phone.close()
  return time
}

const feeds = { 100: [], 1000: [] }
for (let run = 0; run < RUNS; run++) {
  for (const [length, times] of Object.entries(feeds)) times.push(await scrollFeed(Number(length)))
}
await unbound.close()
await Promise.all([app.server.close(), bare.server.close()])

const median = times => times.sort((a, b) => a - b)[(RUNS - 1) / 2]
const ratio = median(app.times) / median(bare.times)
const [short, long] = Object.values(feeds).map(median)
const kilobytes = app.size / 1000
const aim = (value, most) => `aim: under ${most}, ${value < most ? 'holds' : 'MISSED'}`
console.log(`
Opening the address to the first row of the list, cold, CPU slowed ${SLOWED} times, ${LATENCY} ms of latency, median of ${RUNS}:
  entry page  ${median(app.times).toFixed()} ms
  bare page   ${median(bare.times).toFixed()} ms
  ratio       ${ratio.toFixed(2)} (${aim(ratio, MOST_TIMES_BARE)})
JavaScript and CSS of the entry page, compressed with gzip:
  ${kilobytes.toFixed()} KB (${aim(kilobytes, MOST_KB)})
Scrolling through the feed, CPU slowed ${SLOWED} times, median of ${RUNS}:
  100 jobs    ${short.toFixed(1)} ms a frame
  1,000 jobs  ${long.toFixed(1)} ms a frame
  ratio       ${(long / short).toFixed(2)} (${aim(long / short, MOST_TIMES_SHORT)})`)
