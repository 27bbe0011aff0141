/*
 * Runs `placingFrom` against a shop kept in memory, where `next` decides whether an order is
 * stored and what its sender hears, and `readable` whether the newest number can be looked up. An
 * unconfirmed try is remembered inside `place`, so each test opens its own shop and orders from it
 * twice.
 */
import { expect, test, vi } from 'vitest'
import { said } from '../host/say'
import { placingFrom } from './placing'

/** A shop whose answers get lost, with or without the order they are about. */
function openShop() {
  const placed = ['A1']
  const shop = {
    readable: true,
    /** What becomes of the next order. */
    next: 'done' as 'done' | 'refused' | 'answer lost' | 'order lost',
    found: vi.fn(),
    placed,
    order: () => place(send, shop.found),
  }
  const place = placingFrom(() => Promise.resolve(shop.readable ? placed[0] : undefined))
  const send = vi.fn(() => {
    // The newest number goes to the front, where the lookup reads `placed[0]`: after A1 comes A2.
    if (shop.next === 'done' || shop.next === 'answer lost') placed.unshift(`A${placed.length + 1}`)
    return Promise.resolve(shop.next === 'done' || (shop.next === 'refused' ? false : undefined))
  })
  return Object.assign(shop, { send })
}

test.each([
  ['done', false],
  ['refused', false],
  ['order lost', false],
  ['answer lost', true],
] as const)('an order that ends as "%s" can be followed by the next one without a question', async (next, isFound) => {
  const shop = openShop()
  shop.next = next
  await shop.order()
  expect(shop.found.mock.calls).toEqual(isFound ? [['A2']] : [])
  shop.next = 'done'
  await shop.order()
  expect(shop.send).toHaveBeenCalledTimes(2)
})

test('an order that could not be looked for is looked for before another one is sent', async () => {
  const shop = openShop()
  shop.next = 'answer lost'
  // The order is stored, but the lookup after it already fails, so A1 stays remembered as the
  // newest before an unconfirmed try.
  shop.send.mockImplementationOnce(() => {
    shop.readable = false
    shop.placed.unshift('A2')
    return Promise.resolve(undefined)
  })
  await shop.order()
  // Ends at its first lookup, before anything is sent.
  await shop.order()
  expect(shop.send).toHaveBeenCalledTimes(1)

  shop.readable = true
  const again = shop.order()
  await expect.poll(() => said.questions.at(0)?.text).toBe('刚才的订单已经提交，要再下一单吗？')
  said.questions[0]!.answer(false)
  await again
  expect(shop.found).toHaveBeenCalledWith('A2')
  expect(shop.send).toHaveBeenCalledTimes(1)
})
