import { standIn } from './standIn'

/** The text that was copied last. Where the browser doesn't tell, the user pastes it into a field that asks for `what`. */
export async function readClipboard(what: string) {
  const text = await navigator.clipboard?.readText().catch(() => '')
  if (text) return text
  const { default: PasteField } = await import('./PasteField.vue')
  return (await standIn<string>(PasteField, { what })) ?? ''
}
