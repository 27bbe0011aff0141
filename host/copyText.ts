import { useClipboard } from '@vueuse/core'
import { toast } from './say'

const { copy } = useClipboard({ legacy: true })

/** Copies a text and says so; an empty message leaves that to the page. */
export async function copyText(text: string, message = '复制成功') {
  await copy(text)
  if (message) toast(message)
}
