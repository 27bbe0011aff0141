import { onUnmounted } from 'vue'
import { $api } from './api'

/** Stores files for as long as what they are for is open: who leaves sends no more of them, and hears nothing. */
export function useUpload() {
  const left = new AbortController()
  onUnmounted(() => left.abort())
  return (file: File, group?: string) => $api.app.upload(file, group, left.signal)
}
