/*
 * Taps notifications through the host's `push` and compares the address of the page that is then
 * open. The last test follows the device token from registration into storage.
 */
import { expect, test, vi } from 'vitest'
import { push } from '../../host/push'
import { currentPage } from '../../host/stack'
import { openApp } from '../../test/openApp'
import { kept } from './session'

// "constructor" is a name that every plain object inherits, so it shows that only listed types are
// found.
test.each([
  [undefined, '/pages_im/index/index'],
  [{ type: 'home' }, '/pages/reindex/reindex'],
  [{ type: 'liveTask', params: { task_id: 12 } }, '/pages/live/taskDetails?id=12'],
  [{ type: 'takeaway_outlets' }, '/pages/remy/delivery/delivery_details?type=3'],
  [{ type: 'takeaway_shop' }, '/pages/remy/delivery/delivery_details?type=4'],
  [{ type: 'takeaway_company' }, '/pages/remy/delivery/delivery_details?type=1&name=takeaway_company'],
  [{ type: 'takeaway_delivery' }, '/pages/remy/delivery/delivery_details?type=2&name=takeaway_delivery'],
  [{ type: 'takeaway_entrance' }, '/pages/remy/delivery_settlement'],
  [{ type: 'constructor' }, '/pages/reindex/city'],
  [null, '/pages/reindex/city'],
  ['{broken', '/pages/reindex/city'],
])('a tap on a notification with %j leads to %s', async (content, address) => {
  await openApp('pages/reindex/city')
  // `JSON.stringify(undefined)` is undefined, so the first row taps without content; "{broken"
  // goes in unparsed.
  push.tap({ custom: typeof content === 'string' ? content : JSON.stringify(content) })
  expect(currentPage.value?.address).toBe(address)
})

test('the phone is known to the push service by a token that is kept', async () => {
  // Set before the app opens, because registration happens during the start.
  vi.spyOn(push, 'register').mockResolvedValueOnce('device-1')
  await openApp()
  await expect.poll(() => kept.text('pushToken')).toBe('device-1')
})
