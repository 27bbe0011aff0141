/*
 * Loads the app's styles into a real browser and measures what comes out: the contrast of colour
 * variables, letter sizes in fields and the breaking of lines.
 */
import 'vant/es/style/base.css'
import { expect, test } from 'vitest'
import '../app/style.css'
import { contrast, wordsOn } from './contrast'

const colour = (name: string) => getComputedStyle(document.documentElement).getPropertyValue(name)

test.each([
  '--color-muted',
  '--color-faint',
  '--color-price',
  '--text-color-accent',
  '--color-good',
  '--color-bad',
  '--color-wait',
  '--color-info',
  '--van-step-active-color',
  '--van-tag-primary-color',
])('words in %s can be read in sunlight', name => {
  // Words may lie on white or on the page colour, so both must reach 4.5, the WCAG AA minimum for
  // text of normal size. The second argument names the ground that failed.
  for (const ground of ['white', colour('--color-page')])
    expect(contrast(ground, colour(name)), ground).toBeGreaterThanOrEqual(4.5)
})

test.each([
  '--color-accent-deep',
  '--color-red-deep',
  '--color-violet-deep',
  '--color-blue-deep',
  '--color-green-deep',
  '--van-tag-primary-color',
  '--van-progress-pivot-background',
])('white words on %s can be read in sunlight', name => expect(contrast('white', colour(name))).toBeGreaterThanOrEqual(4.5))

test.each([
  [['#e9b461', '#eecc89'], 'var(--color-ink)'],
  [['#b3261e', '#eecc89'], 'var(--color-ink)'],
  [['#ff6633', 'rgb(179 38 30)'], 'white'],
])('words on a button from %s are %s', (grounds, words) => expect(wordsOn(...grounds)).toBe(words))

test('no field has letters so small that an iPhone enlarges the page, and some have larger ones', () => {
  // The cell's 13px must not reach the fields: iOS Safari zooms in on a focused field below 16px.
  document.body.innerHTML =
    '<div class="van-cell" style="font-size: 13px"><input class="van-field__control"><textarea></textarea><input class="text-3xl"></div>'
  const sizes = [...document.querySelectorAll('input, textarea')].map(field => getComputedStyle(field).fontSize)
  expect(sizes).toEqual(['16px', '16px', '30px'])
})

test('no character stands alone in a last line', () => {
  document.body.innerHTML = '<p style="width: 10em"><span>十个字放得下，再多一字</span></p>'
  // An inline element has one rectangle per line; at 15px a letter, the width gives the number of
  // characters. Eleven would otherwise break into 10 and 1.
  const lines = [...document.querySelector('span')!.getClientRects()].map(({ width }) => Math.round(width / 15))
  expect(lines).toEqual([9, 2])
})
