import { expect, test } from 'vitest'
import { render } from 'vitest-browser-vue'
import { defineComponent, h } from 'vue'
import { openSheet } from '../test/openSheet'
import ListFoot from './ListFoot.vue'
import './theme.css'
import { usePagedList, useWholeList, type ListPage, type PagedList } from './usePagedList'
import { useRecord } from './useRecord'

/** Time enough for the browser to tell what is in view. */
const settled = () => new Promise(done => setTimeout(done, 100))

type Answer = ListPage<string> | undefined

/** A list of rows higher than the screen, unless they are short, and the requests it has sent, answered by the test. */
function openList() {
  const asked: { page: number; held: number; answer: (page: Answer) => void }[] = []
  let list!: PagedList<string>
  const screen = render(
    defineComponent(() => {
      list = usePagedList<string>(
        row => row[0],
        (page, held) => new Promise<Answer>(answer => asked.push({ page, held, answer })),
      )
      list.restart()
      return () => [
        ...list.rows.map(row => h('p', { style: `height: ${row === 'short' ? 20 : 130}vh` }, row)),
        h(ListFoot, { list }),
      ]
    }),
  )
  const request = (number: number) =>
    expect
      .poll(() => asked.length)
      .toBe(number)
      .then(() => asked[number - 1]!)
  return { screen, list, asked, request }
}

test('a list goes on until the screen is full, then when its foot comes near', async () => {
  const { screen, list, asked, request } = openList()
  ;(await request(1)).answer({ rows: ['short'], more: true })
  ;(await request(2)).answer({ rows: ['a'], more: true })
  await expect.element(screen.getByText('a')).toBeInTheDocument()
  // What it lies in scrolls sideways at a tap on a tab.
  screen.container.dispatchEvent(new Event('scroll'))
  await settled()
  expect(asked).toHaveLength(2)

  // Who scrolls finds the next page there before they reach it.
  window.scrollTo(0, 1)
  expect(await request(3)).toMatchObject({ page: 3, held: 2 })
  asked[2]!.answer({ rows: ['b', 'c'], more: true })
  await expect.element(screen.getByText('c')).toBeInTheDocument()
  await settled()
  expect(asked).toHaveLength(3)

  window.scrollTo(0, document.body.scrollHeight)
  ;(await request(4)).answer(undefined)
  await expect.element(screen.getByRole('button', { name: '点击重试' })).toBeVisible()
  window.scrollTo(0, 0)
  await settled()
  window.scrollTo(0, document.body.scrollHeight)
  expect(await request(5)).toMatchObject({ page: 4, held: 4 })
  asked[4]!.answer({ rows: ['d'], more: false })
  await expect.element(screen.getByText('没有更多了')).toBeVisible()

  // A refresh that fails brings no further page.
  list.refresh()
  ;(await request(6)).answer(undefined)
  await settled()
  expect(list.status).toBe('end')
})

test.each([
  ['then', true],
  ['before', false],
])('a list that fails, as a record in its place does, is not asked again by a foot that is drawn %s', async (_, late) => {
  let asked = 0
  const screen = render(
    defineComponent(() => {
      const list = usePagedList<string>(
        row => row,
        () => Promise.resolve(asked++ ? undefined : { rows: {} as [], more: false }),
      )
      list.restart()
      return () => (late && list.status === 'loading' ? '…' : h(ListFoot, { list }))
    }),
  )
  await expect.element(screen.getByRole('button', { name: '点击重试' })).toBeVisible()
  await settled()
  expect(asked).toBe(1)
  await screen.getByRole('button').click()
  expect(asked).toBe(2)
})

test('who tries again gets whatever else is missing on the page, once, and nothing that is there', async () => {
  const asked: string[] = []
  /** Comes from the second time on, unless it is there at once. */
  const answer = (what: string, at = 2) => {
    asked.push(what)
    return Promise.resolve(asked.filter(one => one === what).length < at ? undefined : [what])
  }
  const page = defineComponent(() => {
    const list = useWholeList(String, () => answer('商品'))
    const records = [useRecord(() => answer('分类')), useRecord(() => answer('菜单', 1))]
    for (const { refresh } of records) void refresh()
    void list.restart()
    return () => [
      h(
        'p',
        records.map(({ data }) => data),
      ),
      h(ListFoot, { list }),
    ]
  })
  const screen = openSheet(() => h(page))
  await screen.getByRole('button', { name: '点击重试' }).click()
  await expect.element(screen.getByText('分类菜单')).toBeVisible()
  expect(asked).toEqual(['分类', '菜单', '商品', '商品', '分类'])
})

test('a refresh keeps the place: rows beyond the first page stay until theirs has come again', async () => {
  const { list, asked, request } = openList()
  const page = async (number: number, rows: string[], more = true) => {
    ;(await request(number)).answer({ rows, more })
    await expect.poll(() => list.rows).toEqual(expect.arrayContaining(rows))
  }
  await page(1, ['a1', 'b1'])
  window.scrollTo(0, 1)
  await page(2, ['c1', 'd1'])
  void list.next()
  await page(3, ['e1', 'f1'])

  // A new row "n" has moved the others on, and "d" is gone.
  void list.refresh()
  await page(4, ['n2', 'a2'])
  expect(list.rows).toEqual(['n2', 'a2', 'c1', 'd1', 'e1', 'f1'])
  // Without an answer they stay, and the list goes on from there.
  ;(await request(5)).answer(undefined)
  await expect.poll(() => list.status).toBe('failed')
  void list.next()
  await page(6, ['b2', 'c2'])
  expect(list.rows).toEqual(['n2', 'a2', 'b2', 'c2', 'e1', 'f1'])
  // Between two answers "c" moved on once more.
  await page(7, ['c3', 'e3'], false)
  expect(list.rows).toEqual(['n2', 'a2', 'b2', 'c3', 'e3'])
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 3, 1, 2, 2, 3])
  expect(list.status).toBe('end')

  // At the top there is no place to keep.
  list.reach(2)
  void list.refresh()
  await page(8, ['n4', 'a4'])
  expect(list.rows).toEqual(['n4', 'a4'])
})

test('an answer to a former filter is dropped, and only the new first page is asked', async () => {
  const { screen, list, asked, request } = openList()
  await request(1)
  list.next()
  list.restart()
  await request(2)
  asked[1]!.answer({ rows: [], more: true })
  await expect.element(screen.getByText('暂无数据')).toBeVisible()
  asked[0]!.answer({ rows: ['old'], more: true })
  await settled()
  expect(list).toMatchObject({ rows: [], status: 'end' })
})
