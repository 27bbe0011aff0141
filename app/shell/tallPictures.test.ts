/*
 * Opens a page that holds an avatar and a filled photo slot, both fed one 300 by 900 SVG, and
 * compares the laid-out height of each picture with its frame.
 */
import { IdCard } from '@lucide/vue'
import { expect, test } from 'vitest'
import { h } from 'vue'
import { openApp } from '../../test/openApp'
import Avatar from '../../ui/Avatar.vue'
import PhotoSlot from './PhotoSlot.vue'

const path = 'pages/article/detail/detail'
const tall = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="300" height="900"/>')}`

test('tall pictures of people and documents show their middle', async () => {
  const page = () => [
    h(Avatar, { src: tall, name: '林小满' }),
    h(PhotoSlot, { modelValue: tall, label: '身份证', sample: IdCard }),
  ]
  await openApp(path, { components: { [path]: page } })
  const pictures = () => [...document.querySelectorAll<HTMLImageElement>(`img[src^="data:image/svg"]`)]
  // `naturalHeight` is 0 until a picture has decoded, so this wait keeps the heights below from
  // being read too early.
  await expect.poll(() => pictures().map(({ naturalHeight }) => naturalHeight)).toEqual([900, 900])
  for (const picture of pictures()) expect(picture.height).toBe(picture.parentElement!.clientHeight)
})
