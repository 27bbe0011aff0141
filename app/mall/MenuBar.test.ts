/*
 * Puts the menu bar in the place of the article page, answers `index/nav` with three links, and
 * checks which link is marked as current and where another one leads.
 */
import { expect, test } from 'vitest'
import { currentPage } from '../../host/stack'
import { openApp, signedIn } from '../../test/openApp'
import MenuBar from './MenuBar.vue'

test("the back end's menu marks the page and leads on", async () => {
  const list = [
    { text: '规则', link_url: '/pages/article/detail/detail?id=1' },
    { text: '帮助', link_url: '/pages/article/detail/detail?id=2' },
    { text: '我的', link_url: '/pages/remy/remy' },
  ]
  const { screen } = await openApp('pages/article/detail/detail?id=2', {
    stored: signedIn,
    components: { 'pages/article/detail/detail': MenuBar },
    answers: { 'index/nav': { code: 1, data: { vars: { data: { list } } } } },
  })
  await expect.element(screen.getByRole('button', { name: '帮助' })).toHaveAttribute('aria-current', 'page')
  // This link has the same path and differs only in `id`, so a mark set by path alone would show
  // up here.
  await expect.element(screen.getByRole('button', { name: '规则' })).not.toHaveAttribute('aria-current')
  await screen.getByRole('navigation', { name: '菜单' }).getByRole('button', { name: '我的' }).click()
  expect(currentPage.value!.entry.path).toBe('pages/remy/remy')
})
