/*
 * Feeds a record two answers through `refresh`. `begin` throws on the one without seats, which is
 * reported and leaves `data` unset, so `begin` runs again on the next.
 */
import { expect, test, vi } from 'vitest'
import { useRecord } from './useRecord'

test('a record that its page can’t begin with has failed, and is asked for again', async () => {
  const reported = vi.spyOn(window, 'reportError').mockReturnValue()
  const answers: { seats?: string[] }[] = [{}, { seats: ['1排1座'] }]
  const record = useRecord(
    async () => answers.shift(),
    ({ seats }) => seats!.length,
  )
  await record.refresh()
  expect(record).toMatchObject({ failed: true, isCurrent: false, data: undefined })
  expect(reported).toHaveBeenCalledOnce()
  await record.refresh()
  expect(record).toMatchObject({ failed: false, isCurrent: true, data: { seats: ['1排1座'] } })
})
