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
  kept.clear(['own:name'])
  expect(kept.keys()).toEqual(['own:name'])
  kept.remove('name')
  expect(kept.text('name')).toBe('')
})
