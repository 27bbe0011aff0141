import { readFileSync } from 'node:fs'
import { gunzipSync, gzipSync } from 'node:zlib'
import { buildAll, installPackages, newPhone, seededPerson, startBrowser, startPreview } from './tools.mjs'

const RUNS = 7
const SLOWED = 4
/** Milliseconds that a phone's network adds to each answer. */
const LATENCY = 150
const MOST_TIMES_BARE = 1.15
const MOST_KB = 130
const FRAMES = 200
const MOST_TIMES_SHORT = 1.3
/** Bytes a second of an ordinary line, for who goes on from the home page. */
const ORDINARY_LINE = 200_000
const MOST_TIMES_AREA = 0.85
const MOST_TIMES_FRAMED = 1.3
const MOST_TIMES_SHARED = 1.9
const MOST_TIMES_PHOTOS = 1.4
const MOST_TIMES_CLIPS = 1.8
/** What somebody opens who has read the home page, and a text that shows it is there. */
const visits = [
  { name: 'orders', path: 'pages/order/myorder', text: '羊毛毡手作包' },
  { name: 'video', path: 'pages/vdplay/indexapp', text: '三分钟学会' },
  { name: 'theatre', path: 'pages/client/index', text: '凤栖东篱' },
  { name: 'mall', path: 'pages/shoppingMall/recommend', text: '手工牛轧糖' },
  { name: 'framed shop', path: 'pages/miniProgram/index?page=shop', text: '每日坚果', most: MOST_TIMES_FRAMED },
].map(visit => ({ most: MOST_TIMES_AREA, times: [], ...visit }))

installPackages()
const built = 'node_modules/.bench'
await buildAll(`${built}/app`)
const { build } = await import('vite')
await build({ logLevel: 'warn', build: { outDir: `${built}/bare`, rolldownOptions: { input: 'bench/index.html' } } })

/** A dot, and nothing that counts behind it, up to the size of a photo. */
const dot = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
const photo = Buffer.concat([Buffer.from(dot, 'base64')], 200_000)
/** 20 s and 3 MB, most of it subtitles that nobody sees. */
const clip = gunzipSync(readFileSync('bench/clip.mp4.gz'))
let sendsPhotos = false

/**
 * Sends what real back ends do, in place of drawings and tiny clips. All requests of a phone share its line; what Playwright
 * would answer by itself doesn't take it.
 */
function sendHeavy({ url, headers }, response, next) {
  if (sendsPhotos && url.startsWith('/picture/')) return response.setHeader('content-type', 'image/png').end(photo)
  if (!url.startsWith('/clip.webm?heavy')) return next()
  const from = Number(/\d+/.exec(headers.range ?? '0')[0])
  response.writeHead(206, {
    'content-type': 'video/mp4',
    'content-length': clip.length - from,
    'content-range': `bytes ${from}-${clip.length - 1}/${clip.length}`,
  })
  response.end(clip.subarray(from))
}

async function serve(page, path) {
  const server = await startPreview(`${built}/${page}`, { first: sendHeavy })
  return { server, address: server.address + path, times: [] }
}
const app = await serve('app', '')
const bare = await serve('bare', 'bench/')
/** The bare page over an ordinary line. */
const bareVisit = []
/** What a friend's card leads to: the shop with a goods in it. */
const shared = {
  name: 'goods page',
  path: 'shop_home_tab/shop/#/pages/index/index?spm=1002.2.102.1.1',
  text: '加入购物车',
  most: MOST_TIMES_SHARED,
  times: [],
}

const answer = await (await fetch(`${app.address}index.php/api/user.user/index?page=1&rows=10`)).json()
const firstRow = answer.data.jobs.data[0].title
const { signedIn: kept } = await seededPerson()
const browser = await startBrowser()

/** Runs in the page and in what it frames: tells the clock's time when the text has been painted. */
function watchFor(text) {
  window.painted = new Promise(resolve => {
    new MutationObserver((_, observer) => {
      if (!document.body?.textContent.includes(text)) return
      observer.disconnect()
      requestAnimationFrame(() => setTimeout(() => resolve(performance.timeOrigin + performance.now())))
    }).observe(document, { childList: true, subtree: true, characterData: true })
  })
}

/** A new phone with a slow processor, its network, and a look-out for a text. */
async function slowPhone(downloadThroughput, text, more) {
  const phone = await newPhone(browser, app.address, { kept: { ...kept, ...more } })
  const debug = await phone.page.context().newCDPSession(phone.page)
  await debug.send('Emulation.setCPUThrottlingRate', { rate: SLOWED })
  await debug.send('Network.enable')
  const network = { offline: false, latency: LATENCY, downloadThroughput, uploadThroughput: downloadThroughput }
  await debug.send('Network.emulateNetworkConditions', network)
  await phone.page.addInitScript(watchFor, text)
  return phone
}

/** Opens a page on a new phone. Gives the time to the first row, or another text, and the compressed size of the scripts and styles it took. */
async function open(address, line = -1, text = firstRow) {
  const phone = await slowPhone(line, text)
  const code = []
  phone.page.on('response', response => {
    if (/\.(js|css)$/.test(new URL(response.url()).pathname)) code.push(response)
  })
  await phone.page.goto(address, { waitUntil: 'commit' })
  const time = await phone.page.evaluate(async () => (await window.painted) - performance.timeOrigin)
  // What comes after it, comes while the user reads.
  const first = [...code]
  await phone.settled()
  // Not before: the browser hands them over in the time that the page needs.
  const bodies = await Promise.all(first.map(response => response.body()))
  const size = bodies.reduce((sum, body) => sum + gzipSync(body).length, 0)
  await phone.close()
  return { time, size }
}

