/** A file that lies at an address, under its own name or another one; nothing when it can't be had. */
export async function download(address: string, name = new URL(address, location.href).pathname.split('/').at(-1)!) {
  const answer = await fetch(address).catch(() => undefined)
  const content = answer?.ok && (await answer.blob().catch(() => undefined))
  if (content) return new File([content], name, { type: content.type })
}
