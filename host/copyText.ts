import { useClipboard } from '@vueuse/core'
import { toast } from './say'

const { copy } = useClipboard({ legacy: true })

/** Copies a text and says so. */
export async function copyText(text: string, message = '复制成功') {
  await copy(text)
  toast(message)
}
