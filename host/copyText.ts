import { toast } from './say'

/** The way of web views without a clipboard of their own, and of a copy that comes late after a tap. */
function copySelected(text: string) {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  field.style.cssText = 'position: fixed; top: 0; opacity: 0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

async function write(text: string) {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copySelected(text)
  }
}

/** Copies a text and says how that went; an empty message leaves a success to the page. Whether it was copied. */
export async function copyText(text: string, message = '复制成功') {
  const copied = await write(text)
  if (!copied) toast('复制失败')
  else if (message) toast(message)
  return copied
}
