/*
 * Opens the app with a bare component in place of the product page that shows just the share
 * sheet, and taps its 朋友圈 button. The back end's answer to settings/appShare decides which link
 * goes out and to whom, and the dialog has to name both.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { openApp, signedIn } from '../../test/openApp'
import AppShare from './AppShare.vue'

const appParams = { title: '龙井新茶', summary: '明前特级', path: '/pages/product/detail/detail?product_id=7', image: '/tea.png' }
const GoodsPage = defineComponent(() => {
  const isAppShare = ref(true)
  return () => h(AppShare, { isAppShare: isAppShare.value, appParams, onClose: () => (isAppShare.value = false) })
})

const open_site = 'https://m.example.com'
const inviting = { type: 3, bind_type: 2, down_url: 'https://example.com/app' }
// Type picks the kind of link. Within type 3, bind_type 1 gives down_url as it stands, and 2 an
// invitation with the user's id as referee_id. Type 2 goes to a chat although 朋友圈 was tapped.
test.each<[string, object, string, string]>([
  ['the page itself', { type: 1, open_site }, '朋友圈', `${open_site}${appParams.path}`],
  ['the download', { ...inviting, bind_type: 1 }, '朋友圈', inviting.down_url],
  ['an invitation by the user', inviting, '朋友圈', `/api/user.useropen/invite?app_id=10001&referee_id=${signedIn.user_id}`],
  [
    'a mini-program, which only a chat takes',
    { type: 2, gh_id: 'gh_1', web_url: open_site },
    '微信好友',
    `小程序 gh_1 ${appParams.path}`,
  ],
])('a page shares %s', async (_, appshare, target, link) => {
  const { screen } = await openApp('pages/product/detail/detail', {
    stored: signedIn,
    components: { 'pages/product/detail/detail': GoodsPage },
    answers: { 'settings/appShare': { code: 1, data: { appshare, logo: '/logo.png' } } },
  })
  await screen.getByRole('button', { name: '朋友圈' }).click()
  const weChat = screen.getByRole('dialog').filter({ hasText: '客户端未安装' })
  await expect.element(weChat).toHaveTextContent(link)
  await expect.element(weChat).toHaveTextContent(target)
  await weChat.getByText('发送').click()
})
