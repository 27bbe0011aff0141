/*
 * Checks how friends are sorted under letters, then works the contact and search pages in the
 * running app. A search is started by a keypress with keyCode 13 sent to the field after it is
 * filled. A person found can be chatted with directly; a group is entered or, where its owner must
 * agree, only applied for.
 */
import { expect, test } from 'vitest'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn } from '../../../test/openApp'
import { letterOf, sectionsOf } from './letters'

test('names stand under the letters of their readings', () => {
  const names = { 陈一诺: 'C', 周野: 'Z', 啊: 'A', 昂: 'A', 许知夏: 'X', momo: 'M', '8号店': '#', 鹅: 'E', 王: 'W' }
  expect(Object.keys(names).map(letterOf)).toEqual(Object.values(names))
  const friend = (userID: string, nick: string) => ({ userID, profile: { userID, nick, avatar: '' } })
  // User 1 comes twice: the later entry wins but keeps the earlier place, so 郑野 stands before 赵
  // and 周野 is gone. The friend with an empty nick goes by the number 138 and so falls under #.
  const sections = sectionsOf([friend('1', '周野'), friend('2', '陈'), friend('3', '赵'), friend('1', '郑野'), friend('138', '')])
  expect(sections.map(({ key, friendList }) => key + friendList.map(({ profile }) => profile.nick).join())).toEqual([
    '#',
    'C陈',
    'Z郑野,赵',
  ])
})

test('a person is found by their number and chatted with', async () => {
  const { screen } = await openApp('pages_im/index/contact', { stored: signedIn })
  await screen.getByRole('button', { name: '添加好友' }).click()
  const field = screen.getByPlaceholder('请输入用户名称')
  await field.fill('13900000000')
  field.element().dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13, bubbles: true }))
  await expect.element(screen.getByText('未找到该用户')).toBeVisible()
  await field.fill('13800000003')
  field.element().dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13, bubbles: true }))
  await screen.getByRole('button', { name: '发起会话' }).click()
  await arrive('pages_im/index/chat', { toAccount: '许知夏' })
})

test('of two searches the later one counts, whichever answer comes first', async () => {
  let arrive = () => {}
  // Holds back the answer for the first number until arrive is called; the second search is
  // answered meanwhile.
  const late = new Promise<void>(resolve => (arrive = resolve))
  const { screen, sentTo } = await openApp('pages_im/index/search?type=user', {
    stored: signedIn,
    answers: { 'messaging/users': ({ data }) => (String(data.userIDList) === '13900000000' ? late : undefined) },
  })
  const field = screen.getByPlaceholder('请输入用户名称')
  for (const [at, id] of ['13900000000', '13800000003'].entries()) {
    await field.fill(id)
    field.element().dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13, bubbles: true }))
    // Each search must have gone out before the field is filled again, or the two might not
    // overlap as the test needs.
    await expect.poll(() => sentTo('messaging/users')).toHaveLength(at + 1)
  }
  await expect.element(screen.getByRole('button', { name: '发起会话' })).toBeVisible()
  arrive()
  // The late answer gets time to show its 未找到该用户; checked at once, the absence would prove
  // nothing.
  await new Promise(done => setTimeout(done, 100))
  await expect.element(screen.getByText('未找到该用户')).not.toBeInTheDocument()
  await expect.element(screen.getByRole('heading', { name: '许知夏' })).toBeVisible()
})

const waiting = { 'messaging/joinGroup': { code: 1, data: { isWaiting: true } } }
test.each([
  ['@TGS#TANDIAN01', '进入群聊', {}],
  ['@TGS#CHIHUO02', '申请加群', {}],
  ['@TGS#CHIHUO02', '申请加群', waiting],
])('the group %s is found and entered by "%s", unless its owner must agree first', async (id, button, answers) => {
  const { screen } = await openApp('pages_im/index/search', { stored: signedIn, answers })
  const field = screen.getByPlaceholder('请输入群名称')
  // The whole search is repeated until just one such button is there, so an early search without a
  // result doesn't fail the test.
  await expect
    .poll(async () => {
      await field.fill(id)
      field.element().dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13, bubbles: true }))
      return screen.getByRole('button', { name: button }).elements().length
    })
    .toBe(1)
  await screen.getByRole('button', { name: button }).click()
  if (answers === waiting) await expect.element(screen.getByText('已申请加群，请等待群主同意')).toBeVisible()
  else await arrive('pages_im/index/chat', { type: 'GROUP' })
})

test('a line parts each friend from the next one', async () => {
  const friends = [...'王王王王王王王周周周周周周周'].map((name, at) => ({ userID: `${at}`, profile: { nick: name + at } }))
  const { screen } = await openApp('pages_im/index/contact', {
    stored: signedIn,
    answers: { 'messaging/friends': { code: 1, data: friends } },
  })
  const rows = screen.getByRole('button', { name: /王|周/ })
  await expect.poll(() => rows.elements()).toHaveLength(14)
  const lines = rows.elements().map(row => getComputedStyle(row, '::after').display)
  // Fourteen rows have thirteen lines. The seventh, last under W, has one too, so a line also
  // parts two letters.
  expect(lines).toEqual([...Array<string>(13).fill('block'), 'none'])
})
