/*
 * Opens the community's pages as a signed-in user and checks following, own spaces, drafts and
 * deletions, both on the screen and in the requests that went out. A test may replace the answer
 * of single routes, either with a fixed object or with a function that decides anew for each
 * request, so that a route can fail or dawdle while the test runs. `renewedLate` builds such a
 * function to bring in an outdated list after the user has changed something. What one page
 * changes must also show on the pages that were opened before it, which is why tests go to another
 * page and come back.
 */
import { expect, test } from 'vitest'
import { open } from '../../../host/navigate'
import { back } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { lost, openApp, signedIn, type Start } from '../../../test/openApp'
import type { Sent } from '../../../test/phone'

/**
 * Tests that need another session or further stored records call `openApp` themselves.
 */
const openPage = (path: string, answers?: Start['answers']) => openApp(path, { stored: signedIn, answers })
const me = signedIn.curUserInfo.user_id
/**
 * `isFocus` is text, since it travels in the page's address, where a boolean would become text
 * anyway.
 */
const other = { Uid: 1005, uni_id: 'cloud-1005', nickname: '沈青禾', isFocus: 'false' }
/**
 * The cast only satisfies the types: URLSearchParams turns numbers into text and encodes the
 * Chinese names. `{ Uid: 1002 }` gives `pages/vdplay/member?Uid=1002`.
 */
const memberOf = (query: Record<string, string | number>) =>
  `pages/vdplay/member?${new URLSearchParams(query as Record<string, string>)}`

/** Holds a cover as long as a finger that means it. */
async function hold(cover: Element) {
  // Both events share one point, so the finger rests and doesn't drag. They bubble, so a listener
  // on an element around the cover hears them too.
  const at = { bubbles: true, clientX: 50, clientY: 400 }
  cover.dispatchEvent(new PointerEvent('pointerdown', at))
  // Without this pause the two events would amount to a tap.
  await new Promise(done => setTimeout(done, 600))
  cover.dispatchEvent(new PointerEvent('pointerup', at))
}

/** A list that is renewed for who comes back to its page: what the back end says then is on its way until `come`. */
function renewedLate(isMeant: (data: Record<string, unknown>) => boolean) {
  let held = 0
  // The first load of the page has to pass unhindered; only what is asked after the return is
  // held.
  let isBack = false
  let release = () => {}
  // A promise runs its executor at once, so `release` is the real resolver before anybody can call
  // it.
  const gate = new Promise<void>(resolve => (release = resolve))
  return {
    async answer({ data }: Sent, say: () => Promise<Response>) {
      // Returning nothing leaves the request to its usual answer.
      if (!isMeant(data) || !isBack) return
      // The back end has to answer before the gate is waited for. That fixes the list as it was
      // before the test's change, though the page gets it afterwards. The other way round the list
      // would already be up to date, and the test would prove nothing.
      const said = await say()
      held++
      await gate
      return said
    },
    async leaveAndComeBack() {
      open('pages/vdplay/my-praise')
      await arrive('pages/vdplay/my-praise')
      // Set between arriving on the other page and going back, so the request that the return sets
      // off is the one held.
      isBack = true
      back()
      // Going on earlier could let the test's change reach the back end before the old list was
      // read.
      await expect.poll(() => held).toBeGreaterThan(0)
    },
    /** The page has drawn it then. */
    async come() {
      // A promise stays resolved, so a second call only waits, and requests made later pass the
      // gate directly.
      release()
      await new Promise(done => setTimeout(done, 200))
    },
  }
}

