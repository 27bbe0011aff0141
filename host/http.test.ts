/*
 * Checks how requests and uploads end when a server is silent, a caller calls off or bytes keep
 * moving. `fetch` or the sending itself is replaced where no answer may come, and the hook puts
 * timers, spies and globals back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { request, upload } from './http'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test.for(['TimeoutError', 'AbortError'])('a server that stays silent is given up after a minute, with %s', async name => {
  const real = AbortSignal.timeout.bind(AbortSignal)
  // The real function was bound before the spy took its place, so this doesn't call itself. The
  // limit ends after 1 ms, while the spy still records the minute that was asked for.
  const limit = vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => real(1))
  const silent = (_: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_, fail) => signal.addEventListener('abort', () => fail(new DOMException('', name))))
  vi.stubGlobal('fetch', silent)
  await expect(request('/slow')).rejects.toThrow('timeout')
  expect(limit).toHaveBeenCalledWith(60_000)
})

const film = { field: 'iFile', file: new File(['film'], 'film.mp4') }

test('a file reaches the server with its fields', async () => {
  const answer = await upload('/index.php?s=/api/file.upload/video', film, { app_id: '10001' })
  expect(answer).toMatchObject({ status: 200, body: { code: 1, msg: '上传成功' } })
})

test('nothing goes of what was called off before', async () => {
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue()
  // A signal that has already ended fires no event any more, so the upload has to look at it
  // before it sends.
  await expect(upload('/late', film, {}, { signal: AbortSignal.abort() })).rejects.toThrow('timeout')
  expect(send).not.toHaveBeenCalled()
})

test('an upload tells how far it is and may take its time, but not stand still for a minute', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const abort = vi.spyOn(XMLHttpRequest.prototype, 'abort')
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue()
  const failed = vi.fn()
  const gone: number[] = []
  void upload('/slow', film, {}, { onProgress: part => gone.push(part) }).catch(failed)
  // `upload` reaches `send` before it returns, so the call that it made is already here to fire
  // events on.
  const line = send.mock.contexts[0] as XMLHttpRequest
  for (const loaded of [1, 2, 3]) {
    // Three waits of 50 s make 150 s, well over the limit of 60 s, but each progress event starts
    // it anew.
    await vi.advanceTimersByTimeAsync(50_000)
    line.upload.dispatchEvent(new ProgressEvent('progress', { loaded, total: 4 }))
  }
  expect(gone).toEqual([0.25, 0.5, 0.75])
  expect(failed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(failed).toHaveBeenCalledWith(expect.objectContaining({ message: 'timeout' }))
  expect(abort).toHaveBeenCalled()
})
