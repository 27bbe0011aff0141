import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import RichText from './RichText.vue'

test('outside HTML neither acts nor leaves its box, and its links open outside', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const screen = render(RichText, {
    props: {
      html: `<p style="position:fixed;bottom:0;pointer-events:none">文字</p>
        <img src="x" onerror="alert(1)"><form><input></form><script>alert(1)</script><a href="javascript:alert(1)">坏</a><a href="https://example.com/a">好</a>`,
    },
  })
  const box = screen.container.querySelector('.rich-text')!
  expect(box.querySelector('script, form, input, [onerror], [href^=javascript]')).toBeNull()
  // Long descriptions are pictures, most of them below the screen.
  expect(box.querySelector('img')).toHaveAttribute('loading', 'lazy')
  expect(screen.getByText('文字').element().getBoundingClientRect().bottom).toBeLessThanOrEqual(
    box.getBoundingClientRect().bottom,
  )
  await screen.getByText('坏').click()
  await screen.getByText('好').click()
  expect(open.mock.calls.map(([address]) => address)).toEqual(['https://example.com/a'])
})
