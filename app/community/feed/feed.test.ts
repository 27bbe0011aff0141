/*
 * Checks the community page with its categories side by side: moving between them, coming back
 * from a video, and showing videos when answers fail or records are malformed. The helpers query
 * the document at each call, because opening a page or going back changes which one is in front.
 * Places are compared only after the expected video is in view, since a plain expect reads once
 * and doesn't wait.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'

/**
 * Pages further down the stack stay in the document but are inert, so this picks the one in front.
 */
const scroller = () => document.querySelector('.host-page:not([inert]) .host-scroller')!
const pager = () => document.querySelector('.pager')!
const swipe = (pages: number) => pager().scrollBy({ left: pages * pager().clientWidth, behavior: 'instant' })

test('categories are swiped and tapped through, a video opens the feed, and each of them keeps its place', async () => {
  const { screen } = await openApp('pages/vdplay/find', { stored: signedIn })
  const tab = (name: string) => screen.getByRole('tab', { name })
  // Looks inside one category's panel, as the same video may stand in several.
  const video = (name: RegExp, category = '全部') =>
    screen.getByRole('tabpanel', { name: category }).getByRole('button', { name })
  await expect.element(video(/老码头火锅/)).toBeVisible()
  // Small businesses have a place of their own.
  await expect.element(video(/奶茶小店/)).not.toBeInTheDocument()

  scroller().scrollTop = 900
  await expect.element(video(/阳台种菜/)).toBeInTheDocument()
  video(/阳台种菜/)
    .element()
    .scrollIntoView()
  // Read after scrollIntoView, which may have moved the page away from 900; the end of the test
  // expects exactly this value.
  const place = scroller().scrollTop
  swipe(1)
  await expect.element(tab('生活')).toHaveAttribute('aria-selected', 'true')
  await expect.element(video(/平价通勤穿搭/, '生活')).toBeInViewport()
  await tab('创业').click()
  await video(/奶茶小店/, '创业').click()
  await arrive('pages/vdplay/indexapp', { pid: '5' })
  await expect.element(screen.getByRole('region', { name: /奶茶小店/ })).toBeInViewport()

  history.back()
  await arrive('pages/vdplay/find')
  await expect.element(tab('创业')).toHaveAttribute('aria-selected', 'true')
  await expect.element(video(/奶茶小店/, '创业')).toBeInViewport()
  await tab('全部').click()
  await expect.element(video(/阳台种菜/)).toBeInViewport()
  expect(scroller().scrollTop).toBe(place)
})

// The categories answer with status 500 and the videos with code 0, so the title can only come
// from what was stored.
test('what the phone keeps shows at once, also when nothing can be had', async () => {
  const cover = { vdtitle: '上次看过的', vdposter: '', width: 9, height: 16 }
  const kept = { _id: 'a', vdInfo: cover, userInfo: { nickname: '周野' }, praise: 3 }
  const { screen } = await openApp('pages/vdplay/find', {
    stored: {
      ...signedIn,
      video_menus_list: [{ id: 'tab0', name: '全部', pageid: 1, children: [] }],
      video_find_list1: [kept],
    },
    answers: {
      'shop/skill.category/lists': new Response('', { status: 500 }),
      'cloud/collection/qx_vdList': { code: 0, msg: '' },
    },
  })
  await expect.element(screen.getByRole('button', { name: '上次看过的' })).toBeVisible()
})

test('a record that its publisher left half empty hides nobody else’s video', async () => {
  // One record lacks everything but its id, the other has values of the wrong type. Both come
  // before the whole one, which must still show and play.
  const odd = [{ _id: 'a' }, { _id: 'b', vdInfo: { vdtitle: {}, location: 'x' }, userInfo: null, skill: '吉他', praise: {} }]
  const whole = { _id: 'c', vdInfo: { vdtitle: '湖边日落', playurl: '/clip.webm' } }
  const { screen } = await openApp('pages/vdplay/find', {
    stored: signedIn,
    answers: { 'cloud/collection/qx_vdList': { code: 1, data: [...odd, whole] } },
  })
  await screen.getByRole('button', { name: '湖边日落' }).first().click()
  await expect.element(screen.getByRole('region', { name: '湖边日落' })).toBeInViewport()
})
