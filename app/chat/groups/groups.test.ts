/*
 * Takes groups through their life in the running app: made, joined, renamed, given a notice, and
 * left. phoneOf gives another user's side, which writes and sends requests while the app is open,
 * so that the effects of others can be watched on its pages. Answers set to lost let a request go
 * without its reply, and show that trying again does no double work.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { back, currentPage } from '../../../host/stack'
import { arrive } from '../../../test/arrive'
import { codeOn } from '../../../test/codeOn'
import { lost, openApp, signedIn } from '../../../test/openApp'
import { phoneOf } from '../../../test/otherPhone'
import type { Sent } from '../../../test/phone'
import { useConversations } from '../../shell/messaging/conversations'
import { openGroupChat } from '../../shell/messaging/openChat'

const open = (path: string) => openApp(path, { stored: signedIn })

test('a group is made, gets a member, another name and a notice, and is left', async () => {
  // One lost answer: the first addMember takes it, a later one finds the list empty and gets
  // undefined, which leaves the reply to the back end.
  const losses = [lost]
  const answers = { 'messaging/addMember': () => losses.pop() }
  const { screen } = await openApp('pages_im/index/groups', { stored: signedIn, answers })
  const button = (name: string) => screen.getByRole('button', { name, exact: true })
  // The buttons move when the groups arrive.
  await expect.element(screen.getByText('周末探店达人群')).toBeVisible()
  await button('创建群聊').first().click()
  await expect.element(button('创建群组')).toBeDisabled()
  await screen.getByPlaceholder('请输入群名称').fill('夜跑小队')
  await button('创建群组').click()
  await arrive('pages_im/index/groups')
  await screen.getByRole('button', { name: '夜跑小队' }).click()
  await expect.element(screen.getByText('夜跑小队(1)')).toBeVisible()

  await button('聊天详情').click()
  await button('添加').click()
  await screen.getByPlaceholder('搜索用户手机号').fill('13800000002')
  await userEvent.keyboard('{Enter}')
  // The member was added although the answer got lost, so the second try is told that this person
  // is in the group already.
  await expect.element(screen.getByText('2人', { exact: true })).toBeVisible()
  await button('搜索').click()
  await button('再次提交').click()
  await expect.element(screen.getByText('刚才可能已经成功：该用户已在群里')).toBeVisible()
  history.back()

  await screen.getByRole('button', { name: '群聊名称' }).click()
  // & and # have a meaning of their own in addresses, so a text handed on there without encoding
  // would be cut short.
  await screen.getByPlaceholder('请输入您要修改的群名称').fill('夜跑 & 早餐')
  await button('确认').click()
  await arrive('pages_im/index/group-profile')
  await screen.getByRole('button', { name: '群公告' }).click()
  await screen.getByPlaceholder('请输入公告内容').fill('周三 8 点 #北门 见')
  // What is being written stays when somebody else writes in the group.
  await (await phoneOf('13800000002')).write(`GROUP${currentPage.value!.query.group_id}`, '几点集合？')
  // The notice is published only after the other person's message has reached the app; otherwise
  // the typed text would not have been put to the test.
  await expect.poll(() => useConversations().allConversation[0]!.lastMessage?.messageForShow).toBe('几点集合？')
  await button('立即发布').click()
  await arrive('pages_im/index/group-profile')
  back()
  await expect.element(screen.getByText('夜跑 & 早餐(2)')).toBeVisible()
  await button('群公告').click()
  await expect.element(screen.getByRole('paragraph').filter({ hasText: '周三 8 点 #北门 见' })).toBeVisible()
  back()

  await button('聊天详情').click()
  await button('退出群聊').click()
  await screen.getByRole('button', { name: '确定' }).click()
  await arrive('pages_im/index/index')
  await expect.element(screen.getByText('夜跑 & 早餐')).not.toBeInTheDocument()
})

test('a group whose answer was lost is made once, and its chat tells who has been removed', async () => {
  const { screen, sentTo } = await openApp('pages_im/index/create', {
    stored: signedIn,
    answers: { 'messaging/createGroup': ({ data }: Sent) => (data.name === '夜跑小队' ? lost : undefined) },
  })
  await screen.getByPlaceholder('请输入群名称').fill('夜跑小队')
  // The first press reports a network error, the second success, yet a single request is counted
  // afterwards: the second press settles the matter without creating again.
  for (const answer of ['网络异常，请稍后重试', '创建成功']) {
    await screen.getByRole('button', { name: '创建群组' }).click()
    await expect.element(screen.getByText(answer)).toBeVisible()
  }
  expect(sentTo('messaging/createGroup')).toHaveLength(1)

  const groupID = 'ABCDEFGHIJKLMNOP'
  const zhouye = await phoneOf('13800000002')
  await zhouye.ask('createGroup', { groupID, type: 'public', name: '早餐地图' })
  // Written before the app's user is added, and not counted as unread for them: the number asked
  // for below is 0.
  await zhouye.write(`GROUP${groupID}`, '周六出发')
  await zhouye.ask('addMember', { groupID, userIDList: ['13800000001'] })
  const asked = await (await phoneOf('13800000001')).ask('conversation', { conversationID: `GROUP${groupID}` })
  expect(asked.data).toMatchObject({ unreadCount: 0 })
  openGroupChat(groupID)
  await expect.element(screen.getByPlaceholder('发消息')).toBeVisible()
  // Happens while the chat is open, so the page must react to it without being opened anew.
  await zhouye.ask('removeMembers', { groupID, userIDList: ['13800000001'] })
  await expect.element(screen.getByText('你已不在该群聊中，无法收发消息')).toBeVisible()
})

test('the overview of a group has its members also when the app starts there', async () => {
  // %40 and %23 are @ and #; a bare # would end the query and cut the ID off.
  const { screen } = await open('pages_im/index/members?conversationID=GROUP%40TGS%23TANDIAN01')
  await expect.element(screen.getByRole('button', { name: '许知夏' })).toBeVisible()
})

test('nothing shows of a group that is gone', async () => {
  const { screen, sentTo } = await open('pages_im/index/group-profile?conversationID=GROUPgone')
  // The request must have gone out first; before it, the missing retry button would prove nothing,
  // as elements() doesn't wait.
  await expect.poll(() => sentTo('messaging/conversation')).toHaveLength(1)
  await expect.element(screen.getByText('正在同步数据')).not.toBeInTheDocument()
  expect(screen.getByRole('button', { name: '点击重试' }).elements()).toEqual([])
})

test('who runs a group removes others, but not its owner; plain members change nothing', async () => {
  const { screen } = await open('pages_im/index/index')
  await screen.getByRole('button', { name: '周末探店达人群' }).click()
  await screen.getByRole('button', { name: '聊天详情' }).click()
  const sheet = screen.getByRole('dialog', { name: '选择群成员' })
  // A refusal leaves the sheet open, a removal closes it, so the round for the owner has to close
  // it by hand.
  for (const [name, answer] of [
    ['林小满', '群主不能移除'],
    ['方糖', '操作成功'],
  ] as const) {
    await screen.getByRole('button', { name: '移除' }).click()
    await sheet.getByRole('checkbox', { name }).click()
    await sheet.getByRole('button', { name: '确认' }).click()
    await expect.element(screen.getByText(answer)).toBeVisible()
    // Who was chosen before the sheet was closed isn't removed with the next one.
    if (name === '林小满') await sheet.getByRole('button', { name: '关闭' }).click()
    await expect.element(sheet).not.toBeInTheDocument()
  }
  await expect.element(screen.getByText('9人', { exact: true })).toBeVisible()

  const zhouye = await phoneOf('13800000002')
  const groupID = '@TGS#TANDIAN01'
  for (const [route, data] of [
    ['setGroup', { name: '我的群' }],
    ['removeMembers', { userIDList: ['13800000003'] }],
    ['dismissGroup', {}],
  ] as const) {
    // Sent past the pages as a plain member, to see that the back end itself refuses: code 0 in
    // the three cases.
    expect(await zhouye.ask(route, { groupID, ...data })).toMatchObject({ code: 0 })
  }
})

test('the code of a group lets others in; where the owner is asked, a request waits among the notices', async () => {
  const { screen } = await open('pages_im/index/index')
  await screen.getByRole('button', { name: '秋茶选品小组' }).click()
  await screen.getByRole('button', { name: '聊天详情' }).click()
  await screen.getByRole('button', { name: '群二维码名片' }).click()
  // The code carries the ID with $ in place of #.
  expect(await codeOn(screen.getByAltText('群二维码'))).toBe('@TGS$XUANPIN03')
  back()
  await screen.getByRole('switch').first().click()
  await expect.element(screen.getByText('已开启消息免打扰')).toBeVisible()

  const zhouye = await phoneOf('13800000002')
  await zhouye.ask('joinGroup', { groupID: '@TGS#XUANPIN03', applyMessage: '我会泡茶' })
  back()
  back()
  await expect.element(screen.getByRole('button', { name: '秋茶选品小组' }).getByLabelText('消息免打扰')).toBeVisible()
  await screen.getByRole('button', { name: '系统通知' }).click()
  await expect.element(screen.getByText(/周野 申请加入群聊.*我会泡茶/)).toBeVisible()
  await screen.getByRole('button', { name: '处理' }).first().click()
  await screen.getByRole('button', { name: '同意' }).click()
  await expect.element(screen.getByText('已同意申请')).toBeVisible()
  // Waits until the accepted request is gone; otherwise the next 处理 could still hit it instead of
  // the one to be refused.
  await expect.element(screen.getByText(/我会泡茶/)).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '处理' }).click()
  await screen.getByRole('button', { name: '拒绝' }).click()
  await expect.element(screen.getByText('暂无系统消息')).toBeVisible()
  expect(await zhouye.ask('searchGroup', { groupID: '@TGS#XUANPIN03' })).toMatchObject({ data: { memberCount: 4 } })
})
