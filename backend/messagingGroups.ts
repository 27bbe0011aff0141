/*
 * Answers requests about chat groups through a table from method and action to handler. Each
 * request finds its group in the book, is checked against the caller's role where that matters,
 * and changes the group object in place, so the handlers share what the book holds. New members,
 * names and announcements go out as a tip, which writes into the group's chat and passes the group
 * lists on, while notices go to single people. Joining can take two requests: joinGroup leaves a
 * message with the owner, and handleApplication settles it later.
 */
import { done, refused, type Answer } from './kit.ts'
import type { Tell } from './messaging.ts'
import type { Message, MessageBook } from './messagingBook.ts'
import { joinRequest, type Group, type GroupType } from './messagingSeeds.ts'

/** Groups of instant messaging: who is in them and who may do what. */
export function messagingGroups(
  book: MessageBook,
  say: (said: Parameters<MessageBook['add']>[0]) => Message,
  tell: Tell,
): Record<string, Answer> {
  const tellGroups = () => tell('groups', book.groupsOf)
  const nameOf = (userID: string) => book.profileOf(book.peerOf(userID)!).nick

  const tip = ({ groupID }: Group, text: string) => {
    say({ type: 'tip', payload: { text }, to: groupID })
    tellGroups()
  }
  const notify = (to: string, text: string) => say({ type: 'notice', payload: { operationType: 2, text }, to })

  // Also true for somebody who isn't in the group, as undefined differs from 'member'. Ask it only
  // once ownGroup has found the group for this user.
  const runs = (group: Group, userID: string) => book.memberOf(group, userID)?.role !== 'member'
  // Throws for a group without an owner. createGroup sets the first one and quitGroup hands the
  // role on.
  const ownerOf = ({ members }: Group) => members.find(({ role }) => role === 'owner')!.userID

  // Doesn't look for duplicates: callers check memberOf first, or the user would be listed twice.
  function letIn(group: Group, userID: string, text: string) {
    group.members.push({ userID, role: 'member' })
    tip(group, text)
  }

  /** For a group that the user is in. */
  const inGroup =
    (run: (group: Group, userID: string, data: Record<string, string>) => unknown): Answer =>
    ({ me, data }) => {
      const group = book.ownGroup(data.groupID, me.mobile)
      return group ? run(group, me.mobile, data) : refused('群组不存在')
    }

  return {
    'POST searchGroup': ({ me, data }) => {
      const group = book.groupWith(data.groupID)
      if (!group) return refused('群组不存在')
      if (group.type === 'work') return { code: 10007, msg: '讨论组类型群组不允许申请加群', data: null }
      return done(book.profileOfGroup(group, me.mobile))
    },
    'POST joinGroup': ({ me, data }) => {
      const group = book.groupWith(data.groupID)
      if (!group) return refused('群组不存在')
      // Comes before the test of the type, so a member of a 'work' group gets a plain success too.
      if (book.memberOf(group, me.mobile)) return done()
      if (group.type === 'work') return refused('该群不允许申请加入')
      const profile = book.profileOf(me)
      // Where the owner is asked, nobody is added yet. `to` stands after the spread so that it is
      // surely the owner, and handleApplication looks for the message under that id.
      if (group.asksOwner) say({ ...joinRequest(profile, group, data.applyMessage!), to: ownerOf(group) })
      else letIn(group, me.mobile, `${profile.nick} 加入了群聊`)
      return done()
    },
    'POST handleApplication': ({ me, data }) => {
      const notice = book.messages.find(({ ID, to, type }) => ID === data.ID && to === me.mobile && type === 'notice')
      const { groupID, applicant } = (notice?.payload ?? {}) as Record<string, string>
      const group = book.ownGroup(groupID, me.mobile)
      if (!notice || notice.isGone || !group || !runs(group, me.mobile)) return refused('该申请已处理')
      notice.isGone = true
      const agreed = data.handleAction === 'Agree'
      // The applicant may have been added by a member in the meantime; then only the notice goes
      // out. Any action but 'Agree' counts as a refusal.
      if (agreed && !book.memberOf(group, applicant!)) letIn(group, applicant!, `${nameOf(applicant!)} 加入了群聊`)
      notify(applicant!, `群聊“${group.name}”${agreed ? '通过' : '拒绝'}了你的加群申请：${data.handleMessage}`)
      return done()
    },
    'POST createGroup': ({ me, data }) => {
      const { groupID, name } = data as Record<'groupID' | 'name', string>
      if (!name.trim()) return refused('群名称不能为空')
      if (book.groupWith(groupID)) return refused('群组已存在')
      const members: Group['members'] = [{ userID: me.mobile, role: 'owner' }]
      const group = { groupID, name, type: data.type as GroupType, avatar: '', notification: '', members }
      book.groups.push(group)
      tip(group, `${nameOf(me.mobile)} 创建了群聊`)
      return done(book.profileOfGroup(group, me.mobile))
    },
    'POST group': inGroup((group, userID) => done(book.profileOfGroup(group, userID))),
    'POST setGroup': inGroup((group, userID, data) => {
      if (!runs(group, userID)) return refused('没有权限')
      const { name, notification, inviteOption } = data
      if (inviteOption) group.isOpen = inviteOption === 'FreeAccess'
      if (name !== undefined) {
        group.name = name
        tip(group, `${nameOf(userID)} 将群名称改为“${name}”`)
      }
      // An empty text clears the announcement; only a missing one leaves it alone.
      if (notification !== undefined) {
        group.notification = notification
        tip(group, `${nameOf(userID)} 更新了群公告`)
      }
      return done()
    }),
    'POST setRemindType': inGroup((group, userID, data) => {
      book.markOf(userID, `GROUP${group.groupID}`).messageRemindType = data.messageRemindType!
      tell('conversations', book.conversationsOf)
      return done()
    }),
    'POST members': inGroup((group, _, data) =>
      done(
        group.members
          .slice(0, Number(data.count ?? 15))
          .map(({ nameCard = '', ...member }) => ({ ...book.profileOf(book.peerOf(member.userID)!), ...member, nameCard })),
      ),
    ),
    'POST addMember': inGroup((group, userID, data) => {
      if (!runs(group, userID) && !group.isOpen) return refused('没有权限')
      // A single id and a list of ids both become a list here, of which the first is used.
      const [added] = [data.userIDList].flat()
      if (!book.peerOf(added)) return refused('用户不存在')
      if (book.memberOf(group, added!)) return refused('该用户已在群里')
      letIn(group, added!, `${nameOf(userID)} 邀请 ${nameOf(added!)} 加入了群聊`)
      return done()
    }),
    'POST removeMembers': inGroup((group, userID, data) => {
      const removed = [data.userIDList].flat() as string[]
      if (!runs(group, userID) || removed.includes(ownerOf(group))) return refused('没有权限')
      group.members = group.members.filter(member => !removed.includes(member.userID))
      tip(group, `${removed.map(nameOf).join('、')} 被移出了群聊`)
      for (const id of removed) notify(id, `你已被移出群聊“${group.name}”`)
      return done()
    }),
    'POST quitGroup': inGroup((group, userID) => {
      // Asked before the members are filtered: afterwards an owner who left couldn't be found, and
      // ownerOf would throw.
      const isOwner = ownerOf(group) === userID
      if (isOwner && group.type !== 'work') return refused('群主不能退出群聊')
      group.members = group.members.filter(member => member.userID !== userID)
      const [next] = group.members
      // letIn appends, so whoever stands first among the rest takes over. Nobody does when the
      // group is empty.
      if (isOwner && next) next.role = 'owner'
      tip(group, `${nameOf(userID)} 退出了群聊`)
      return done()
    }),
    'POST dismissGroup': inGroup((group, userID) => {
      if (ownerOf(group) !== userID) return refused('只有群主可以解散群聊')
      const { members } = group
      // Needs the very object that the book holds: indexOf gives -1 for a copy, and splice would
      // then cut off the last group.
      book.groups.splice(book.groups.indexOf(group), 1)
      for (const member of members) if (member.userID !== userID) notify(member.userID, `群聊“${group.name}”已解散`)
      tell('conversations', book.conversationsOf)
      tellGroups()
      return done()
    }),
  }
}
