/*
 * Mounts the picture in a box 100px wide and measures that box before and after the picture has
 * loaded or failed.
 */
import { expect, test } from 'vitest'
import { createApp, h } from 'vue'
import './theme.css'
import WidePicture from './WidePicture.vue'

/**
 * Each call mounts an app of its own, so what a second call knows of the same address was kept
 * outside the component.
 */
function draw(src: string, others = {}) {
  const place = document.body.appendChild(document.createElement('div'))
  place.style.width = '100px'
  createApp(() => h(WidePicture, { src, alt: '', ...others })).mount(place)
  return place
}

test('a picture keeps its place from the start once the phone has seen it', async () => {
  const src = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="10" height="30"/>')}`
  const first = draw(src)
  // The size isn't known yet. Once it is, 10 by 30 drawn 100px wide makes 300.
  expect(first.clientHeight).toBe(43)
  await expect.poll(() => first.clientHeight).toBe(300)
  // Read without polling: the height must be right at once.
  expect(draw(src).clientHeight).toBe(300)
})

test('a picture that can’t be had takes no place', async () => {
  const broken = draw('data:,')
  await expect.poll(() => broken.clientHeight).toBeLessThan(30)
})

test('what a picture is given beside its address is there before that, as iPhones want it', () => {
  const { attributes } = draw('data:,', { loading: 'lazy' }).querySelector('img')!
  expect([...attributes].map(({ name }) => name).filter(name => /loading|src/.test(name))).toEqual(['loading', 'src'])
})
