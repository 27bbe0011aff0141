import { lightPicture } from '../../../host/lightPicture'
import { toast } from '../../../host/say'
import type { Attachment } from '../../shell/messaging/conversations'
import { kindOf, openable } from '../texts'
import type { Recording } from './useRecorder'

/** Its size goes along, so that it has its place in the list before it is there. */
export async function pictureMessage(picture: File): Promise<Attachment> {
  const file = await lightPicture(picture)
  const drawn = await createImageBitmap(file).catch(() => undefined)
  const size = { width: drawn?.width, height: drawn?.height }
  drawn?.close()
  return {
    file,
    kind: 'image',
    says: url => ({
      type: 'picture',
      payload: {
        imageInfoArray: [
          { url, ...size },
          { url, ...size },
        ],
      },
    }),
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
export function fileMessage(file: File): Attachment | undefined {
  if (!openable.includes(kindOf(file.name))) return void toast(`只能发送 ${openable.join('、')} 文件`)
  if (file.size > LARGEST * 1_000_000) return void toast(`文件不能超过${LARGEST}MB`)
  return {
    file,
    kind: 'other',
    says: address =>
      address.startsWith('blob:')
        ? { type: 'file', payload: { fileName: file.name, fileUrl: address } }
        : {
            type: 'text',
            payload: { text: new URL(address, location.href).href, name: file.name },
            cloudCustomData: file.name,
          },
  }
}
