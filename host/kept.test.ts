/*
 * Checks kept values where the store is missing or forbidden, and which copies give way when there
 * are too many. The tests share one prefix and the module's spare map, so each removes what it has
 * set.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createKept } from './kept'

afterEach(() => vi.restoreAllMocks())

test.each<[string, () => Storage]>([
  ['has none', () => null!],
  [
    'lets nobody read it',
    () => {
      throw new DOMException('denied', 'SecurityError')
    },
  ],
])('where the browser %s, values are kept as long as the document', (_, storage) => {
  vi.spyOn(window, 'localStorage', 'get').mockImplementation(storage)
  const kept = createKept('own:')
  expect([kept.text('name'), kept.value('list'), kept.keys()]).toEqual(['', undefined, []])
  kept.set('name', '林小满')
  kept.set('list', [1])
  expect([kept.text('name'), kept.value('list'), kept.keys()]).toEqual(['林小满', [1], ['own:name', 'own:list']])
  // `clear` takes names with their prefix, `remove` keys without it.
  kept.clear(['own:name'])
  expect(kept.keys()).toEqual(['own:name'])
  kept.remove('name')
  expect(kept.text('name')).toBe('')
})

test('the oldest copies make way for the latest, nothing else does', () => {
  const kept = createKept('own:')
  kept.set('token', 'abc')
  for (let at = 0; at < 201; at++) kept.setCopy(`list${at}`, [at])
  // Of 201 copies `list0` is already gone. Setting `list1` again makes it the latest, so `list201`
  // pushes out `list2` instead.
  kept.setCopy('list1', [1])
  kept.setCopy('list201', [201])
  expect(['list0', 'list1', 'list2', 'list3'].map(key => kept.text(key))).toEqual(['', '[1]', '', '[3]'])
  // Three of these are too many, and what has just been kept stays however long it is.
  for (const key of ['a', 'b', 'c']) kept.setCopy(key, key.repeat(400_000))
  // With `c` 600,000 characters are left and `b` takes 400,000 of them. `a` brings the room below
  // zero, where it stays, so even the short lists behind it go.
  expect(kept.keys().sort()).toEqual(['own:b', 'own:c', 'own:copies', 'own:token'])
  kept.setCopy('long', 'd'.repeat(1_000_001))
  expect(kept.keys().sort()).toEqual(['own:copies', 'own:long', 'own:token'])
  kept.clear([])
  expect(kept.keys()).toEqual([])
})
