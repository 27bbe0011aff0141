/*
 * Drives the video page as a user would, with clicks, text and scrolling, and checks both what the
 * screen shows and what was sent to the cloud. openShared starts the app signed in at one seeded
 * video; where other videos or a restart are needed, openApp is called directly. Handlers in
 * `answers` delay or replace the reply to one kind of request, and `sentTo` lists the requests
 * made.
 */
import { expect, test } from 'vitest'
import { seeded } from '../../../backend/app/video/videoSeeds'
import { arrive } from '../../../test/arrive'
import { openApp, signedIn, type Start } from '../../../test/openApp'
import { payOutside, watchOutside } from '../../../test/outside'
import { cloudSend, queryCloud } from '../../shell/cloud/cloud'
import { handedOver } from '../../shell/cloud/handOver'
import { kept } from '../../shell/session'
import './SharedVideoPage.vue'
import { recordTips } from './tips'

/**
 * Counted from the end of the seeds, so with 40 of them it is video37. The name 早餐摊 that the tests
 * look for has to belong to this seed.
 */
const vdoc = `video${seeded.length - 3}`

async function openShared(answers: Start['answers'] = {}) {
  const app = await openApp(`pages/vdplay/index?vdoc=${vdoc}`, { stored: signedIn, answers })
  const { screen } = app
  const shown = screen.getByRole('region', { name: /早餐摊/ })
  await expect.element(shown).toBeInViewport()
  return { ...app, button: (name: string) => shown.getByRole('button', { name, exact: true }) }
}

test('the shared video comes first; it is liked, and an answer lies in the thread of its comment', async () => {
  // Assigned at once, since a promise runs its function right away. Until store() is called the
  // reply to a new comment hangs; later comments meet a promise that is already fulfilled and pass
  // without delay.
  let store!: () => void
  const storing = new Promise<void>(resolve => (store = resolve))
  const { screen, button, sentTo } = await openShared({
    'cloud/userdbset': ({ data }) => (data.dotpye === 'addpl' ? storing : undefined),
  })
  const like = button('点赞')
  await expect.element(like).toHaveTextContent('3402')
  await like.click()
  await expect.element(like).toHaveTextContent('3403')
  await expect.element(like).toHaveAttribute('aria-pressed', 'true')

  await button('评论').click()
  await expect.element(screen.getByRole('heading', { name: '3条评论' })).toBeVisible()
  const thread = screen.getByRole('listitem').filter({ hasText: '新手也能看懂' })
  await expect.element(thread.getByText(/^@/)).toBeVisible()
  await thread.getByRole('button', { name: '回复' }).click()
  await screen.getByPlaceholder(/^回复 @/).fill('谢谢喜欢')
  await screen.getByRole('button', { name: '发送' }).click()
  await expect.element(thread).toHaveTextContent('谢谢喜欢')
  // The element itself, because a locator would find a redrawn row just as well. Only this can
  // tell at the end that the row was kept.
  const row = thread.getByText('谢谢喜欢').element()
  // The list is read again before it has been stored.
  await screen.getByRole('button', { name: '关闭' }).click()
  await button('评论').click()
  // One reading for each time the comments were opened. The second has to be sent before store(),
  // or the list could already contain the new answer.
  await expect.poll(() => sentTo('cloud/collection/qx_vdcomment')).toHaveLength(2)
  store()
  await expect.element(button('评论')).toHaveTextContent('4')
  await thread.getByRole('button', { name: '回复' }).last().click()
  await screen.getByPlaceholder(/^回复 @/).fill('下次再来')
  await screen.getByRole('button', { name: '发送' }).click()
  await expect.element(button('评论')).toHaveTextContent('5')
  await expect.element(thread).toHaveTextContent('下次再来')
  // The row that was tapped meanwhile is still the same.
  expect(row.isConnected).toBe(true)
  // A locator searches again at each use: it finds 收藏了 now, and the user's own comment once that
  // stands on top.
  const first = screen.getByRole('listitem').first()
  await expect.element(first).toHaveTextContent('收藏了')
  await screen.getByRole('textbox', { name: '评论内容' }).fill('周末一起去')
  await screen.getByRole('button', { name: '发送' }).click()
  // Once the list has been read again its writer still finds it there.
  await expect.element(first.getByRole('button', { name: '回复' })).toBeVisible()
  await expect.element(first).toHaveTextContent('周末一起去')
  // The like went first, so the second request is the first answer. Its p_id names the comment
  // whose thread it belongs to.
  const [, sent] = sentTo('userdbset').concat(sentTo('cloud/userdbset'))
  expect(sent!.data).toMatchObject({ dotpye: 'addpl', plData: { p_id: `${vdoc}-1`, be_commented_nickname: expect.any(String) } })
})

