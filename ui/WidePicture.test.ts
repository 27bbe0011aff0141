import { expect, test } from 'vitest'
import { createApp, h } from 'vue'
import './theme.css'
import WidePicture from './WidePicture.vue'

function draw(src: string, usual?: string) {
  const place = document.body.appendChild(document.createElement('div'))
  place.style.width = '100px'
  createApp(() => h(WidePicture, { src, usual, alt: '' })).mount(place)
  return place
}

test.each([
  [undefined, 43, 300],
  ['1', 100, 100],
])('a picture keeps its place from the start once the phone has seen it, before that as "%s"', async (usual, before, then) => {
  localStorage.clear()
  const src = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="10" height="30"/>')}`
  const first = draw(src, usual)
  expect(first.clientHeight).toBe(before)
  await expect.poll(() => localStorage).toHaveLength(1)
  expect(first.clientHeight).toBe(then)
  expect(draw(src, usual).clientHeight).toBe(300)
})

test('a picture that can’t be had takes no place', async () => {
  const broken = draw('data:,')
  await expect.poll(() => broken.clientHeight).toBeLessThan(30)
})
