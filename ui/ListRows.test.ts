/*
 * Mounts the list in a real browser and judges it by measured positions and by the number of drawn
 * elements. The first test scrolls down, hides the list and goes back up, comparing each stop with
 * what was seen there before; the others cover a row that throws and rows of a given height.
 */
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-vue'
import { h, onErrorCaptured } from 'vue'
import ListRows from './ListRows.vue'
import './theme.css'

/**
 * Heights run from 40 to 160 pixels and repeat every seven rows, so a guess from one row is wrong
 * for others: row 6 has 160, row 7 has 40 again.
 */
const rows = Array.from({ length: 400 }, (_, id) => ({ id, height: 40 + (id % 7) * 20 }))

test('a long list draws what is near, and each row keeps its place', async () => {
  const { container } = await render(() =>
    h('div', { style: 'height: 600px; overflow-y: auto' }, [
      h(
        ListRows<(typeof rows)[number]>,
        { list: { rows, idOf: row => row.id }, class: 'gap-2 grid-cols-2' },
        { default: ({ row }: { row: (typeof rows)[number] }) => h('p', { style: `height: ${row.height}px` }, `${row.id}`) },
      ),
    ]),
  )
  const scroller = container.firstElementChild as HTMLElement
  const drawn = () => [...scroller.querySelectorAll('p')]
  /** The rows in view, by their text. */
  const places = () =>
    drawn().flatMap(row => {
      const { top, bottom } = row.getBoundingClientRect()
      return bottom > 0 && top < 600 ? { row: row.textContent, top, bottom } : []
    })
  // The view is 600 pixels high; the last ten may be a gap between rows. With no row in view the
  // maximum is -Infinity, so the poll goes on.
  const filled = () => expect.poll(() => Math.max(...places().map(({ bottom }) => bottom))).toBeGreaterThan(590)

  // Places by scroll position, from 0 to 8500 in steps of 500. The positions looked up later must
  // be among these steps.
  const seen = new Map<number, ReturnType<typeof places>>()
  for (let top = 0; top < 9000; top += 500) {
    scroller.scrollTop = top
    await filled()
    seen.set(top, places())
    expect(drawn().length).toBeLessThan(120)
  }
  expect(drawn()[0]!.textContent).not.toBe('0')

  // A page under another one has no size.
  scroller.style.display = 'none'
  await new Promise(done => setTimeout(done, 100))
  scroller.style.display = ''
  scroller.scrollTop = 8500
  // Read at once, without polling: the heights measured before must have outlived the hiding.
  expect(places()).toEqual(seen.get(8500))

  for (const top of [4000, 0]) {
    scroller.scrollTop = top
    await expect.poll(places).toEqual(seen.get(top))
  }
})

test('a row that cannot be drawn is missing alone', async () => {
  const rows: { id: number; user?: { name: string } }[] = [
    { id: 1, user: { name: '周野' } },
    { id: 2 },
    { id: 3, user: { name: '林溪' } },
  ]
  // Returning false keeps the error from travelling further up, where it would fail the test.
  const failed = vi.fn(() => false)
  const { container } = await render({
    setup() {
      onErrorCaptured(failed)
      const draw = ({ row }: { row: (typeof rows)[number] }) => h('p', row.user!.name)
      return () => h(ListRows<(typeof rows)[number]>, { list: { rows, idOf: row => row.id } }, { default: draw })
    },
  })
  expect([...container.querySelectorAll('p')].map(row => row.textContent)).toEqual(['周野', '林溪'])
  // A second call would mean that the broken row was drawn again.
  expect(failed).toHaveBeenCalledTimes(1)
})

test('rows whose height is known take their room before they are drawn', async () => {
  const { container } = await render(() =>
    h(
      ListRows<(typeof rows)[number]>,
      { list: { rows: rows.slice(0, 100), idOf: row => row.id }, rowHeight: 64 },
      { default: () => h('p', { style: 'height: 64px' }) },
    ),
  )
  expect(container.querySelectorAll('p').length).toBeLessThan(100)
  // 100 rows of 64 pixels make 6400, though fewer than 100 are drawn.
  expect(container.firstElementChild!.clientHeight).toBe(6400)
})
