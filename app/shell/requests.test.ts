/*
 * Runs the request functions against prepared answers and checks what callers hear, what the user
 * reads, what is stored and what was sent. `send` covers the callback form of `_get` and `_post`;
 * the later tests cover `ask`, `askRecord`, `commit` and their kin, which return or throw the
 * outcome. Most of the differences lie between a refusal, which is certain, and a lost answer,
 * after which the change may have been made.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { open } from '../../host/navigate'
import { said } from '../../host/say'
import { back, currentPage, openPages } from '../../host/stack'
import { lost, openApp, signedIn, type Start } from '../../test/openApp'
import { useWholeList } from '../../ui/usePagedList'
import { useRecord } from '../../ui/useRecord'
import { _get, _post, ask, askEnvelope, askRecord, coinGet, commit, commitFor } from './requests'
import { kept } from './session'

/** Sends one request over an answer and tells which steps ran, in order. */
async function send(way: typeof _get, answer: object, start: Start = {}, data = {}) {
  // `start` may replace the stored session, but not the answers, which come after it.
  const app = await openApp('pages/reindex/city', { stored: signedIn, ...start, answers: { 'a.b/c': answer } })
  const steps: string[] = []
  // The promise settles only on "complete", so a call that never completes hangs the test. The
  // failing step notes the page that is open at that moment, which shows whether it ran before the
  // login page came.
  await new Promise<void>(resolve =>
    way(
      'a.b/c',
      data,
      envelope => steps.push(`success ${envelope.code}`),
      () => steps.push(`fail on ${currentPage.value!.entry.path}`),
      () => {
        steps.push('complete')
        resolve()
      },
    ),
  )
  return { ...app, steps }
}

/**
 * The code is free, so this also serves as a success when it is 1.
 */
const refused = (code: unknown) => ({ code, msg: '余额不足', data: null })
const here = 'fail on pages/reindex/city'

// The two ways part on an ended login and on an error page: `_get` calls fail, `_post` calls only
// complete. In each row complete comes last.
test.each([
  ['_get passes 1 on', _get, refused(1), ['success 1', 'complete']],
  ['_get passes an unknown code on', _get, refused(2), ['success 2', 'complete']],
  ['_get fails on 0 as a text', _get, refused('0'), [here, 'complete']],
  ['_get fails on 0', _get, refused(0), [here, 'complete']],
  ['_get fails before the login page opens', _get, refused(-1), [here, 'complete']],
  ['_get fails on an error page', _get, new Response('{}', { status: 500 }), [here, 'complete']],
  ['_get fails on a text', _get, new Response('<html>'), [here, 'complete']],
  ['_post passes 1 on', _post, refused(1), ['success 1', 'complete']],
  ['_post fails on 0', _post, refused(0), [here, 'complete']],
  ['_post says nothing of an ended login', _post, refused(-1), ['complete']],
  ['_post says nothing of an error page', _post, new Response('{}', { status: 500 }), ['complete']],
  ['_post fails without an answer', _post, () => Promise.reject(new TypeError()), [here, 'complete']],
])('%s', async (_, way, answer, steps) => {
  expect((await send(way, answer)).steps).toEqual(steps)
})

test.each([
  [-1, '登录失效, 重新登录'],
  [-2, '账号已被删除，请联系管理员！'],
])('code %i ends the session and says why', async (code, message) => {
  // The two extra keys are stored to show that they are cleared together with the token.
  const { screen } = await send(_get, refused(code), { stored: { ...signedIn, cookieTime: 1, event_token: 'e' } })
  await expect.element(screen.getByText(message)).toBeVisible()
  // The bottom page of the stack is left out; the page that asked stays open beneath the login.
  expect(
    openPages()
      .slice(1)
      .map(page => page.entry.path),
  ).toEqual(['pages/reindex/city', 'pages/login/openlogin'])
  expect(['token', 'event_token', 'cookieTime'].map(kept.text)).toEqual(['', '', ''])
  // The user's id outlives the token, and the page where the login ended is remembered.
  expect(kept.text('user_id')).toBe('1001')
  expect(kept.text('currentPage')).toBe('pages/reindex/city')
})

test('several ended logins leave what the user has begun to type', async () => {
  const { screen } = await openApp('pages/login/openlogin', { stored: signedIn, answers: { 'a.b/c': refused(-1) } })
  await screen.getByPlaceholder('请填写手机号').fill('138')
  // The login page is already open when the code arrives, so it must neither be opened afresh nor
  // be remembered as the page to return to.
  await ask(_get, 'a.b/c')
  await expect.element(screen.getByPlaceholder('请填写手机号')).toHaveValue('138')
  expect(kept.text('currentPage')).toBe('')
})

test('a late answer to an earlier login leaves the present one', async () => {
  // The token changes while the request is under way, so the -1 speaks of the earlier login. The
  // caller still hears of a failure, but the newer token and the page stay.
  const { steps } = await send(_get, () => {
    kept.set('token', 'newer')
    return refused(-1)
  })
  expect(steps).toEqual([here, 'complete'])
  expect(kept.text('token')).toBe('newer')
})

