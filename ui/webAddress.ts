/** An http(s) address; a path leads to the app's own server. Nothing for any other text. */
export function webAddress(text: string) {
  if (!text || !URL.canParse(text, location.href)) return
  const address = new URL(text, location.href)
  if (/^https?:$/.test(address.protocol)) return address
}