test('who is followed from their space stands among the follows, until they are taken out there', async () => {
  const { screen, sentTo } = await openPage(memberOf(other))
  await expect.element(screen.getByRole('tab', { name: '作品 3' })).toBeVisible()
  await screen.getByRole('button', { name: '关注' }).click()
  await expect.element(screen.getByText('关注成功')).toBeVisible()
  // They follow the user as well.
  await expect.element(screen.getByRole('button', { name: '已互关' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '私信' })).toBeVisible()

  open('pages/vdplay/my-focus')
  await arrive('pages/vdplay/my-focus')
  const name = screen.getByText('沈青禾').last()
  await expect.element(name).toBeVisible()
  await screen.getByRole('button', { name: '互相关注' }).first().click()
  await screen.getByRole('button', { name: '确定' }).click()
  await expect.element(screen.getByText('取消关注').last()).toBeVisible()
  await expect.element(screen.getByRole('main', { name: '关注' }).getByText('沈青禾')).not.toBeInTheDocument()
  // The follow was sent as 0 and taken back as -1, once each and in this order.
  expect(sentTo('cloud/userdbset').map(({ data }) => data.type)).toEqual([0, -1])
  // The space below was left showing a mutual follow; it must offer to follow again, though the
  // change was made on another page.
  back()
  await expect.element(screen.getByRole('button', { name: '关注', exact: true })).toBeVisible()
})

// "before" brings the old list in while the dialog is open, so the page redraws under a pending
// question. "after" brings it in once the unfollowing has succeeded, when the list still names the
// person.
test.each(['before', 'after'])('who is unfollowed stays away where an older list comes %s that is confirmed', async when => {
  const list = renewedLate(({ action }) => action === 'focus/list')
  const { screen, sentTo } = await openPage('pages/vdplay/my-focus', { 'cloud/show': list.answer })
  const row = screen.getByRole('main', { name: '关注' }).getByText('周野')
  await expect.element(row).toBeVisible()
  await list.leaveAndComeBack()
  // The button is sought from the name's parent, so it belongs to this row and no other.
  await row.element().parentElement!.querySelector('button')!.click()
  const confirm = screen.getByRole('button', { name: '确定' })
  await expect.element(confirm).toBeVisible()
  if (when === 'before') await list.come()
  await confirm.click()
  await expect.element(screen.getByText('取消关注').last()).toBeVisible()
  // In the "before" case the gate is open already, and this is just time for a redraw.
  await list.come()
  await expect.element(row).not.toBeInTheDocument()
  expect(sentTo('cloud/userdbset').map(({ data }) => data.type)).toEqual([-1])
})

test('a space knows whom the user follows already, whatever led there', async () => {
  // The address claims that they aren't followed; the page has to show what is really the case.
  const { screen } = await openPage(memberOf({ Uid: 1002, isFocus: 'false' }))
  await expect.element(screen.getByRole('button', { name: '已互关' })).toBeVisible()
})

test('whether fans are followed back is asked for all of them at once, and a tap follows one back', async () => {
  const { screen, sentTo } = await openPage('pages/vdplay/my-fans')
  // `exact` matters: the label for a mutual follow contains this one, and a loose match would
  // count both kinds.
  const back = screen.getByRole('button', { name: '关注', exact: true })
  const mutual = screen.getByRole('button', { name: '互相关注' })
  await expect.poll(() => [back.length, mutual.length]).toEqual([2, 3])
  // Five fans are listed, yet one request covers them.
  expect(sentTo('cloud/collection/qx_friends')).toHaveLength(1)
  await back.first().click()
  await expect.element(screen.getByText('关注成功')).toBeVisible()
  // Read without polling: once the message shows, one fan must have moved from the first count to
  // the second, from 2 and 3 to 1 and 4.
  expect([back.length, mutual.length]).toEqual([1, 4])
})

test('a follow that could not be stored is taken back', async () => {
  // The request does get an answer here, but `code: 0` in it means failure.
  const { screen } = await openPage(memberOf(other), { 'cloud/userdbset': { code: 0, msg: '' } })
  await screen.getByRole('button', { name: '关注' }).click()
  await expect.element(screen.getByText('操作失败')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '关注' })).toBeVisible()
})