test('the session and the edition travel with every call, whatever the caller set', async () => {
  // The caller's own `token` and `app_id` must lose to the session's, and a name with "&" and
  // spaces must arrive whole.
  const { sentTo } = await send(_post, refused(1), {}, { token: 'mine', app_id: 5, name: '火锅 & 串' })
  const [{ data, headers }] = sentTo('a.b/c') as [ReturnType<typeof sentTo>[number]]
  expect(data).toEqual({ token: 'token-13800000001', app_id: '10001', name: '火锅 & 串' })
  expect([...headers].filter(([name]) => /version|process/.test(name))).toEqual([
    ['process', 'production'],
    ['version-no', '2.7.3'],
    ['version-type', 'android'],
  ])
})

test('who has no identity becomes an influencer by _get and is asked to log in by _post', async () => {
  await send(_get, refused(1), { stored: {} })
  expect(kept.text('identity')).toBe('达人')
  const { steps } = await send(_post, refused(1), { stored: { identity: '' } })
  // The answer is still delivered; the login page opens besides.
  expect(steps).toEqual(['success 1', 'complete'])
  expect(currentPage.value!.entry.path).toBe('pages/login/openlogin')
})

test('a change counts as done on code 1 alone, and the user reads why it is not', async () => {
  const { screen } = await openApp('pages/reindex/city', { answers: { 'a.b/c': { code: 3, msg: '余额不足', data: 'a' } } })
  // The same code 3 passes for a question, whose data is handed over, but not for a change.
  expect(await ask(_post, 'a.b/c')).toBe('a')
  expect(await commit(_post, 'a.b/c')).toBe(false)
  await expect.element(screen.getByText('余额不足')).toBeVisible()
})

test.each([{ code: 1, data: null }, { code: 1, data: [] }, { code: 1 }])('%j answers no question', async answer => {
  const { screen } = await openApp('pages/reindex/city', { answers: { 'a.b/c': answer } })
  expect(await commit(_post, 'a.b/c')).toMatchObject({ code: 1 })
  // A success without data satisfies `commit`, which looks at the code alone. A question needs
  // data, unless the caller names an `empty` value to get instead.
  expect(await ask<string[]>(_get, 'a.b/c', {}, { empty: [] })).toEqual([])
  expect(await ask(_get, 'a.b/c')).toBeUndefined()
  await expect.element(screen.getByText('没有取到数据，请稍后再看')).toBeVisible()
  expect(await commitFor(_post, 'a.b/c')).toBeUndefined()
})

test.each([
  ['a code of its own without data', { code: 10015, msg: '请先绑定手机', data: null }],
  ['a status that turns it down', () => new Response('{"msg":"请先绑定手机"}', { status: 429 })],
])('%s is a refusal, and nothing is done', async (_, answer) => {
  const { screen, sentTo } = await openApp('pages/reindex/city', { answers: { 'a.b/c': answer } })
  expect(await ask<string[]>(_get, 'a.b/c', {}, { empty: [] })).toBeUndefined()
  await expect.element(screen.getByText('请先绑定手机')).toBeVisible()
  // `askRecord` throws the back end's words, where `ask` gives undefined and shows them.
  await expect(askRecord(_get, 'a.b/c')).rejects.toThrow('请先绑定手机')
  // Nobody is asked before it is sent again.
  expect([await commit(_post, 'a.b/c'), await commit(_post, 'a.b/c')]).toEqual([false, false])
  // One from `ask`, one from `askRecord` and two from `commit`.
  expect(sentTo('a.b/c')).toHaveLength(4)
})

test('where the code says nothing, what came with it counts', async () => {
  await openApp('pages/reindex/city', { answers: { 'a.b/c': { code: 0, msg: '', data: 'a' } } })
  // With code 0 and no words, `coinGet` takes the data as an answer and `_get` still sees a
  // refusal.
  expect([await ask(coinGet, 'a.b/c'), await ask(_get, 'a.b/c')]).toEqual(['a', undefined])
})

test('an empty record is none, and no list either', async () => {
  await openApp('pages/reindex/city', { answers: { 'a.b/c': { code: 1, data: {} } } })
  // An empty object where a list is expected isn't turned into an empty list.
  expect(await ask<string[]>(_get, 'a.b/c', {}, { empty: [] })).toBeUndefined()
  expect(await ask(_get, 'a.b/c')).toBeUndefined()
  expect(await ask(_get, 'a.b/c', {}, { empty: {} })).toEqual({})
})

test.each([
  ['an error page', new Response('', { status: 500 })],
  ['no answer', () => Promise.reject(new TypeError())],
])('the user is told of %s', async (_, answer) => {
  const { screen } = await openApp('pages/reindex/city', { answers: { 'a.b/c': answer } })
  // Undefined means that the outcome isn't known, while false means refused; callers must keep
  // them apart.
  expect(await commit(_post, 'a.b/c')).toBeUndefined()
  await expect.element(screen.getByText('网络异常，请稍后重试')).toBeVisible()
})