test('what is written to the next video answers nobody at the one before', async () => {
  const { screen, button, sentTo } = await openShared()
  await button('评论').click()
  await screen.getByRole('button', { name: '回复' }).first().click()
  await screen.getByPlaceholder(/^回复 @/).fill('谢谢喜欢')
  await screen.getByRole('button', { name: '关闭' }).click()
  const list = document.querySelector('.swipe-list')!
  list.scrollBy({ top: list.clientHeight, behavior: 'instant' })
  await expect.element(screen.getByRole('region', { name: /早餐摊/ })).not.toBeInViewport()
  await screen.getByRole('button', { name: '评论', exact: true }).last().click()
  await screen.getByRole('textbox', { name: '评论内容' }).fill('周末一起去')
  await screen.getByRole('button', { name: '发送' }).click()
  // An empty p_id marks a comment that answers no other; the answer begun at the video before
  // would have carried an id.
  await expect.poll(() => sentTo('cloud/userdbset').at(-1)?.data.plData).toMatchObject({ p_id: '' })
})

test('a tip stays open while it is being prepared, and is recorded once it is paid', async () => {
  const opened = watchOutside()
  let isBroken = false
  const { screen, button, sentTo } = await openShared({
    async 'cloud/wxpay'() {
      // Goes back while the payment is still being prepared. The reply waits for popstate, so that
      // has happened before the payment page can open.
      history.back()
      await new Promise(resolve => addEventListener('popstate', resolve, { once: true }))
    },
    'cloud/orderSet': () => (isBroken ? { code: 0, msg: '', data: null } : undefined),
  })
  await button('打赏').click()
  await screen.getByLabelText('留言').fill('早起辛苦了')
  const pay = screen.getByRole('button', { name: '红包打赏' })
  await pay.click()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  // The user's word records nothing, and keeps them from nothing.
  await pay.click()
  await screen.getByRole('button', { name: '已完成付款' }).click()
  await expect.element(screen.getByText('还没有收到付款，请稍后再试')).toBeVisible()
  await pay.click()
  await screen.getByRole('button', { name: '还没有，去付款' }).click()
  await expect.poll(() => opened.mock.calls).toHaveLength(2)
  isBroken = true
  // The claim of having paid has already sent some, so only what comes after this counts. Two
  // payment pages were opened, hence two tips are open and two more requests follow.
  const tries = sentTo('cloud/orderSet').length
  await payOutside(opened)
  // Either of the two may have been paid.
  await expect.poll(() => sentTo('cloud/orderSet')).toHaveLength(tries + 2)
  isBroken = false
  await pay.click()
  await expect.element(screen.getByText('打赏成功')).toBeVisible()
  await expect.element(button('打赏')).toHaveTextContent('990')
  expect(opened).toHaveBeenCalledTimes(2)
  // The author reads what was written to them.
  kept.set('token', 'token-13800000002')
  const received = await queryCloud('qx_record', { where: { receiveUID: 1002 } })
  // toMatchObject wants arrays of equal length, so this also shows that the unpaid one of the two
  // tips left no record.
  expect(received).toMatchObject([{ hbcost: 990, dstitle: '早起辛苦了' }])
  // What somebody else has paid is no tip of theirs.
  const { outTradeNo } = sentTo('cloud/orderSet').at(-1)!.data
  expect(await cloudSend('orderSet', { outTradeNo, vdoc })).toMatchObject({ envelope: { code: 0 } })
})

