import { keepPicked } from './pickedFiles'

const heard = (video: HTMLVideoElement, event: string) =>
  new Promise((resolve, reject) => {
    video.addEventListener(event, resolve, { once: true })
    video.addEventListener('error', () => reject(video.error!), { once: true })
  })

/** Reads something from a video that isn't shown. */
async function read<T>(file: File, look: (video: HTMLVideoElement) => T | Promise<T>) {
  const video = document.createElement('video')
  const src = URL.createObjectURL(file)
  Object.assign(video, { muted: true, playsInline: true, preload: 'auto', src })
  try {
    await heard(video, 'loadedmetadata')
    return await look(video)
  } finally {
    // A decoder is freed with its source.
    video.removeAttribute('src')
    video.load()
    URL.revokeObjectURL(src)
  }
}

interface Frame {
  image: File
  width: number
  height: number
}

/** The picture of a video at a second, the last one for a second past its end. Rejects when it can't be read. */
export const frameAt = (file: File, second: number) =>
  read<Frame>(file, async video => {
    const seeked = heard(video, 'seeked')
    video.currentTime = second
    await seeked
    const { videoWidth: width, videoHeight: height } = video
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    canvas.getContext('2d')!.drawImage(video, 0, 0)
    const content = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', 0.9))
    if (!content) throw new Error('empty frame')
    return { image: new File([content], 'cover.jpg', content), width, height }
  })

interface PickedVideo {
  /** Where `pickedFile` finds it. */
  path: string
  /** In pixels; 0 like `duration` where the browser can't read the video. */
  width: number
  height: number
  /** In seconds. */
  duration: number
  /** In bytes. */
  size: number
}

const choose = () =>
  new Promise<File | undefined>(resolve => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'video/*', hidden: true })
    input.setAttribute('aria-label', '从相册选择视频')
    const end = () => {
      input.remove()
      resolve(input.files?.[0])
    }
    input.addEventListener('change', end)
    input.addEventListener('cancel', end)
    document.body.append(input)
    input.click()
  })

/** Lets the user choose a video of the album. Nothing comes back when they don't. */
export async function pickVideo(): Promise<PickedVideo | undefined> {
  const file = await choose()
  if (!file) return
  const look = await read(file, ({ videoWidth: width, videoHeight: height, duration }) => ({
    width,
    height,
    // A video that was recorded in a browser doesn't know how long it is.
    duration: Number.isFinite(duration) ? duration : 0,
  })).catch(() => ({ width: 0, height: 0, duration: 0 }))
  return { path: keepPicked(file), ...look, size: file.size }
}
