import { afterEach, expect, test, vi } from 'vitest'
import { request } from './http'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test('a server that stays silent is given up after a minute', async () => {
  const real = AbortSignal.timeout.bind(AbortSignal)
  const limit = vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => real(1))
  const silent = (_: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
  vi.stubGlobal('fetch', silent)
  await expect(request('/slow')).rejects.toThrow('timeout')
  expect(limit).toHaveBeenCalledWith(60_000)
})
