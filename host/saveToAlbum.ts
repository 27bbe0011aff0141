import { download } from './download'

/** Puts a picture or a video into the phone's album; a browser downloads it. */
export function saveToAlbum(file: File) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  // The download has begun by then.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** The same with a file that lies at an address. Tells whether it could be had. */
export async function saveFromAddress(address: string, name: string) {
  const file = await download(address, name)
  if (file) saveToAlbum(file)
  return !!file
}
