/*
 * Puts twelve tabs under a 200px header, taps their titles, and checks where the page is scrolled
 * to after each change and how many panels are left in the document.
 */
import { expect, test } from 'vitest'
import { h } from 'vue'
import { openApp } from '../test/openApp'
import SwipeTabs from './SwipeTabs.vue'

const PAGE = 'pages/userinfo/agreement'
const tabs = Array.from({ length: 12 }, (_, at) => ({ title: `类${at + 1}` }))
const Page = () =>
  h('div', [
    h('header', { style: 'height: 200px' }),
    h(
      SwipeTabs<(typeof tabs)[number]>,
      { tabs },
      {
        default: ({ tab }: { tab: (typeof tabs)[number] }) => h('p', { style: 'height: 3000px' }, `${tab.title}的内容`),
      },
    ),
  ])

test('of many tabs only the last ones and their neighbours are there, and the head stays as it was', async () => {
  const { screen } = await openApp(PAGE, { components: { [PAGE]: Page } })
  const scroller = () => document.querySelector('.host-page:not([inert]) .host-scroller')!
  // Waits until the contents are in view, so that a scroll position read next belongs to the
  // chosen tab.
  const choose = async (title: string) => {
    await screen.getByRole('tab', { name: title, exact: true }).click()
    await expect.element(screen.getByText(`${title}的内容`)).toBeInViewport()
  }
  await choose('类2')
  expect(scroller().scrollTop).toBe(0)
  // Well past the header, so that 类3 starting at 200 and 类2 coming back to 1000 can be told apart.
  scroller().scrollTop = 1000
  await choose('类3')
  // Its beginning, under the titles at the top.
  expect(scroller().scrollTop).toBe(200)
  await choose('类2')
  expect(scroller().scrollTop).toBe(1000)
  // Goes through 类4 to 类12 before the panels are counted.
  for (const { title } of tabs.slice(3)) await choose(title)
  expect(document.querySelectorAll('[role=tabpanel] p').length).toBeLessThanOrEqual(5)
})
