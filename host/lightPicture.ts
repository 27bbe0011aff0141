/*
 * A phone's camera makes pictures of 10 MB, which take long to send and 50 MB or more of memory each to show. What is sent
 * or shown of them is drawn anew, as sharp as any screen needs.
 */

/** What weighs no more goes as it is, in bytes. */
const LIGHT = 500_000
/** The most pixels of the shorter side, so that the words of a long screenshot stay readable. */
const SIDE = 1500
/** The most pixels in all. iPhones draw no more. */
const AREA = 16_000_000

const begun = new WeakMap<File, Promise<File>>()
/** Several at a time would fill the phone's memory. */
let last = Promise.resolve()

/** Gives a picture as light as it can go, the same one whenever it is asked for again. What moves or can't be read stays as it is. */
export function lightPicture(file: File) {
  const known = begun.get(file)
  if (known) return known
  if (file.size <= LIGHT || !/^image\/(?!gif|webp)/.test(file.type)) return Promise.resolve(file)
  const light = last.then(() => draw(file)).catch(() => file)
  begun.set(file, light)
  last = light.then(drawn => void begun.set(drawn, light))
  return light
}

async function draw(file: File) {
  const picture = new Image()
  const canvas = document.createElement('canvas')
  const address = URL.createObjectURL(file)
  try {
    picture.src = address
    await picture.decode()
    const { naturalWidth: width, naturalHeight: height } = picture
    const scale = Math.min(1, SIDE / Math.min(width, height), Math.sqrt(AREA / (width * height)))
    Object.assign(canvas, { width: width * scale, height: height * scale })
    const pen = canvas.getContext('2d')!
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, canvas.width, canvas.height)
    pen.imageSmoothingQuality = 'high'
    pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
    const drawn = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', 0.85))
    if (!drawn || drawn.size >= file.size) return file
    return new File([drawn], `${file.name.replace(/\.\w+$/, '')}.jpg`, { type: drawn.type })
  } finally {
    // Browsers keep both for a while otherwise.
    canvas.width = canvas.height = 0
    picture.removeAttribute('src')
    URL.revokeObjectURL(address)
  }
}
