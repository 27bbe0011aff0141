/*
 * Measures how evenly a page scrolls under a finger, first at full processor speed and then slowed
 * four times. Touches go in through the browser's debugging protocol while the page itself records
 * the time between frames and its long tasks; each rate prints one summary.
 */
import { newPhone, seededPerson, startBrowser } from './tools.mjs'
const at = 'http://localhost:5175/'
const { signedIn } = await seededPerson()
const browser = await startBrowser()
const phone = await newPhone(browser, at, { kept: signedIn }); const { page } = phone
await page.goto(at + '#/pages/vdplay/indexapp?pid=9'); await phone.settled()
const cdp = await page.context().newCDPSession(page)
const touch = (type, y) => cdp.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 150, y }] })
for (const rate of [1, 4]) {
  await cdp.send('Emulation.setCPUThrottlingRate', { rate })
  await page.evaluate(() => { window.frames_ = []; window.long = []; let last = performance.now(); new PerformanceObserver(l => window.long.push(...l.getEntries().map(e => Math.round(e.duration)))).observe({ type: 'longtask' }); window.on = true; const f = now => { window.frames_.push(now - last); last = now; if (window.on) requestAnimationFrame(f) }; requestAnimationFrame(f) })
  for (let i = 0; i < 8; i++) {
    // Four swipes run from 650 up to 250, then four back down.
    const dy = i < 4 ? -400 : 400, from = dy < 0 ? 650 : 250
    await touch('touchStart', from)
    for (let s = 1; s <= 10; s++) { await touch('touchMove', from + dy * s / 10); await page.waitForTimeout(10) }
    await touch('touchEnd'); await page.waitForTimeout(900)
  }
  // Clearing `on` ends the frame loop before the next rate starts another. Times are in
  // milliseconds: of 100 sorted frames, `p95` is the one at index 95.
  console.log(rate, await page.evaluate(() => { window.on = false; const f = window.frames_.slice(2).sort((a, b) => a - b); return { frames: f.length, median: f[f.length >> 1].toFixed(1), p95: f[Math.floor(f.length * .95)].toFixed(1), max: f.at(-1).toFixed(1), over20: f.filter(x => x > 20).length, long: window.long } }))
}
await browser.close()
