/*
 * Renders outside HTML in a real browser and judges it by measured boxes, visible text and calls
 * of window.open. All tests but the first go through `draw`, whose container is 300 pixels wide;
 * the expected sizes follow from that width. Pictures are inline SVGs of a known size, or have an
 * address that brings none.
 */
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import RichText from './RichText.vue'
import './theme.css'

test('outside HTML neither acts nor leaves its box, and its links open outside', async () => {
  // Nothing really opens, and the addresses asked for can be read afterwards.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const screen = render(RichText, {
    props: {
      html: `<p style="position:fixed;bottom:0;pointer-events:none">文字</p>
        <img src="x" onerror="alert(1)"><form><input></form><script>alert(1)</script><a href="javascript:alert(1)">坏</a><a href="https://example.com/a">好</a>`,
    },
  })
  const box = screen.container.querySelector('.rich-text')!
  expect(box.querySelector('script, form, input, [onerror], [href^=javascript]')).toBeNull()
  expect(screen.getByText('文字').element().getBoundingClientRect().bottom).toBeLessThanOrEqual(
    box.getBoundingClientRect().bottom,
  )
  // This tap must leave no call at all: the list below holds the address of the other link alone.
  await screen.getByText('坏').click()
  await screen.getByText('好').click()
  expect(open.mock.calls.map(([address]) => address)).toEqual(['https://example.com/a'])
})

const picture = (width: number, height: number) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"/>`)}`

function draw(html: string) {
  const { container } = render(RichText, { props: { html } })
  container.style.width = '300px'
  const all = (selector: string) => [...container.querySelectorAll<HTMLElement>(`.rich-text ${selector}`)]
  const boxes = (selector: string) => all(selector).map(element => element.getBoundingClientRect())
  return { box: container.querySelector<HTMLElement>('.rich-text')!, all, boxes }
}

test('what editors lay out for a desk can be read on a phone', async () => {
  const cells = (count: number) =>
    `<tr>${'<td nowrap style="width:200px;white-space:nowrap">阿克苏苹果礼盒</td>'.repeat(count)}</tr>`
  const { box, all, boxes } = draw(`
    <section style="width:677px;min-width:677px;height:20px;white-space:nowrap">${'西湖边的老店'.repeat(9)}</section>
    <section style="white-space:pre">甲\n乙：${'请问什么时候发货'.repeat(9)}</section>
    <p style="text-indent:2em">看<img src="${picture(20, 20)}">图</p>
    <p style="margin:5px 0"><img data-src="${picture(750, 300)}">&nbsp;</p>
    <p>&nbsp;</p>
    <p style="margin:5px 0;text-indent:2em"><img src="${picture(750, 300)}" style="vertical-align:baseline"></p>
    <table style="width:900px;table-layout:fixed">${cells(8)}</table>
    <table style="width:120px;table-layout:fixed">${cells(2)}</table>`)
  // The small picture keeps its 20 pixels; those of 750 by 300 shrink to the width of 300, which
  // makes them 120 high. The first of these has its address in data-src only.
  await expect.poll(() => boxes('img').map(({ height }) => Math.round(height))).toEqual([20, 120, 120])

  const [shop, chat] = boxes('section')
  // 54 characters can't fit on one line of 300 pixels, so the text must wrap and the box outgrow
  // its fixed height of 20.
  expect(shop!.height).toBeGreaterThan(60)
  // A box that kept its 20 pixels would let its text run into the next section.
  expect(chat!.top).toBeGreaterThanOrEqual(shop!.bottom)
  expect(all('section')[1]!.innerText).toMatch(/^甲\n乙/)
  // A picture within a line stays there: on a line of its own, the paragraph would be higher.
  expect(boxes('p')[0]!.height).toBeLessThan(40)
  const [, upper, lower] = boxes('img')
  // Margins, the blank paragraph between and the space below a baseline must all go, so that
  // slices of one long picture meet to within half a pixel.
  expect(lower!.top).toBeCloseTo(upper!.bottom, 0)

  const [wide, narrow] = all('table')
  // Eight wide columns scroll inside their table, while the box around it stays at 300.
  expect(wide!.scrollWidth).toBeGreaterThan(wide!.clientWidth)
  expect(boxes('td')[0]!.width).toBeGreaterThan(60)
  // A table narrower than the phone is stretched from 120 to the full width.
  expect(narrow!.offsetWidth).toBe(300)
  expect(box.scrollWidth).toBe(300)
  // A height of zero hides something on purpose, so it is kept, unlike the 20 above.
  expect(draw('<p style="height:0;overflow:hidden">模板</p>').boxes('p')[0]!.height).toBe(0)
})

test('pictures keep their places until they come or fail, and wait for what is more urgent', async () => {
  const one = '<section><section style="display:inline-block"><img style="width:100%" src="/none"></section></section>'
  const { all, boxes } = draw(one.repeat(60))
  // The order counts: a browser may start loading as soon as src is set, so the other attributes
  // have to come before it.
  expect(all('img')[0]!.outerHTML).toMatch(/loading="lazy" fetchpriority="low".* src=/)
  // Each waiting picture holds 0.6 of the window's width. In a window of 400 pixels that is 240,
  // so the last of 60 starts at 59 × 240 = 14160.
  expect(boxes('img').at(-1)!.top).toBeCloseTo(59 * 0.6 * innerWidth, 0)
  await expect.poll(() => boxes('img')[0]!.height).toBeLessThan(40)
  const sized = draw('<img src="/none" width="750" height="1000"><img width="750" height="1000">')
  // Neither a stated size nor a missing address may keep the room of a picture that won't come.
  await expect.poll(() => Math.max(...sized.boxes('img').map(({ height }) => height))).toBeLessThan(40)
})

// Each case gives a name, the HTML and the text to be seen. Escaped markup counts as HTML in the
// first case, but a typed tag or a bracketed name has to stay readable as text.
test.each([
  [
    'escaped HTML',
    '&lt;p title=&quot;a&quot;&gt;满 200&lt;/p&gt;&lt;img src=x onerror=alert(1)&gt;&lt;p&gt;减 30&lt;/p&gt;',
    '满 200\n减 30',
  ],
  ['lines of plain text', '满300<500可用\r\n周末&lt;通用', '满300<500可用\n周末<通用'],
  ['what somebody typed', '&#60;p>满 200&#60;/p>', '<p>满 200</p>'],
  ['a name in brackets', '&lt;A套餐&gt;满 200', '<A套餐>满 200'],
  [
    'a form whose fields have names of its own',
    '<p>满 200</p><p><img></p><p>&nbsp;</p><form><input name="querySelector"><input name="style"><input name="style"></form>',
    '满 200',
  ],
])('%s shows as it is meant', (_, html, text) => {
  const { box } = draw(html)
  // Runs of line breaks count as one, since the space between paragraphs doesn't matter here.
  expect(box.innerText.replace(/\n+/g, '\n').trim()).toBe(text)
  expect(box.querySelector('[onerror]')).toBeNull()
})

test('a text full of open brackets doesn’t stop the phone', () => {
  const start = performance.now()
  // 300,000 characters without a closing bracket: a search that runs to the end from each bracket
  // would take quadratic time.
  draw('<a'.repeat(150_000))
  expect(performance.now() - start).toBeLessThan(3000)
})
