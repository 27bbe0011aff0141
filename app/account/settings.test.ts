/*
 * Checks what the settings, consent and agreement pages do for the user. Logging out has to clear
 * the session, the storage and the cookies and lead to the influencers' home. Consent is kept once
 * it is given, and documents are shown only if they can be loaded as such; otherwise the page says
 * so.
 */
import { expect, test } from 'vitest'
import { defineComponent, h } from 'vue'
import { open } from '../../host/navigate'
import { currentPage } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import { currentUser, kept } from '../shell/session'

test('logging out asks first, then leaves nothing of the user', async () => {
  // Reads the name once at setup and not on each drawing. It can show 未登录 only if the tab is built
  // anew after the log-out.
  const myTab = defineComponent(() => {
    const name = currentUser()?.nickName ?? '未登录'
    return () => h('p', name)
  })
  const { screen } = await openApp('pages/remy/remy', { stored: signedIn, components: { 'pages/remy/remy': myTab } })
  await expect.element(screen.getByText(signedIn.curUserInfo.nickName)).toBeVisible()
  // The cookie and the shop token lie outside what kept is asked for here, and still have to go.
  document.cookie = 'supplier=x; path=/'
  localStorage.setItem('shopToken', 'x')
  open('pages/set/set')
  await screen.getByText('退出登录').click()
  await screen.getByRole('button', { name: '取消' }).click()
  expect(kept.text('token')).toBe(signedIn.token)

  await screen.getByText('退出登录').click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('未登录')).toBeVisible()
  expect(screen.getByText(signedIn.curUserInfo.nickName).query()).toBeNull()
  // Nothing at all may remain, neither a key in the storage nor a cookie.
  expect([Object.keys(localStorage), document.cookie]).toEqual([[], ''])
})

test('a merchant who logs out is back at the influencers’ home', async () => {
  const { screen, sentTo } = await openApp('pages/set/set', { stored: { ...signedIn, identity: '商家' } })
  // Whoever still waits for the chats to be signed in asks for a login.
  await expect.poll(() => sentTo('messaging/blacklist')).toHaveLength(1)
  await screen.getByText('退出登录').click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '商城' })).toBeVisible()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/reindex')
})

test('consent is given after reading, and kept', async () => {
  // Does nothing until the request for the addresses arrives, then releases its answer.
  let comes = () => {}
  const { screen } = await openApp('pages/privacy/privacy', {
    answers: {
      'agreement/service': () => new Response('', { status: 404 }),
      'user.userapple/policy': (_, say) => new Promise(done => (comes = () => done(say()))),
    },
  })
  const read = (name: string) => screen.getByRole('button', { name }).click()
  // Pressed while the address is still unknown; the text has to appear once it is told.
  await read('《隐私政策》')
  // Where it lies is told only now.
  comes()
  await expect.element(screen.getByText(/我们只收集/)).toBeVisible()
  const done = screen.getByRole('button', { name: '我已阅读' })
  await done.click()
  await expect.element(done).not.toBeInTheDocument()
  await read('《服务协议》')
  await expect.element(screen.getByText('加载失败')).toBeVisible()
  // A document that failed to load cannot be confirmed as read.
  expect(done.query()).toBeNull()
  await screen.getByRole('button', { name: '同意并接受' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/reindex/reindex')
  expect(kept.text('firstEnter')).toBe('1')
})

// The first address leads to a document; a data address and an empty one both end in the message.
test.each([
  ['/api/agreement/service', /欢迎使用/],
  ['data:text/html,x', '内容没有加载出来'],
  ['', '内容没有加载出来'],
])('the agreement at "%s"', async (url, text) => {
  const { screen } = await openApp(`pages/index/agreement?url=${url}&navBarTitle=会员服务协议`)
  await expect.element(screen.getByRole('heading', { name: '会员服务协议' })).toBeVisible()
  await expect.element(screen.getByText(text)).toBeVisible()
})

test('an agreement on another host is asked for without headers of ours, which it would have to allow; an upload is none', async () => {
  const { screen, sentTo } = await openApp('pages/index/agreement?url=https://terms.example/terms.html', {
    answers: {
      'terms.html': () => new Response('<p>请先阅读本条款</p>', { headers: { 'content-type': 'application/xhtml+xml' } }),
    },
  })
  await expect.element(screen.getByText('请先阅读本条款')).toBeVisible()
  await expect.element(screen.getByText('以下内容来自 terms.example')).toBeVisible()
  // Headers of our own would make the browser ask the other host for permission first, and a host
  // that does not grant it would leave the page empty.
  expect([...sentTo('terms.html')[0]!.headers.keys()]).toEqual([])

  const body = new FormData()
  // The name says picture while the type and the content are HTML. Opened by the address that the
  // upload got, it must not be shown as an agreement.
  body.set('iFile', new File(['<p>平台公告</p>'], '公告.png', { type: 'text/html' }))
  const stored = await (await fetch('/index.php/api/file.upload/image', { method: 'POST', body })).json()
  open('pages/index/agreement', { url: stored.data.file_path })
  await expect.element(screen.getByText('内容没有加载出来')).toBeVisible()
})
