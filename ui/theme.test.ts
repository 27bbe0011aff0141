import 'vant/es/style/base.css'
import { expect, test } from 'vitest'
import '../app/style.css'

const ctx = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })!

/** How bright a colour of the theme is to the eye. */
function luminance(name: string) {
  ctx.fillStyle = getComputedStyle(document.documentElement).getPropertyValue(name) || name
  ctx.fillRect(0, 0, 1, 1)
  const [red, green, blue] = [...ctx.getImageData(0, 0, 1, 1).data].map(part => {
    const share = part / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}
const contrast = (ground: string, words: string) => (luminance(ground) + 0.05) / (luminance(words) + 0.05)

test.each([
  '--color-muted',
  '--color-faint',
  '--color-price',
  '--text-color-accent',
  '--color-good',
  '--color-bad',
  '--color-wait',
  '--color-info',
])('words in %s can be read in sunlight', name => {
  for (const ground of ['white', '--color-page']) expect(contrast(ground, name), ground).toBeGreaterThanOrEqual(4.5)
})

test('white words on the deeper accent can be read in sunlight', () =>
  expect(contrast('white', '--background-color-accent-deep')).toBeGreaterThanOrEqual(4.5))

test('no field has letters so small that an iPhone enlarges the page, and some have larger ones', () => {
  document.body.innerHTML =
    '<div class="van-cell" style="font-size: 13px"><input class="van-field__control"><textarea></textarea><input class="text-3xl"></div>'
  const sizes = [...document.querySelectorAll('input, textarea')].map(field => getComputedStyle(field).fontSize)
  expect(sizes).toEqual(['16px', '16px', '30px'])
})

test('no character stands alone in a last line', () => {
  document.body.innerHTML = '<p style="width: 10em"><span>十个字放得下，再多一字</span></p>'
  const lines = [...document.querySelector('span')!.getClientRects()].map(({ width }) => Math.round(width / 15))
  expect(lines).toEqual([9, 2])
})
