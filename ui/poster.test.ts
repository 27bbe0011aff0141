/*
 * Draws a real poster in the browser and reads single pixels back from the file.
 */
import { expect, test } from 'vitest'
import { drawPoster } from './poster'

test('a missing picture leaves its place empty and the rest of the poster stands', async () => {
  const file = await drawPoster({
    width: 100,
    layers: [
      { fill: '#00f', x: 0, y: 0, width: 100, height: 150 },
      { picture: '/none.png', x: 0, y: 0, width: 50, height: 50 },
      { qr: 'https://example.com/?a=1&b=2', x: 50, y: 100, width: 50 },
    ],
  })
  const drawn = await createImageBitmap(file)
  // Box and code both end at 150, which gives the height: 150 / 100.
  expect(drawn.height / drawn.width).toBe(1.5)

  const pen = new OffscreenCanvas(100, 150).getContext('2d')!
  pen.drawImage(drawn, 0, 0, 100, 150)
  // JPEG shifts colours a little, so each channel is rounded to 0 or 1.
  const colour = (x: number, y: number) => [...pen.getImageData(x, y, 1, 1).data.slice(0, 3)].map(part => Math.round(part / 255))
  expect(colour(25, 25)).toEqual([0, 0, 1])
  // The margin of the code and the heart of its first corner mark.
  expect(colour(51, 101)).toEqual([1, 1, 1])
  expect(colour(58, 108)).toEqual([0, 0, 0])
})
