/*
 * Checks what the phone keeps for the cloud and how calls of the assistant end. The storage tests
 * go through the cipher straight to localStorage, while the others open the app with a prepared
 * cloud answer and watch the callbacks, the page or the kept values.
 */
import { expect, test, vi } from 'vitest'
import { currentPage } from '../../../host/stack'
import { Refusal } from '../../../ui/outcome'
import { openApp } from '../../../test/openApp'
import { kept } from '../session'
import { aes_encrypt, uni_getStorageSync, uni_setStorageSync } from './cipher'
import { sendRequest } from './sendRequest'
import { startUpSkills } from './videos'

test('the first videos of the community are fetched as the app starts', async () => {
  await openApp()
  // Background work stores one page of 10 under category 1, and does so some time after the app
  // has opened.
  await expect.poll(() => kept.value<{ skill: string[]; update: number }[]>('video_find_list1')).toHaveLength(10)
  const videos = kept.value<{ skill: string[]; update: number }[]>('video_find_list1')!
  expect(videos.flatMap(({ skill }) => skill).filter(name => startUpSkills.includes(name))).toEqual([])
  expect(videos).toEqual(videos.toSorted((a, b) => b.update - a.update))
})

test.each([[{ name: '林小满' }], [['a']], [7], ['文字']])('%j is kept enciphered', value => {
  localStorage.clear()
  uni_setStorageSync('own', value)
  // Even the one byte of 7 gets a 12-byte nonce and a 16-byte tag: 29 bytes make 58 hex digits.
  expect(kept.text('own')).toMatch(/^[0-9a-f]{50,}$/)
  expect(uni_getStorageSync('own')).toEqual(value)
})

test('a value that was kept plain is taken over', () => {
  localStorage.clear()
  kept.set('old', { id: 5 })
  // The first read has replaced the plain value with an enciphered one, so the second read takes
  // the other path through decipher.
  expect(uni_getStorageSync('old')).toEqual({ id: 5 })
  expect(kept.text('old')).toMatch(/^[0-9a-f]+$/)
  expect(uni_getStorageSync('old')).toEqual({ id: 5 })
  expect(uni_getStorageSync('none')).toBe('')
})

const secret = (value: unknown) => aes_encrypt(JSON.stringify(value))

// The first row is enciphered twice, the whole result and the data within it, and both layers must
// come off. A 403 arrives as a normal answer, yet ends in fail with the result itself instead of
// an error.
test.each([
  [
    'an enciphered answer',
    { code: 1, data: secret({ code: 0, data: secret(['a']) }) },
    'success',
    { result: { code: 0, data: ['a'] } },
  ],
  ['a refusal', { code: 1, data: { code: 403 } }, 'fail', { code: 403 }],
  ['a failure', { code: 0, msg: '繁忙' }, 'fail', new Refusal('繁忙', 0)],
  ['a failure without a message', { code: 0 }, 'fail', new Refusal('', 0)],
])('a call of the assistant ends with %s', async (_, answer, ending, value) => {
  await openApp('', { answers: { 'cloud/ask': answer } })
  const ends = { success: vi.fn(), fail: vi.fn() }
  sendRequest({ name: 'ask', ...ends })
  await expect.poll(() => ends[ending as 'fail'].mock.calls).toEqual([[value]])
})

test("an expired login of the assistant leads to the assistant's login page", async () => {
  const { sentTo } = await openApp('', { answers: { 'cloud/ask': { code: 0, msg: "'token已过期'" } } })
  uni_setStorageSync('user_token', 'mine')
  sendRequest({ name: 'ask', data: { text: '你好' } })
  await expect.poll(() => currentPage.value?.entry.path).toBe('pages_chatGPT/pages/login/index')
  // The token is kept enciphered but sent in plain form.
  expect(sentTo('cloud/ask')[0]!.data).toEqual({ text: '你好', uniIdToken: 'mine', is_encry: true })
  expect(kept.text('user_token')).toBe('')
})