test('who has left a page hears nothing of its questions, but of its changes', async () => {
  const answers = { 'a.b/ask': { code: 0, msg: '订单不存在' }, 'a.b/change': { code: 0, msg: '余额不足' } }
  const { screen } = await openApp('pages/reindex/city', { answers })
  // Both questions start on the first page and are awaited only after another page has opened over
  // it.
  const left = [ask(_get, 'a.b/ask'), askEnvelope(_get, 'a.b/ask')]
  open('pages/login/openlogin')
  await Promise.all(left)
  expect(said.message).toBeUndefined()
  const change = commit(_post, 'a.b/change')
  // The change was begun on the page that this closes, and its refusal must be shown all the same.
  back()
  await change
  await expect.element(screen.getByText('余额不足')).toBeVisible()
})

// The last column is how often the record and the list have been read in the end: 1 is the first
// reading alone, 2 adds the one after the change.
test.each([
  ['refused', { code: 0, msg: '订单状态已变化，请刷新后重试' }, false, 2],
  ['lost', lost, undefined, 2],
  ['done', { code: 1 }, { code: 1 }, 1],
])('what a page shows is read again after a change that was %s, unless it is done', async (_, answer, outcome, times) => {
  const asked = { record: 0, list: 0 }
  let change!: () => ReturnType<typeof commit>
  await openApp('pages/reindex/city', {
    answers: { 'a.b/c': answer },
    components: {
      'pages/reindex/city': defineComponent(() => {
        const record = useRecord(() => Promise.resolve(++asked.record))
        const list = useWholeList(String, () => Promise.resolve([++asked.list]))
        // Nobody has asked for this one yet.
        useRecord(() => Promise.resolve((asked.record = 100)))
        // Only these two are read at first. Were the third read after the change as well, it would
        // set the count to 100 and fail the test.
        void record.refresh()
        void list.restart()
        // Made during setup and called from outside, so that the test can start the change once
        // both first readings are in.
        change = () => commit(_post, 'a.b/c')
        return () => h('p', record.data)
      }),
    },
  })
  await expect.poll(() => asked).toEqual({ record: 1, list: 1 })
  expect(await change()).toEqual(outcome)
  await expect.poll(() => asked).toEqual({ record: times, list: times })
})

test('a change whose answer was lost is sent again only by who wants that, and its refusal may come from the first', async () => {
  const { screen, sentTo } = await openApp('pages/reindex/city', { stored: signedIn, answers: { 'a.b/add': lost } })
  // One object is altered and passed each time, as a page does with its form, so a lost change
  // must be told by its content and not by the object.
  const form = { name: '' }
  const add = (name: string) => commit(_post, 'a.b/add', Object.assign(form, { name }))
  const answerWith = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  expect(await add('晚风')).toBeUndefined()
  // The login stays out of what is the page's.
  expect(form).toEqual({ name: '晚风' })
  // Both run together, because `add` doesn't settle until the question is answered.
  const [again] = await Promise.all([add('晚风'), answerWith('取消')])
  expect(again).toBe(false)
  expect(sentTo('a.b/add')).toHaveLength(1)
  await Promise.all([add('晚风'), answerWith('再次提交')])
  // Another name is another change and goes out unasked, as the third request after the first and
  // the confirmed repeat.
  await add('小满')
  expect(sentTo('a.b/add')).toHaveLength(3)
  // The name that was just lost goes out unasked for another user, which makes four.
  kept.set('user_id', '1002')
  await add('小满')
  expect(sentTo('a.b/add')).toHaveLength(4)
})

test('what may be sent twice is, and a change that is refused when it is sent again may lead on as done', async () => {
  // The stub reads this at each request, so the test can change the answer between calls.
  let answer: object = lost
  const { screen, sentTo } = await openApp('pages/reindex/city', { stored: signedIn, answers: { 'a.b/pay': () => answer } })
  await commit(_post, 'a.b/pay', {}, { again: true })
  await commit(_post, 'a.b/pay', {}, { again: true })
  expect(sentTo('a.b/pay')).toHaveLength(2)

  const heard = vi.fn()
  const pay = () => commit(_post, 'a.b/pay', {}, { refused: (_, perhapsDone) => heard(perhapsDone) })
  const payAgain = () => Promise.all([pay(), screen.getByRole('button', { name: '再次提交' }).click()])
  // Sent without a question, although the two before it were lost: they were allowed to repeat.
  // The answer to this one is lost as well.
  await pay()
  answer = refused(0)
  // The repeat is refused, but the first try may have gone through, so `perhapsDone` is true.
  await payAgain()
  await expect.element(screen.getByText('刚才可能已经成功：余额不足')).toBeVisible()
  // The refusal proves nothing of the first try, a success does.
  answer = { code: 1 }
  await payAgain()
  answer = refused(0)
  // After the success nothing is in doubt: no question comes, and this refusal is passed on with
  // false.
  await pay()
  // `exact` keeps the earlier message, which ends in the same words, from matching.
  await expect.element(screen.getByText('余额不足', { exact: true })).toBeVisible()
  expect(heard.mock.calls).toEqual([[true], [false]])
})
