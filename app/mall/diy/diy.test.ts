/*
 * Opens pages that are put together from blocks and checks that they show, whatever their data
 * lacks, and that a coupon on them can be received and the page shared. One test builds its own
 * page, the other uses the one that the back end has.
 */
import { expect, test } from 'vitest'
import { openApp, signedIn } from '../../../test/openApp'

/**
 * Wraps blocks in the answer that a page is read from, with empty share texts and no style.
 */
const built = (items: object[]) => ({
  'index/diy': { code: 1, data: { page: { params: { name: '年货节', share_title: '', share_img: '' }, style: {} }, items } },
})

test('blocks show with what they need, whatever else the page holds', async () => {
  const article = {
    article_id: 1,
    article_title: '本地探店指南',
    actual_views: 9,
    create_time: '2026-12-01',
    image: { file_path: '' },
  }
  // The odd blocks come first, so the title and the article show only if none of them stops the
  // page. The type constructor is a name that plain objects inherit, so looking it up in one would
  // find something that is no block.
  const { screen } = await openApp('pages/diy-page/diy-page?page_id=7', {
    answers: built([
      { type: 'product', data: null, style: {} },
      { type: 'imagesingle', data: [{ text: '错名', image_url: '', link_url: '' }], style: {} },
      { type: 'constructor', data: [], style: {} },
      { type: 'title', data: null, style: { text: '课堂' } },
      { type: 'article', data: [article], style: { display: 10 } },
    ]),
  })
  await expect.element(screen.getByRole('heading', { name: '课堂' })).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '本地探店指南' })).toHaveTextContent('9')
  // Both picture addresses are empty, and neither may leave an img behind. The lines before have
  // waited for the blocks, so reading at once is enough.
  expect(screen.getByRole('img').elements()).toEqual([])
})

test('a coupon of a page is received once, and the page is shared with its number', async () => {
  const { screen, sentTo } = await openApp('pages/diy-page/diy-page?page_id=7', { stored: signedIn })
  const coupon = screen.getByRole('listitem').filter({ hasText: '新人红包' })
  await expect.element(coupon).toHaveTextContent('¥10新人红包')
  await coupon.getByRole('button', { name: '立即领取' }).click()
  await expect.element(coupon).toHaveTextContent('已领取')
  expect(sentTo('user.coupon/receive').map(({ data }) => data.coupon_id)).toEqual(['801'])

  await screen.getByRole('button', { name: '分享', exact: true }).click()
  await screen.getByRole('button', { name: '微信好友' }).click()
  const weChat = screen.getByRole('dialog').filter({ hasText: '客户端未安装' })
  // The shared path has to keep page_id, or whoever opens it would not get this page.
  await expect.element(weChat).toHaveTextContent('/pages/diy-page/diy-page?page_id=7')
  await weChat.getByText('发送').click()
})
