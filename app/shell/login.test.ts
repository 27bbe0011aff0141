/*
 * Checks where people end up around the login: who signs in goes on with the page that asked, and
 * who declines gets to one that doesn't need a user. Small pages defined here replace real ones.
 * They read the user once, as they are set up, so the name on them tells whether a page was kept
 * or built anew, and the written text tells whether its state survived.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { open } from '../../host/navigate'
import { onLoad, onShow } from '../../host/page'
import { back, currentPage, openPages } from '../../host/stack'
import { arrive } from '../../test/arrive'
import { openApp, signedIn, type Start } from '../../test/openApp'
import { login } from '../../test/signedIn'
import { signIn } from '../../test/signIn'
import { useUser } from './login'
import { _get, _post, ask } from './requests'
import { currentUser, kept } from './session'

const LOGIN = 'pages/login/openlogin'
const HOME = 'pages/reindex/reindex'
const FORM = 'pages/set/gywm/gywm'
const route = () => currentPage.value!.entry.path

/** What somebody writes, and who it is about. */
const Form = defineComponent(() => {
  const text = ref('')
  // Not reactive: a guest who signs in still reads '游客' here, which proves that the page was not
  // set up again.
  const user = currentUser()
  return () => [
    h('p', user?.nickName ?? '游客'),
    h('input', {
      'aria-label': '留言',
      value: text.value,
      onInput: (event: Event) => (text.value = (event.target as HTMLInputElement).value),
    }),
    h('button', { onClick: () => ask(_post, 'user.ended/login') }, '提交'),
  ]
})

/**
 * By default the button's request is refused with -1, which brings up the login. A test's own
 * `answers` come later in the spread and so replace that.
 */
async function openForm(start: Start = {}) {
  const { screen, sentTo } = await openApp(FORM, {
    ...start,
    answers: { 'user.ended/login': { code: -1 }, ...start.answers },
    components: { [FORM]: Form, ...start.components },
  })
  const press = (name: string) => screen.getByRole('button', { name, exact: true }).click()
  return { screen, sentTo, press, signIn: (mobile: string) => signIn(screen, mobile), words: screen.getByLabelText('留言') }
}

// The page stays for the same user and for a guest, with its text. For another user it is built
// anew: the text is empty and the new name shows.
test.each([
  { who: 'the same user', stored: signedIn, mobile: login.mobile, keeps: '茶很好', about: '林小满' },
  { who: 'a guest', stored: { identity: '达人' }, mobile: login.mobile, keeps: '茶很好', about: '游客' },
  { who: 'another user', stored: signedIn, mobile: '13800000003', keeps: '', about: '许知夏' },
])('$who who signs in goes on with the page that asked for it', async ({ stored, mobile, keeps, about }) => {
  const { screen, press, signIn, words } = await openForm({ stored })
  await words.fill('茶很好')
  await press('提交')
  await signIn(mobile)
  await expect.element(words).toHaveValue(keeps)
  await expect.element(screen.getByText(about)).toBeVisible()
  expect(kept.text('currentPage')).toBe(FORM)
  expect(openPages().map(({ entry }) => entry.path)).toEqual([HOME, FORM])
})

test('who declines after a login has ended finds no page that shows what was theirs', async () => {
  const { screen, press } = await openForm({ stored: signedIn })
  await press('提交')
  await arrive(LOGIN)
  back()
  // The name was '林小满' when the page was set up, so '游客' can only come from a new set-up.
  await expect.element(screen.getByText('游客')).toBeVisible()
  expect(route()).toBe(FORM)
})

const OWN = 'pages/set/set'
/**
 * The guard asks during set-up, `onLoad` once per page and `onShow` each time the page shows. The
 * last would bring the login up again if declining led back to such a page.
 */
const own = {
  'a guard': () => void useUser(),
  'a request': () => onLoad(() => void ask(_get, 'user.ended/login')),
  'a request each time': () => onShow(() => void ask(_get, 'user.ended/login')),
}
test.each([
  ['a guard', { identity: '达人' }],
  ['a request', { identity: '达人' }],
  ['a request each time', signedIn],
] as const)('who declines leaves the pages that ask for the login by %s', async (by, stored) => {
  const Own = defineComponent(() => {
    own[by]()
    const user = currentUser()
    return () => h('p', `的${user?.nickName}`)
  })
  const { screen, signIn } = await openForm({ stored, components: { [OWN]: Own } })
  open(OWN)
  await arrive(LOGIN)
  back()
  // Not OWN, which lies between the form and the login: declining passes over it.
  await arrive(FORM)
  await expect.element(screen.getByText('游客')).toBeVisible()

  if (by !== 'a guard') return
  // Having declined once doesn't shut the page: opening it again asks once more, and signing in
  // now leads to it.
  open(OWN)
  await signIn(login.mobile)
  await expect.element(screen.getByText('的林小满')).toBeVisible()
})

test('a guest gets back from a tab of users to the one before', async () => {
  const { screen } = await openApp('', { stored: { identity: '达人' } })
  const tap = (name: string) => screen.getByRole('navigation', { name: '主导航' }).getByRole('button', { name }).click()
  await tap('商城')
  // Each of these tabs needs a user. Declining must lead to the mall each time, not to the tab
  // that was declined before.
  for (const tab of ['我的', '消息', '社群']) {
    await tap(tab)
    await arrive(LOGIN)
    await screen.getByRole('button', { name: '返回' }).click()
    await arrive('pages/shoppingMall/recommend')
  }
})

test('a new phone is asked to sign in once, over what a link led to, but not where it is about to', async () => {
  // Nothing is stored and the request succeeds, so the login comes up because the phone is new,
  // not because of a refusal.
  const { press, words } = await openForm({ stored: {}, answers: { 'user.ended/login': { code: 1, data: {} } } })
  await words.fill('茶很好')
  await press('提交')
  await arrive(LOGIN)
  back()
  // The same request again: this time nobody is asked, and the form still holds its text.
  await press('提交')
  await expect.element(words).toHaveValue('茶很好')
  expect(route()).toBe(FORM)

  // This page is itself a step of signing in, so a request from it must not put the login on top.
  await openApp('pages/login/wxLoginBindMobile', { stored: {}, answers: { 'a.b/c': { code: 1, data: {} } } })
  await ask(_post, 'a.b/c')
  expect(route()).toBe('pages/login/wxLoginBindMobile')
})
