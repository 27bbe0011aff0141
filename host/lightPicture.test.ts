/*
 * Checks what becomes of pictures before they are sent or shown: their size, side and ground, the
 * order in which they are drawn, and which files come back untouched. Pictures are made by `photo`
 * and `look` reads the results. Spies on object URLs show when a drawing begins and ends.
 */
import { expect, test, vi } from 'vitest'
import { photo } from '../test/photo'
import { lightPicture } from './lightPicture'

/** Tells cameras' pictures which side is up: their left one. */
const onItsSide = [0xff, 0xe1, 0, 34, ...new TextEncoder().encode('Exif\0\0MM'), 0, 42, 0, 0, 0, 8, 0, 1]
onItsSide.push(1, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0)

/** As heavy as pictures get. */
const grain = {
  width: 1500,
  height: 1500,
  draw(pen: OffscreenCanvasRenderingContext2D) {
    const points = pen.createImageData(1500, 1500)
    // Each 32-bit number fills the four bytes of one point. Such noise hardly compresses, which
    // keeps the file heavy.
    new Uint32Array(points.data.buffer).forEach((_, at, all) => (all[at] = Math.random() * 2 ** 32))
    pen.putImageData(points, 0, 0)
  },
}

/**
 * Tells the size and whether the points near both upper corners are dark. JPEG alters colours a
 * little, so red is held against a middle value, not an exact one.
 */
async function look(file: File) {
  const picture = await createImageBitmap(file)
  const pen = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!
  pen.drawImage(picture, 0, 0)
  const isDark = (x: number) => pen.getImageData(x, 5, 1, 1).data[0]! < 128
  return { size: [picture.width, picture.height], left: isDark(5), right: isDark(picture.width - 5) }
}

test('a photo stands upright and is no larger than a screen needs, a long picture stays readable, and what is clear gets white', async () => {
  const camera = await photo('IMG_1.HEIC', {
    width: 4000,
    height: 3000,
    draw(pen) {
      pen.fillStyle = '#fff'
      pen.fillRect(0, 0, 4000, 3000)
      pen.fillStyle = '#000'
      pen.fillRect(0, 0, 2000, 1500)
    },
  })
  // A JPEG's first two bytes mark its start and must stay in front, so the record goes in right
  // behind them.
  const turned = new File([camera.slice(0, 2), new Uint8Array(onItsSide), camera.slice(2)], camera.name, { type: camera.type })
  const light = await lightPicture(turned)
  expect(light).toMatchObject({ name: 'IMG_1.jpg', type: 'image/jpeg' })
  expect(light.size).toBeLessThan(100_000)
  // Upright it is 3000 by 4000, and 1500 / 3000 halves it. The dark quarter at the upper left has
  // turned to the upper right.
  expect(await look(light)).toEqual({ size: [1500, 2000], left: false, right: true })

  const long = await photo('long.png', { width: 1000, height: 25_000, type: 'image/png' })
  // Here the area decides: 25 million points against 16 million give a scale of 0.8, though the
  // shorter side would allow more.
  expect(await look(await lightPicture(long))).toEqual({ size: [800, 20_000], left: false, right: false })
})

test('pictures are drawn one after another, each once, and leave nothing behind', async () => {
  const steps: string[] = []
  const { createObjectURL, revokeObjectURL } = URL
  vi.spyOn(URL, 'createObjectURL').mockImplementation(file => (steps.push('begun'), createObjectURL(file)))
  vi.spyOn(URL, 'revokeObjectURL').mockImplementation(address => (steps.push('ended'), revokeObjectURL(address)))
  const [first, second] = [await photo('a.png', { ...grain, type: 'image/png' }), await photo('b.jpg')]
  const [light] = await Promise.all([first, second, first].map(lightPicture))
  // Were it lighter than the limit, the next line would hold for any file and not show that a
  // drawn picture is known again.
  expect(light!.size).toBeGreaterThan(500_000)
  expect(await lightPicture(light!)).toBe(light)
  // Two pairs for three calls: `first` was drawn once, and `second` began only after it had ended.
  expect(steps).toEqual(['begun', 'ended', 'begun', 'ended'])
  vi.restoreAllMocks()
})

test.for([
  ['what is light', { weighs: 400_000 }],
  ['a GIF, which may move,', { type: 'image/gif' }],
  ['a WebP, which may move,', { type: 'image/webp' }],
  ['a video', { type: 'video/mp4' }],
  ['what would become heavier', grain],
] as const)('%s goes as it is', async ([, kind]) => {
  const file = await photo('a.jpg', kind)
  // `toBe` asks for the very same file, not an equal one.
  expect(await lightPicture(file)).toBe(file)
})

test('what cannot be read goes as it is', async () => {
  // Heavy enough and of the right type to get as far as decoding, which fails on these bytes.
  const file = new File([new Uint8Array(600_000)], 'a.jpg', { type: 'image/jpeg' })
  expect(await lightPicture(file)).toBe(file)
})
