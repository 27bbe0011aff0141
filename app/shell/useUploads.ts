import { onUnmounted, ref } from 'vue'
import { uploadFiles, type FileKind } from './uploadFile'

/** Stores files for as long as their page is open: who leaves sends no more of them. */
export function useUploads() {
  /** How much has gone, from 0 to 1. */
  const gone = ref(0)
  const left = new AbortController()
  onUnmounted(() => left.abort())

  /** Nothing comes back to a page that the user has left. */
  async function upload(files: File[], kind: FileKind) {
    gone.value = 0
    const ended = await uploadFiles(files, kind, { signal: left.signal, onProgress: part => (gone.value = part) })
    return left.signal.aborted ? undefined : ended
  }

  return { upload, gone }
}
