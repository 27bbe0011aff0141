import { upload } from '../../host/http'
import { toast } from '../../host/say'
import { config } from './config'
import type { ResponseEnvelope } from './requests'
import { token } from './session'

export interface StoredFile {
  /** What forms send back. */
  file_id: number
  /** Its whole address. */
  file_path: string
}

/** Stores a file at the main back end. Nothing comes back when that failed; the user has been told then. */
export async function uploadFile(file: File, kind: 'image' | 'video' | 'voice' | 'other' = 'image') {
  const fields = { token: token(), app_id: String(config.app_id) }
  const address = `${config.app_url}/index.php?s=/api/file.upload/${kind}`
  const answer = await upload(address, { field: 'iFile', file }, fields).catch(() => undefined)
  const envelope = answer?.body as ResponseEnvelope<StoredFile> | undefined
  if (envelope?.code === 1) return envelope.data
  toast(envelope?.msg || '上传失败')
}
