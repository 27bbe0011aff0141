/*
 * Holds back one answer per page, notes where a lower text stands meanwhile, then lets the answer
 * go and checks that the text has kept its place.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../test/openApp'

test.each([
  ['pages/live/supply/firstSupply', 'supplier.supplier/activityContent', '佣金加码', '到手价'],
  ['vote/pages/home/home', 'douyin.index/newMealGets', /木舍瑜伽/, '当前热门'],
  ['pages/live/liveTask?task_type=2', 'plus.live.Task/getOption', '商家任务', /南巷咖啡/],
  ['pages/client/index', 'index/getVideoCate', '悬疑', '本周热门'],
])('on %s nothing moves under the finger when %s is answered', async (path, route, block, below) => {
  let answer = () => {}
  // The promise stays pending until `answer` is called, so `before` is measured while the block is
  // still being waited for.
  const answers = { [route]: () => new Promise<void>(done => (answer = done)) }
  const { screen } = await openApp(path, { stored: signedIn, answers })
  const place = screen.getByText(below).first()
  await expect.element(place).toBeVisible()
  const top = () => place.element().getBoundingClientRect().top
  const before = top()
  answer()
  await expect.element(screen.getByText(block).first()).toBeVisible()
  // A shift of 2.5 pixels up or down passes, one of 3 fails.
  expect(Math.abs(top() - before)).toBeLessThan(3)
})
