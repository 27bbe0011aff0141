import { createKept } from '../host/kept'

/** What the phone has seen of pictures, so that pages keep their places while they load again. */
const kept = createKept('')
const NAME = 'pictureShapes'
const MOST = 500
const shapes = () => kept.value<Record<string, string>>(NAME) ?? {}

/** Width and height as an aspect ratio; nothing for a picture that the phone hasn't seen. */
export const shapeOf = (src = ''): string | undefined => shapes()[src]

/** Called as a picture has loaded. */
export function rememberShape(src: string, { naturalWidth, naturalHeight }: HTMLImageElement) {
  const shape = `${naturalWidth} / ${naturalHeight}`
  const { [src]: before, ...others } = shapes()
  if (before !== shape) kept.set(NAME, Object.fromEntries([...Object.entries(others), [src, shape]].slice(-MOST)))
}