/** Goes on from the home page once it has been read. */
async function visit({ path, text }) {
  const phone = await slowPhone(ORDINARY_LINE, text)
  await phone.page.goto(app.address)
  await phone.settled()
  const start = await phone.page.evaluate(path => {
    location.hash = `#/${path}`
    return performance.timeOrigin + performance.now()
  }, path)
  const times = []
  const watch = frame =>
    frame
      .evaluate(() => window.painted)
      .then(
        time => times.push(time),
        () => {},
      )
  phone.page.on('framenavigated', watch)
  phone.page.frames().forEach(watch)
  while (!times.length) await phone.page.waitForTimeout(50)
  await phone.close()
  return times[0] - start
}

/** Taps goods of the mall while its pictures load. Gives the time to the words of their page. */
async function tapGoods(withPhotos) {
  const phone = await slowPhone(ORDINARY_LINE, '大颗花生')
  await phone.page.goto(app.address)
  await phone.settled()
  sendsPhotos = withPhotos
  await phone.page.evaluate(() => (location.hash = '#/pages/shoppingMall/recommend'))
  const goods = phone.page.getByText('手工牛轧糖').first()
  await goods.waitFor()
  await phone.page.waitForTimeout(500)
  const time = await goods.evaluate(async element => {
    const start = performance.timeOrigin + performance.now()
    element.click()
    return (await window.painted) - start
  })
  await phone.close()
  sendsPhotos = false
  return time
}

const videos = await (
  await fetch(`${app.address}cloud/collection/qx_vdList`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ where: { edit: 0 }, skip: 0, limit: 5 }),
  })
).json()

/** Swipes on as soon as a clip plays. Gives the time from the second swipe to its clip, or that of a clip without neighbours. */
async function swipe(hasNeighbours) {
  const dataList = videos.data.map((video, at) => ({
    ...video,
    vdInfo: { ...video.vdInfo, playurl: `/clip.webm?heavy&${at}` },
  }))
  const phone = await slowPhone(ORDINARY_LINE, '', { dataList })
  await phone.page.goto(app.address)
  await phone.settled()
  const time = await phone.page.evaluate(async hasNeighbours => {
    const plays = at =>
      new Promise(resolve => {
        const listen = ({ target }) => {
          if (!target.src.endsWith(`&${at}`) || target.closest('[inert]')) return
          removeEventListener('playing', listen, true)
          resolve()
        }
        addEventListener('playing', listen, true)
      })
    let start = performance.now()
    if (!hasNeighbours) {
      const video = document.createElement('video')
      Object.assign(video, { src: '/clip.webm?heavy&0', muted: true })
      document.body.append(video)
      void video.play()
      await plays(0)
      return performance.now() - start
    }
    location.hash = '#/pages/vdplay/memberplay?index=0'
    await plays(0)
    const list = document.querySelector('.swipe-list')
    for (const at of [1, 2]) {
      start = performance.now()
      list.scrollBy({ top: list.clientHeight, behavior: 'instant' })
      await plays(at)
    }
    return performance.now() - start
  }, hasNeighbours)
  await phone.close()
  return time
}

const heavy = [
  { name: 'goods page', most: MOST_TIMES_PHOTOS, measure: tapGoods, light: [], times: [] },
  { name: 'next clip', most: MOST_TIMES_CLIPS, measure: swipe, light: [], times: [] },
]

for (let run = 0; run < RUNS; run++) {
  for (const { measure, light, times } of heavy) {
    light.push(await measure(false))
    times.push(await measure(true))
  }
  for (const page of [app, bare]) {
    const { time, size } = await open(page.address)
    page.times.push(time)
    page.size = size
  }
  bareVisit.push((await open(bare.address, ORDINARY_LINE)).time)
  shared.times.push((await open(app.address + shared.path, ORDINARY_LINE, shared.text)).time)
  for (const place of visits) place.times.push(await visit(place))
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
    const scroller = [...document.querySelectorAll('main *')].find(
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
const visitLine = ({ name, most, times, light = bareVisit }) => {
  const ratio = median(times) / median(light)
  return `  ${name.padEnd(11)} ${ratio.toFixed(2)}, ${median(times).toFixed()} ms (${aim(ratio, most)})`
}
const aim = (value, most) => `aim: under ${most}, ${value < most ? 'holds' : 'MISSED'}`
console.log(`
Opening the address to the first row of the list, cold, CPU slowed ${SLOWED} times, ${LATENCY} ms of latency, median of ${RUNS}:
  entry page  ${median(app.times).toFixed()} ms
  bare page   ${median(bare.times).toFixed()} ms
  ratio       ${ratio.toFixed(2)} (${aim(ratio, MOST_TIMES_BARE)})
JavaScript and CSS of the entry page, compressed with gzip:
  ${kilobytes.toFixed()} KB (${aim(kilobytes, MOST_KB)})
First visit from the home page, ${(ORDINARY_LINE * 8) / 1e6} Mbit/s, in times of the bare page (${median(bareVisit).toFixed()} ms):
${visits.map(visitLine).join('\n')}
A friend's card opened on a phone that has nothing of the shop, over the same line:
${visitLine(shared)}
Goods tapped while photos of ${photo.length / 1000} KB load, in times of the same with light pictures; the next clip of ${(clip.length / 1e6).toFixed()} MB after a swipe, in times of one alone:
${heavy.map(visitLine).join('\n')}
Scrolling through the feed, CPU slowed ${SLOWED} times, median of ${RUNS}:
  100 jobs    ${short.toFixed(1)} ms a frame
  1,000 jobs  ${long.toFixed(1)} ms a frame
  ratio       ${(long / short).toFixed(2)} (${aim(long / short, MOST_TIMES_SHORT)})`)
