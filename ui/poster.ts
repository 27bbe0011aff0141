import { promiseTimeout } from '@vueuse/core'
import { encodeQR } from 'qr'

/** Measures are in points of the poster's own width. */
interface Place {
  x: number
  y: number
}

/** Fills its place, cropped where its shape differs; without a height it keeps its own. */
interface PictureLayer extends Place {
  picture: string
  width: number
  height?: number
  /** Half the width makes a circle. */
  radius?: number
  /** Without this picture the poster is of no use. */
  needed?: boolean
}

interface BoxLayer extends Place {
  fill: string
  width: number
  height: number
  radius?: number
}

/** A QR code with its white margin. */
interface QrLayer extends Place {
  qr: string
  width: number
}

/** `y` is the baseline of the first line. */
export interface TextLayer extends Place {
  text: string
  size: number
  colour?: string
  centred?: boolean
  struck?: boolean
  /** Wraps at this width; the last of the allowed lines ends in "…" when text is left. */
  width?: number
  lines?: number
  lineHeight?: number
}

/** Drawn in their order. Without a height the poster is as high as its lowest picture, box or QR code. */
export interface Poster {
  width: number
  height?: number
  layers: (PictureLayer | BoxLayer | QrLayer | TextLayer)[]
}

/** Posters are looked at closely and printed: points of the file for each point of the layout. */
const SHARPNESS = 3

/** Gives the poster as a picture file. A picture that can't be loaded leaves its place empty, unless it is needed. */
export async function drawPoster({ width, height, layers }: Poster): Promise<File> {
  const loaded = await Promise.all(layers.map(layer => ('picture' in layer ? loadPicture(layer.picture) : undefined)))
  if (layers.some((layer, at) => 'needed' in layer && layer.needed && !loaded[at])) throw new Error('a picture is missing')
  const heightOf = (layer: Poster['layers'][number], picture?: HTMLImageElement) => {
    if ('text' in layer) return 0
    if ('qr' in layer) return layer.width
    return layer.height ?? (picture ? (layer.width * picture.height) / picture.width : 0)
  }

  const canvas = document.createElement('canvas')
  canvas.width = width * SHARPNESS
  canvas.height = (height ?? Math.max(...layers.map((layer, at) => layer.y + heightOf(layer, loaded[at])))) * SHARPNESS
  const pen = canvas.getContext('2d')!
  pen.scale(SHARPNESS, SHARPNESS)
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)

  layers.forEach((layer, at) => {
    const picture = loaded[at]
    pen.save()
    if ('text' in layer) drawText(pen, layer)
    else if ('qr' in layer) drawQr(pen, layer)
    else {
      const height = heightOf(layer, picture)
      pen.beginPath()
      pen.roundRect(layer.x, layer.y, layer.width, height, layer.radius)
      if ('fill' in layer) {
        pen.fillStyle = layer.fill
        pen.fill()
      } else if (picture) {
        pen.clip()
        drawFilling(pen, picture, { ...layer, height })
      }
    }
    pen.restore()
  })

  const blob = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', 0.92))
  if (!blob) throw new Error('the poster could not be written')
  return new File([blob], 'poster.jpg', { type: blob.type })
}

/** A picture that takes longer isn't waited for. */
const PATIENCE = 20_000

/** Nothing when the picture can't be had; one that its server doesn't share could not be exported. */
async function loadPicture(address: string) {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = address
  return Promise.race([picture.decode(), promiseTimeout(PATIENCE, true)]).then(
    () => picture,
    () => undefined,
  )
}

type Pen = CanvasRenderingContext2D

function drawFilling(pen: Pen, picture: HTMLImageElement, { x, y, width, height }: Omit<BoxLayer, 'fill'>) {
  const scale = Math.max(width / picture.width, height / picture.height)
  const [wide, high] = [picture.width * scale, picture.height * scale]
  pen.drawImage(picture, x + (width - wide) / 2, y + (height - high) / 2, wide, high)
}

function drawQr(pen: Pen, { qr, x, y, width }: QrLayer) {
  const rows = encodeQR(qr, 'raw', { border: 2 })
  const dot = width / rows.length
  pen.fillStyle = '#fff'
  pen.fillRect(x, y, width, width)
  pen.beginPath()
  rows.forEach((row, down) => row.forEach((dark, across) => dark && pen.rect(x + across * dot, y + down * dot, dot, dot)))
  pen.fillStyle = '#000'
  pen.fill()
}

function drawText(pen: Pen, layer: TextLayer) {
  const { text, x, y, size, colour = '#222', centred, struck, width = Infinity, lines = Infinity } = layer
  pen.font = `${size}px ${getComputedStyle(document.body).fontFamily}`
  pen.fillStyle = colour
  pen.textAlign = centred ? 'center' : 'left'
  wrap(text, lines, part => pen.measureText(part).width <= width).forEach((line, at) => {
    const baseline = y + at * (layer.lineHeight ?? size * 1.4)
    pen.fillText(line, x, baseline)
    if (!struck) return
    const long = pen.measureText(line).width
    pen.fillRect(centred ? x - long / 2 : x, baseline - size * 0.35, long, size / 14)
  })
}

/** Breaks anywhere, as Chinese text does. */
function wrap(text: string, most: number, fits: (line: string) => boolean) {
  const lines = ['']
  for (const letter of text) {
    const last = lines.length - 1
    if (fits(lines[last] + letter)) lines[last] += letter
    else if (lines.length < most) lines.push(letter)
    else {
      while (lines[last] && !fits(`${lines[last]}…`)) lines[last] = lines[last]!.slice(0, -1)
      lines[last] += '…'
      break
    }
  }
  return lines
}
