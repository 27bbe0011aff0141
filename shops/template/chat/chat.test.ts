/*
 * Talks to a running chat server through the chat page and checks what the customer sees, also
 * when the connection fails. The replaced `WebSocket` reads the shared `line` whenever it connects
 * or sends, so a test breaks the connection by setting `line` once the status shows that the chat
 * is up. `line` outlives a test: two of its states end by themselves after one message, while "is
 * dead after" lasts until the test sets it back.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { currentPage } from '../../../host/stack'
import { openShop, signedInAtShops } from '../../../test/openShop'

// The chat server is the real one, beside the server that these tests come from. Only the line to it can break.
let line: 'whole' | 'swallows' | 'breaks after' | 'is dead after' = 'whole'
// `extends` is evaluated before the assignment, so the class still builds on the browser's own
// WebSocket. It has to be in place before a chat opens.
window.WebSocket = class extends WebSocket {
  constructor(address: string | URL) {
    // While the line is dead, new connections go to another address, so attempts to reconnect miss
    // the chat server.
    super(line === 'is dead after' ? 'ws://localhost:9' : address)
  }
  send(data: string) {
    // Only frames that carry a chat message break the line; whatever else the connection sends
    // passes.
    const breaks = line !== 'whole' && data.includes('["message"')
    // With "breaks after" the server gets the message and only then loses the line; in the other
    // two cases it never sees it.
    if (!breaks || line === 'breaks after') super.send(data)
    if (!breaks) return
    // One break is enough here: the next connection is whole again and can bring the message and
    // its reply.
    if (line !== 'is dead after') line = 'whole'
    this.close()
  }
}

const openChat = async (shop: 'shop' | 'takeaway' | 'pet' = 'shop', answers = {}) => {
  const opened = await openShop(shop, 'pages/chat/index', { stored: signedInAtShops, answers })
  const { screen } = opened
  const input = screen.getByPlaceholder('请输入你要咨询的问题')
  return {
    ...opened,
    input,
    status: screen.getByRole('status'),
    // Emoji are pictures and add nothing to these texts.
    texts: () =>
      screen
        .getByRole('article')
        .elements()
        .map(message => message.textContent.trim()),
    async write(text: string) {
      await input.fill(text)
      await screen.getByRole('button', { name: '发送', exact: true }).click()
    },
  }
}

test('the customer taps a question, writes with emoji and reads what was said before', async () => {
  const { screen, status, texts, input, write } = await openChat()
  await expect.element(status).toHaveTextContent('小语')
  await screen.getByRole('button', { name: '能开发票吗？' }).click()
  await expect.poll(() => texts().at(-1)).toContain('发货后会发到您的邮箱')

  await screen.getByRole('button', { name: '表情' }).click()
  await screen.getByRole('button', { name: '[玫瑰]' }).click()
  await expect.element(input).toHaveValue('[玫瑰]')
  // `fill` replaces the emoji picked before. The `<b>` has to show as typed, the known name
  // becomes a picture and the unknown [别的] stays text.
  await write('1<b>2，谢谢[玫瑰]和[别的]')
  await expect
    .element(screen.getByRole('article').filter({ hasText: '1<b>2，谢谢和[别的]' }).getByRole('img', { name: '[玫瑰]' }))
    .toBeVisible()

  await expect.element(screen.getByText(/还有货吗/)).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '查看更多' }).click()
  await expect.element(screen.getByText(/还有货吗/)).toBeInTheDocument()
})

test('a goods, an order and a picture are picked and shown', async () => {
  // The name also matches a button called 查看更多, so the last one is taken.
  const { screen, texts } = await openChat()
  const more = screen.getByRole('button', { name: '更多' }).last()
  await more.click()
  await screen.getByRole('button', { name: '商品', exact: true }).click()
  await screen.getByRole('dialog').getByRole('button', { name: '桂花乌龙茶包' }).click()
  await expect.poll(() => texts().at(-1)).toContain('这款现在有货')
  await more.click()
  await screen.getByRole('button', { name: '订单', exact: true }).click()
  await screen.getByRole('dialog').getByRole('button').nth(1).click()
  await expect.poll(() => texts().at(-1)).toContain('已经查到这笔订单')
  await more.click()
  await userEvent.upload(screen.getByLabelText('上传图片'), new File(['x'], 'cup.png', { type: 'image/png' }))
  await expect.poll(() => texts().at(-1)).toContain('图片收到了')
  await screen.getByRole('article').getByRole('button', { name: '桂花乌龙茶包' }).last().click()
  expect(currentPage.value!.address).toBe('/pages/goods/index?id=102')
})

test.each(['swallows', 'breaks after'] as const)('a line that %s a message loses none and doubles none', async way => {
  const { status, texts, write } = await openChat('takeaway')
  await expect.element(status).toHaveTextContent('小语')
  // A chat with another shop has begun in another tab.
  localStorage.setItem('socketUserToken', 'pet-chat-1001')
  // Naming the way keeps the two runs apart, so that the count below can't include the other one's
  // message.
  const text = `在吗，线路${way}`
  line = way
  await write(text)
  // The reply takes longer than the line holds: it comes by the next one.
  await expect.poll(() => texts().slice(-2)).toEqual([text, expect.stringContaining('收到')])
  // A swallowed message has to be sent again; one that had arrived before the break must not
  // appear twice.
  expect(texts().filter(other => other === text)).toHaveLength(1)
})

test('a refused message says so, and nothing is sent once the service has ended', async () => {
  const { screen, status, texts, write } = await openChat('pet')
  await expect.element(status).toHaveTextContent('小语')
  await write('长'.repeat(301))
  await expect.element(screen.getByRole('img', { name: '发送失败' })).toBeVisible()
  await expect.element(screen.getByText('消息太长了')).toBeVisible()
  await write('再见')
  await expect.element(status).toHaveTextContent('客服服务结束')
  await write('还有一件事')
  await expect.element(screen.getByText('当前服务已结束')).toBeVisible()
  // What is written after the end isn't even added to the list, unlike a refused message, which
  // stays with its mark.
  expect(texts().at(-1)).toBe('再见')
})

test('after the last attempt that the shop allows, what waits has failed until the customer connects anew', async () => {
  // A single attempt after a short delay, so that the chat soon gives up.
  const chat = { chat_domain: '/shop', reconnectionAttempts: 1, reconnectionDelay: 50, transports: ['websocket'] }
  const { screen, status, texts, write } = await openChat('shop', {
    'app.init': { error: 0, data: { template: { home: {} }, chat } },
  })
  await expect.element(status).toHaveTextContent('小语')
  line = 'is dead after'
  await write('有人吗')
  await expect.element(status).toHaveTextContent('网络已断开，请检查网络后刷新重试')
  await expect.element(screen.getByRole('img', { name: '发送失败' })).toBeVisible()
  await write('喂')
  await expect.element(screen.getByText('您已掉线！请返回重试')).toBeVisible()
  line = 'whole'
  await status.getByRole('button', { name: '刷新' }).click()
  // The message that had failed goes out by the new connection. 喂, written while offline, is not
  // among the last two: it was turned down at once and doesn't wait.
  await expect.poll(() => texts().slice(-2)).toEqual(['有人吗', expect.stringContaining('收到')])
  await expect.element(status).toHaveTextContent('小语')
})