test('who pays a tip while they are asked about it has tipped, and needn’t answer', async () => {
  const opened = watchOutside()
  const { screen, button } = await openShared()
  await button('打赏').click()
  const pay = screen.getByRole('button', { name: '红包打赏' })
  await pay.click()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)
  await pay.click()
  const question = screen.getByText('刚才的付款完成了吗？')
  // Has to be seen before the payment; otherwise its absence afterwards would prove nothing.
  await expect.element(question).toBeVisible()
  await payOutside(opened)
  await expect.element(question).not.toBeInTheDocument()
  await expect.element(button('打赏')).toHaveTextContent('990')
  await expect.element(screen.getByText('打赏成功')).toBeVisible()
})

test('a tip that was paid while the phone ended the app is recorded as its payer opens the videos again', async () => {
  const opened = watchOutside()
  const { screen, button } = await openShared()
  await button('打赏').click()
  await screen.getByRole('button', { name: '红包打赏' }).click()
  await expect.poll(() => opened.mock.calls).toHaveLength(1)

  // Any orderSet would succeed with this, so where nothing is recorded it is because nothing was
  // sent.
  const answers = { 'cloud/orderSet': { code: 1, data: { code: 1, msg: '打赏成功' } } }
  const openAgain = async (user_id: number) => {
    const stored = { ...signedIn, curUserInfo: { ...signedIn.curUserInfo, user_id } }
    const { sentTo } = await openApp('pages/vdplay/index', { stored, answers, restarts: true })
    await expect.element(screen.getByRole('button', { name: '打赏' }).first()).toBeVisible()
    return sentTo
  }
  const recordsNothing = async (user_id: number) => {
    const sentTo = await openAgain(user_id)
    // The phone's store has told by then whose tips are open.
    await recordTips()
    expect(sentTo('cloud/orderSet')).toEqual([])
  }
  const payer = signedIn.curUserInfo.user_id
  // The order matters. Somebody else comes first, while the tip is still open; then the payer, for
  // whom it is recorded and taken from the store; then the payer again, for whom nothing is left
  // to send.
  await recordsNothing(1002)
  await openAgain(payer)
  await expect.element(screen.getByText('打赏成功')).toBeVisible()
  await recordsNothing(payer)
})

test('a shared video comes before one that was published earlier, also for who has been to its author', async () => {
  // A second claim to the first place, set before the app opens; the vdoc in the address has to
  // win over it.
  handedOver.tempvdoc = 'video30'
  const { screen, button } = await openShared()
  await button('周野').click()
  await arrive('pages/index/index')
  history.back()
  await arrive('pages/vdplay/index')
  // Time for another list to take its place.
  await new Promise(done => setTimeout(done, 300))
  await expect.element(screen.getByRole('region', { name: /早餐摊/ })).toBeInViewport()
})

test('nobody tips themselves; after the last video the list begins anew', async () => {
  const few = ['一', '二', '三', '四', '五'].map((vdtitle, at) => ({
    _id: `own${at}`,
    userInfo: { uni_id: '', Uid: signedIn.curUserInfo.user_id, avatar: '', nickname: '' },
    vdInfo: { VID: at, vdtitle: `第${vdtitle}个`, playurl: '', vdposter: '', vduser: '', vdmode: 'sp' },
    adInfo: { showad: 0 },
    praise: 0,
    collect: 0,
  }))
  const { screen } = await openApp('pages/vdplay/index', {
    stored: signedIn,
    answers: { 'cloud/getvdList': ({ data }) => ({ code: 1, data: Number(data.pageindex) ? [] : few }) },
  })
  await screen.getByRole('button', { name: '打赏' }).first().click()
  await expect.element(screen.getByText('不能给自己打赏')).toBeVisible()
  const list = () => document.querySelector('.swipe-list')!
  for (const title of ['一', '二', '三', '四', '五', '一', '二']) {
    await expect.element(screen.getByRole('region', { name: `第${title}个` })).toBeInViewport()
    // The next one may still be on its way.
    await expect.poll(() => list().scrollHeight - list().scrollTop).toBeGreaterThan(list().clientHeight)
    // Scrolling stops at the end of the content, hence the wait above. With a height of 800,
    // content of 4000 and scrollTop at 3200, what remains is 800, which isn't more than the
    // height, so it waits until another video is added.
    list().scrollBy({ top: list().clientHeight, behavior: 'instant' })
  }
})