test.each([
  ['my', {}],
  ['my-fans', {}],
  ['nearby', {}],
  // A session that ended leaves the user's record.
  ['my-praise', { ...signedIn, token: '' }],
])('who is not signed in gets from %s to the login', async (name, stored) => {
  // The first three rows store neither user nor token. The last has a user with an empty token,
  // which is the second half of the condition in `useUser`.
  await openApp(`pages/vdplay/${name}`, { stored: { identity: '达人', ...stored } })
  await arrive('pages/login/openlogin')
})

test('an address that names nobody says so, and asks for nobody', async () => {
  const { screen, sentTo } = await openPage('pages/vdplay/member')
  await expect.element(screen.getByText('没有找到这个用户')).toBeVisible()
  // With no `Uid`, `useCounts` returns before it sends anything.
  expect(sentTo('cloud/show')).toEqual([])
})

test('a space stays in sight where its sums come empty', async () => {
  // `totalsIn` has to cope with an object that lacks all three records. The income comes from
  // another route, so it keeps its figure.
  const { screen } = await openPage('pages/vdplay/my', { 'cloud/show': { code: 1, msg: '', data: {} } })
  await expect.element(screen.getByRole('tab', { name: '作品 5' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '粉丝：0' })).toBeVisible()
  await screen.getByRole('button', { name: '金币收入：1280' }).click()
  await arrive('pages/live/goldFlow')
})

test('who opened their space without a network gets what stands above the videos with them', async () => {
  let isOffline = true
  // Evaluated at each request, so flipping `isOffline` brings the routes back without opening the
  // app again.
  const answer = () => (isOffline ? lost : undefined)
  const routes = ['cloud/show', 'cloud/collection/qx_vdList', 'gift.gift/get']
  const { screen } = await openPage('pages/vdplay/my', Object.fromEntries(routes.map(route => [route, answer])))
  const again = screen.getByRole('tabpanel', { name: '作品' }).getByRole('button', { name: '点击重试' })
  await expect.element(again).toBeVisible()
  // Time for all of it to fail.
  await new Promise(done => setTimeout(done, 300))
  isOffline = false
  // The button belongs to the videos, but this one tap must also renew the counts and the income
  // above them.
  await again.click()
  await expect.element(screen.getByRole('button', { name: '粉丝：5' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '金币收入：1280' })).toBeVisible()
})

test('a tab that was emptied says so; one that never held a video has no number', async () => {
  const none = { code: 1, msg: '', data: [] }
  // The phone remembers one favourite from earlier, and the back end now has none: that tab shows
  // 0. For drafts there is neither a copy nor an answer with rows, so no number appears.
  const { screen } = await openApp('pages/vdplay/my', {
    stored: { ...signedIn, [`my_${me}2`]: [{ _id: 'gone', vdInfo: {} }] },
    answers: { 'cloud/collection/qx_collect': none, 'cloud/collection/qx_vdList': none },
  })
  await expect.element(screen.getByRole('tab', { name: '收藏 0' })).toBeVisible()
  // `exact` keeps a label with a number behind it from passing.
  await expect.element(screen.getByRole('tab', { name: '草稿', exact: true })).toBeVisible()
})

test('who visits a space sees no drafts', async () => {
  const { screen } = await openPage(memberOf({ Uid: me }))
  // Waiting for the count first shows that the space has loaded; otherwise the missing draft below
  // would prove nothing. The visited space is even the user's own.
  await expect.element(screen.getByRole('tab', { name: '作品 5' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: /直播间灯光/ })).not.toBeInTheDocument()
})

