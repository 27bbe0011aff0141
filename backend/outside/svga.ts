// An SVGA file is a protobuf message packed by zlib. What is drawn lies in sprites, each with a pose for every frame.

const letters = new TextEncoder()
function int(field: number, value: number) {
  const bytes = [field << 3]
  for (; value > 127; value >>= 7) bytes.push((value & 127) | 128)
  return Uint8Array.of(...bytes, value)
}
function float(field: number, value: number) {
  const bytes = new DataView(new ArrayBuffer(5))
  bytes.setUint8(0, (field << 3) | 5)
  bytes.setFloat32(1, value, true)
  return new Uint8Array(bytes.buffer)
}
const floats = (values: number[]) => values.map((value, at) => float(at + 1, value))
function message(field: number, parts: (Uint8Array | string)[]) {
  const content = parts.map(part => (typeof part === 'string' ? letters.encode(part) : part))
  const head = int(
    field,
    content.reduce((sum, { length }) => sum + length, 0),
  )
  head[0]! |= 2
  const whole = new Uint8Array(content.reduce((sum, { length }) => sum + length, head.length))
  let at = 0
  for (const part of [head, ...content]) {
    whole.set(part, at)
    at += part.length
  }
  return whole
}

/** A colour such as "#ff8800", or "#ff880080" where one sees through it. */
const rgba = (field: number, colour: string) =>
  message(field, floats([1, 3, 5, 7].map(at => (at < colour.length ? parseInt(colour.slice(at, at + 2), 16) / 255 : 1))))
const shape = (type: number, args: (Uint8Array | string)[], styles: Uint8Array[]) =>
  message(5, [int(1, type), message(type + 2, args), message(10, styles)])

/** Its commands are written out, with one space between numbers. */
export const path = (colour: string, d: string) => shape(0, [message(1, [d])], [rgba(1, colour)])
export const box = (colour: string, x: number, y: number, width: number, height: number, corner = 0) =>
  shape(1, floats([x, y, width, height, corner]), [rgba(1, colour)])
export const oval = (colour: string, x: number, y: number, width: number, height = width) =>
  shape(2, floats([x, y, width, height]), [rgba(1, colour)])
export const arc = (colour: string, radius: number, wide: number, long: number) =>
  shape(2, floats([0, 0, radius, radius]), [
    rgba(2, colour),
    float(3, wide),
    int(4, 1),
    float(7, long),
    float(8, 2 * Math.PI * radius - long),
  ])

const deflated = (parts: BlobPart[]) =>
  new Response(new Blob(parts).stream().pipeThrough(new CompressionStream('deflate'))).arrayBuffer()

/** What PNG wants at the end of each of its chunks. */
function checksum(bytes: Uint8Array) {
  let sum = -1
  for (const byte of bytes) {
    sum ^= byte
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 && 0xedb88320)
  }
  return ~sum
}
const LIGHT = 256
/** A picture of one colour, as strong as `alpha` says at a distance from its middle and an angle, both from 0 to 1. */
async function png(colour: string, alpha: (far: number, turn: number) => number) {
  const chunk = (type: string, data: Uint8Array) => {
    const bytes = new DataView(new ArrayBuffer(data.length + 12))
    const whole = new Uint8Array(bytes.buffer)
    bytes.setUint32(0, data.length)
    whole.set(letters.encode(type), 4)
    whole.set(data, 8)
    bytes.setInt32(data.length + 8, checksum(whole.subarray(4, -4)))
    return [...whole]
  }
  const parts = [1, 3, 5].map(at => parseInt(colour.slice(at, at + 2), 16))
  const rows = new Uint8Array(LIGHT * (LIGHT * 4 + 1))
  for (let y = 0; y < LIGHT; y++) {
    for (let x = 0; x < LIGHT; x++) {
      const [left, top] = [(2 * x) / LIGHT - 1, (2 * y) / LIGHT - 1]
      const shine = alpha(Math.min(1, Math.hypot(left, top)), Math.atan2(top, left) / 2 / Math.PI + 0.5)
      rows.set([...parts, 255 * shine], y * (LIGHT * 4 + 1) + x * 4 + 1)
    }
  }
  const size = [0, 0, LIGHT >> 8, LIGHT & 255]
  return Uint8Array.of(
    ...[0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10],
    ...chunk('IHDR', Uint8Array.of(...size, ...size, 8, 6, 0, 0, 0)),
    ...chunk('IDAT', new Uint8Array(await deflated([rows]))),
    ...chunk('IEND', new Uint8Array()),
  )
}

interface Pose {
  x: number
  y: number
  size?: number
  /** In whole turns. */
  turn?: number
  alpha?: number
}
export interface Sprite {
  shapes?: Uint8Array[]
  /** In place of shapes: a light of a colour and how strong it is. */
  light?: Parameters<typeof png>
  /** From 0 to 1. */
  at: (time: number) => Pose
}

export const FPS = 30

/** A file of so many frames. */
export async function pack(width: number, height: number, frames: number, sprites: Sprite[]) {
  const asBefore = message(5, [int(1, 3)])
  const drawn = sprites.map(({ shapes = [], light, at }, index) => {
    const poses = [...Array(frames).keys()].map(frame => {
      const { x, y, size = 1, turn = 0, alpha = 1 } = at(frame / frames)
      // A light has a radius of 1 before it is made larger.
      const [scale, middle] = light ? [(size * 2) / LIGHT, LIGHT / 2] : [size, 0]
      const [cos, sin] = [scale * Math.cos(turn * 2 * Math.PI), scale * Math.sin(turn * 2 * Math.PI)]
      const place = [cos, sin, -sin, cos, x - middle * (cos - sin), y - middle * (cos + sin)]
      return message(2, [float(1, alpha), message(3, floats(place)), ...(frame ? [asBefore] : shapes)])
    })
    return message(4, [message(1, [`${index}`]), ...poses])
  })
  const lights = await Promise.all(
    sprites.map(async ({ light }, index) =>
      light ? [message(3, [message(1, [`${index}`]), message(2, [await png(...light)])])] : [],
    ),
  )
  const params = message(2, [float(1, width), float(2, height), int(3, FPS), int(4, frames)])
  return deflated([message(1, ['2.0']), params, ...lights.flat(), ...drawn])
}
