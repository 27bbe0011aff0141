import { upload, type Sending } from '../../host/http'
import { lightPicture } from '../../host/lightPicture'
import { toast } from '../../host/say'
import { config } from './config'
import { replyTo } from './replies'
import { mainReading } from './requests'
import { token } from './session'

export interface StoredFile {
  /** What some forms send back; others send the address. */
  file_id: number
  /** Its whole address. */
  file_path: string
}

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

export type FileKind = 'image' | 'video' | 'voice' | 'other'

async function store(file: Promise<File>, kind: FileKind, sending?: Sending): Promise<{ stored?: StoredFile; msg: string }> {
  const address = `${config.app_url}/index.php?s=/api/file.upload/${kind}`
  const reply = await replyTo<StoredFile | null>({ endings: mainReading.endings }, async () => {
    const login = { token: token() }
    const fields = { ...login, app_id: String(config.app_id) }
    return upload(address, { field: 'iFile', file: await file }, fields, { ...sending, headers: login })
  })
  // Of a login that has ended the user has read.
  if (reply.came === 'ending') return { msg: '' }
  const { data, msg } = reply.came === 'nothing' ? { data: null, msg: '' } : reply.envelope
  return reply.came === 'answer' && data ? { stored: data, msg: msg || '上传成功' } : { msg: msg || '上传失败' }
}

/** Stores a picture at the main back end. Nothing comes back when that failed; the user has been told then. */
export async function uploadFile(picture: File) {
  const { stored, msg } = await store(lightPicture(picture), 'image')
  if (!stored) toast(msg)
  return stored
}

/** Stores files side by side and answers once the last has ended. What failed is missing at its place in `stored`. */
export async function uploadFiles(files: File[], kind: FileKind, { onProgress, signal }: Sending = {}) {
  const gone = files.map(() => 0)
  const sizes = files.map(file => file.size)
  const ended = await Promise.all(
    files.map((file, at) => {
      const sent = kind === 'image' ? lightPicture(file) : Promise.resolve(file)
      void sent.then(({ size }) => (sizes[at] = size))
      return store(sent, kind, {
        signal,
        onProgress(part) {
          gone[at] = part * sizes[at]!
          onProgress?.(sum(gone) / (sum(sizes) || 1))
        },
      })
    }),
  )
  const failed = ended.find(({ stored }) => !stored)
  return { stored: ended.map(({ stored }) => stored), failed: !!failed, msg: (failed ?? ended[0]!).msg }
}
