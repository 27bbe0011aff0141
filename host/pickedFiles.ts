import { onDisk } from './onDisk'

/*
 * Files that the user picked. Each lies under a path that ends in its name and is the same whenever it is picked again.
 * The phone keeps the last one, so that a page finds it after the app was closed.
 */

const picked = new Map<string, File>()

const inStore = onDisk('picked', 'files')

/** Gives its path. */
export function keepPicked(file: File) {
  const path = `album/${file.size}/${file.name}`
  picked.set(path, file)
  // A file that finds no room on the phone is there until the app is closed.
  inStore('readwrite', files => {
    files.clear()
    return files.put(file, path)
  }).catch(() => {})
  return path
}

/** Nothing when it is gone. */
export const pickedFile = async (path: string) =>
  picked.get(path) ?? (await inStore<File | undefined>('readonly', files => files.get(path)).catch(() => undefined))

/** In this tab alone: what the phone keeps may be another user's by now. */
export const dropPicked = () => picked.clear()

export const forgetPicked = () => {
  dropPicked()
  return inStore('readwrite', files => files.clear()).catch(() => {})
}
