/** The same bytes, counted as they come. */
const counted = (bytes: ReadableStream<Uint8Array<ArrayBuffer>>, onPart: (length: number) => void) =>
  bytes.pipeThrough(
    new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
      transform(part, through) {
        onPart(part.length)
        through.enqueue(part)
      },
    }),
  )

interface Fetching {
  /** Hears how much has come, from 0 to 1, where the server tells how much there is. */
  onProgress?: (come: number) => void
  /** Ends it. */
  signal?: AbortSignal
}

/** A file that lies at an address, under its own name or another one; nothing when it can't be had. */
export async function download(
  address: string,
  name = new URL(address, location.href).pathname.split('/').at(-1)!,
  { onProgress, signal }: Fetching = {},
) {
  const answer = await fetch(address, { signal }).catch(() => undefined)
  if (!answer?.ok || !answer.body) return
  const size = Number(answer.headers.get('content-length'))
  let come = 0
  const bytes = counted(answer.body, length => {
    come += length
    if (size) onProgress?.(Math.min(1, come / size))
  })
  const content = await new Response(bytes).blob().catch(() => undefined)
  if (content) return new File([content], name, { type: answer.headers.get('content-type') ?? '' })
}