test('an own work is deleted by holding it, and a draft opens in the player', async () => {
  const { screen, sentTo } = await openPage('pages/vdplay/find')
  // Narrowed to the community's panel, because the same video also has a cover in the user's
  // space.
  const inCommunity = screen.getByRole('tabpanel', { name: '全部' }).getByRole('button', { name: /新手直播第一周/ })
  await expect.element(inCommunity).toBeVisible()
  open('pages/vdplay/my')
  const tab = (name: string) => screen.getByRole('tab', { name })
  const work = screen.getByRole('tabpanel', { name: '作品' }).getByRole('button', { name: /新手直播第一周/ })
  await expect.element(tab('作品 5')).toBeVisible()
  await hold(work.element())
  await expect.element(screen.getByText('确定删除当前视频吗？')).toBeVisible()
  await screen.getByRole('button', { name: '确 定' }).click()
  await expect.element(screen.getByText('删除成功')).toBeVisible()
  await expect.element(tab('作品 4')).toBeVisible()
  await expect.element(work).not.toBeInTheDocument()
  // The community's list was loaded before the deletion and has to drop the video as well.
  await expect.element(inCommunity).not.toBeInTheDocument()
  // The odd spellings are the field names as they are sent. The comparison also fixes the length:
  // one request, no more.
  expect(sentTo('cloud/userdbset').map(({ data }) => data)).toMatchObject([{ dotpye: 'removvdieo', tpye: 0 }])

  await tab('草稿 2').click()
  await screen.getByRole('button', { name: /直播间灯光/ }).click()
  await arrive('pages/vdplay/vdlistapp', { title: '我发布的作品' })
  await expect.element(screen.getByRole('region', { name: /直播间灯光/ })).toBeInViewport()
})

test('a work that was deleted stays away where an older list comes later', async () => {
  // Only the list of published works is held back; drafts are asked for with `edit` 1 and pass.
  const list = renewedLate(({ where }) => (where as { edit?: number }).edit === 0)
  const { screen } = await openPage('pages/vdplay/my', { 'cloud/collection/qx_vdList': list.answer })
  const works = screen.getByRole('tab', { name: /^作品/ })
  await expect.element(works).toHaveTextContent('5')
  await list.leaveAndComeBack()
  await hold(
    screen
      .getByRole('tabpanel', { name: '作品' })
      .getByRole('button', { name: /新手直播第一周/ })
      .element(),
  )
  await screen.getByRole('button', { name: '确 定' }).click()
  await expect.element(screen.getByText('删除成功')).toBeVisible()
  await list.come()
  // The late list still has five works; the deleted one must be kept out of it.
  await expect.element(works).toHaveTextContent('4')
})

test('only its author can delete a video or read a draft, and only its owner reads an account', async () => {
  await openPage('pages/vdplay/my')
  // Speaks to the back end directly, past the pages, which wouldn't offer these requests at all.
  const ask = async (route: string, data: object, token = signedIn.token) => {
    const sent = {
      method: 'POST',
      headers: { 'content-type': 'application/json', token },
      body: JSON.stringify(data),
    }
    return (await (await fetch(`/cloud/${route}`, sent)).json()) as { code: number; data: unknown }
  }
  const rowsOf = (_id: number) => ask('collection/qx_account', { where: { _id } })
  // The refusal sits in the inner `data.code`, not in the outer one.
  expect(await ask('userdbset', { dotpye: 'removvdieo', tpye: 0, vdoc: 'video30' })).toMatchObject({ data: { code: 0 } })
  // One that they like themselves: that goes with it.
  await ask('userdbset', { dotpye: 'removvdieo', tpye: 0, vdoc: 'video5' })
  expect(await ask('show', { action: 'my/count', data: { Uid: me } })).toMatchObject({ data: { praise: { total: 4 } } })
  // Left out, `token` is undefined here, which makes `ask` fall back to the signed-in user's.
  const drafts = (token?: string) => ask('collection/qx_vdList', { where: { edit: 1 } }, token)
  expect(await drafts()).toMatchObject({ data: [{}, {}] })
  // Somebody else gets an empty list, not an error.
  expect(await drafts('token-13800000002')).toMatchObject({ code: 1, data: [] })
  expect(await rowsOf(me)).toMatchObject({ code: 1 })
  expect(await rowsOf(1002)).toMatchObject({ code: 0, data: null })
})
