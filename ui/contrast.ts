/** Made for the first colour: this comes with a shop's first page. */
let pixel: CanvasRenderingContext2D | undefined

/** How bright a colour is to the eye. */
function luminance(colour: string) {
  pixel ??= document.createElement('canvas').getContext('2d', { willReadFrequently: true })!
  pixel.fillStyle = colour
  pixel.fillRect(0, 0, 1, 1)
  const [red, green, blue] = [...pixel.getImageData(0, 0, 1, 1).data].map(part => {
    const share = part / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/** From 1 for the same colour to 21 for black and white. Words are easy to read from 4.5 on. */
export function contrast(one: string, other: string) {
  const [dark, bright] = [luminance(one), luminance(other)].sort((a, b) => a - b) as [number, number]
  return (bright + 0.05) / (dark + 0.05)
}

/** The colour of a button's words where somebody else has chosen its own: white, unless it is harder to read than on ours. */
export const wordsOn = (...grounds: string[]) =>
  grounds.every(ground => contrast('white', ground) > 2.9) ? 'white' : 'var(--color-ink)'
