/*
 * Checks that a picked file's path leads to it from the store as well, by asking a second copy of
 * the module whose own map is empty.
 */
import { expect, test } from 'vitest'
import { forgetPicked, keepPicked } from './pickedFiles'

/** The same code as after a new start: it remembers nothing by itself. */
const startAnew = () =>
  import(/* @vite-ignore */ new URL('./pickedFiles.ts?anew', import.meta.url).href) as Promise<typeof import('./pickedFiles')>

test('the file that was picked last is found after the app was closed, under the path it gets whenever it is picked', async () => {
  const picked = (name: string) => new File([name], name, { type: 'video/mp4' })
  keepPicked(picked('before.mp4'))
  const path = keepPicked(picked('湖边 日落.mp4'))
  expect(path).toMatch(/\/湖边 日落\.mp4$/)
  expect(keepPicked(picked('湖边 日落.mp4'))).toBe(path)

  const { pickedFile } = await startAnew()
  // Polled, as `keepPicked` returns the path without waiting for its write to the store.
  await expect.poll(async () => (await pickedFile(path))?.text()).toBe('湖边 日落.mp4')
  await forgetPicked()
  expect(await pickedFile(path)).toBeUndefined()
})
