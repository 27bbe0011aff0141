import { expect, test } from 'vitest'
import { useSubmit } from './useSubmit'

test('a second tap does nothing until the first has ended, well or not', async () => {
  const ends: (() => void)[] = []
  const { submit, busy } = useSubmit(() => new Promise((_, fail) => ends.push(() => fail(new Error('refused')))))
  const first = submit()
  submit()
  expect(ends).toHaveLength(1)
  ends[0]!()
  await expect(first).rejects.toThrow('refused')
  expect(busy.value).toBe(false)
})
