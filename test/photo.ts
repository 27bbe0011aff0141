import { expect, vi } from 'vitest'

interface Look {
  width?: number
  height?: number
  type?: string
  /** In bytes, at least. */
  weighs?: number
  draw?: (pen: OffscreenCanvasRenderingContext2D) => void
}

/** A picture file as heavy as a camera makes them, whatever is drawn on it. */
export async function photo(
  name: string,
  { width = 40, height = 30, type = 'image/jpeg', weighs = 600_000, draw = () => {} }: Look = {},
) {
  const canvas = new OffscreenCanvas(width, height)
  draw(canvas.getContext('2d')!)
  const content = await canvas.convertToBlob({ type: /jpeg|png/.exec(type) ? type : 'image/png', quality: 0.5 })
  return new File([content, new Uint8Array(Math.max(0, weighs - content.size))], name, { type })
}

/** The next photo that is made ready to be sent waits: gives the way to let go of it, once it is there. */
export function holdPhoto() {
  const { toBlob } = HTMLCanvasElement.prototype
  let draw: (() => void) | undefined
  const drawing = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(function (this: HTMLCanvasElement, ...args) {
    draw = () => toBlob.apply(this, args)
  })
  return async () => {
    await expect.poll(() => draw).toBeDefined()
    drawing.mockRestore()
    return draw!
  }
}
