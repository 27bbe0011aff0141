import { hideLoading, showLoading, toast } from '../../../host/say'
import type { Attachment } from '../../shell/messaging/conversations'
import type { Said } from '../../shell/messaging/records'
import { uploadFile } from '../../shell/uploadFile'
import type { Recording } from './useRecorder'

/** Its size goes along, so that it has its place in the list before it is there. */
export async function pictureMessage(file: File): Promise<Attachment> {
  const drawn = await createImageBitmap(file).catch(() => undefined)
  const size = { width: drawn?.width, height: drawn?.height }
  drawn?.close()
  return {
    file,
    kind: 'image',
    says: url => ({ type: 'picture', payload: { imageInfoArray: [{ url, ...size }, { url, ...size }] } }),
  }
}

export const videoMessage = (file: File): Attachment => ({
  file,
  kind: 'video',
  says: videoUrl => ({ type: 'video', payload: { videoUrl, videoFormat: file.type.replace('video/', '') } }),
})

export const soundMessage = ({ file, duration }: Recording): Attachment => ({
  file,
  kind: 'voice',
  says: url => ({ type: 'sound', payload: { url, second: duration } }),
})

/** In megabytes. */
const LARGEST = 100

/** A file is shared by the address where it is stored, which its receivers know by its ending. */
export async function shareFile(file: File): Promise<Said | undefined> {
  if (file.size > LARGEST * 1_000_000) return void toast(`文件不能超过${LARGEST}MB`)
  showLoading('上传中', { masks: true })
  const stored = await uploadFile(file, 'other')
  hideLoading()
  if (!stored) return
  const text = new URL(stored.file_path, location.href).href
  return { type: 'text', payload: { text, name: file.name }, cloudCustomData: file.name }
}
