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
