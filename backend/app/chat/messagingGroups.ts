/*
 * Answers what people do with groups, on the book and the telling functions handed in by the
 * messaging service. Handlers first change the group and then announce it with `tip`, since who
 * receives a message depends on the members at that moment: newcomers see the tip about
 * themselves, those who left don't. People outside the group are reached with `notify` instead.
 * Groups keep exactly one owner as long as they have members, and `ownerOf` relies on it.
 */
import { done, need, refused, type Answer } from '../../kit.ts'
import type { Tell } from './messaging.ts'
import type { Group, Message, MessageBook, Peer } from './messagingBook.ts'
import { joinRequest, type GroupType } from './messagingSeeds.ts'

/** Groups of instant messaging: who is in them and who may do what. */
export function messagingGroups(
  book: MessageBook,
  say: (said: Parameters<MessageBook['add']>[0]) => Message,
  tell: Tell,
): Record<string, Answer> {
  const tellGroups = () => tell('groups', book.groupsOf)
  const nameOf = (peer: Peer) => book.profileOf(peer).nick

  const tip = (group: Group, text: string) => {
    // Without a writer, so it shows up as nobody's message and isn't counted as unread.
    say({ type: 'tip', payload: { text }, to: group })
    tellGroups()
  }
  const notify = (to: Peer, text: string) => say({ type: 'notice', payload: { operationType: 2, text }, to })

  // Also true for somebody who isn't in the group at all, so membership has to be established
  // before, as `inGroup` and `ownGroup` do.
  const runs = (group: Group, peer: Peer) => book.memberOf(group, peer)?.role !== 'member'
  const ownerOf = ({ members }: Group) => members.find(({ role }) => role === 'owner')!.peer

  function letIn(group: Group, peer: Peer, text: string) {
    group.members.push({ peer, role: 'member' })
    // Everything written before they came counts as read, though they can scroll back to it. With
    // 60 messages in the book the mark is 60, and the next one said is the first that can be
    // unread.
    book.markOf(peer, group).readUpTo = book.messages.length
    tip(group, text)
  }

  /** For a group that the user is in. */
  const inGroup =
    (run: (group: Group, me: Peer, data: Record<string, string>) => unknown): Answer =>
    ({ me, data }) =>
      run(need(book.ownGroup(data.groupID, me), '群组不存在'), me, data)

  const isEmpty = (name: unknown) => typeof name !== 'string' || !name

  return {
    'POST searchGroup': ({ me, data }) => {
      const group = need(book.groupWith(data.groupID), '群组不存在')
      if (group.type === 'work') return { code: 10007, msg: '讨论组类型群组不允许申请加群', data: null }
      return done(book.profileOfGroup(group, me))
    },
    'POST joinGroup': ({ me, data }) => {
      const group = need(book.groupWith(data.groupID), '群组不存在')
      // Asked before the type, so that members of a work group aren't turned away.
      if (book.memberOf(group, me)) return done()
      if (group.type === 'work') return refused('该群不允许申请加入')
      if (group.asksOwner) {
        // The request is itself a message to the owner, and its id is what the owner's answer
        // refers to later.
        const request = joinRequest(nameOf(me), group, String(data.applyMessage ?? ''))
        say({ ...request, from: me, to: ownerOf(group) })
      } else letIn(group, me, `${nameOf(me)} 加入了群聊`)
      return done({ isWaiting: !!group.asksOwner })
    },
    'POST handleApplication': ({ me, data }) => {
      const notice = book.messages.find(({ ID, to, type }) => ID === data.ID && to === me && type === 'notice')
      const group = book.ownGroup(notice?.payload.groupID as string, me)
      const applicant = notice?.from
      // Only requests carry a writer, so other notices are refused here, as are those already
      // answered. The order matters: `runs` means something only once the group is known to be the
      // user's own.
      if (!applicant || notice.isGone || !group || !runs(group, me)) return refused('该申请已处理')
      // Set before anything is said, because saying it also sends out the conversations, and the
      // answered request should be missing from them.
      notice.isGone = true
      const agreed = data.handleAction === 'Agree'
      // Somebody may have asked twice or been invited meanwhile, and must not become a member a
      // second time.
      if (agreed && !book.memberOf(group, applicant)) letIn(group, applicant, `${nameOf(applicant)} 加入了群聊`)
      notify(applicant, `群聊“${group.name}”${agreed ? '通过' : '拒绝'}了你的加群申请：${data.handleMessage}`)
    },
    'POST createGroup': ({ me, data }) => {
      const { groupID, name } = data as Record<'groupID' | 'name', string>
      if (isEmpty(name)) return refused('群名称不能为空')
      // Ids come from the client, and `groupWith` gives the first match, so a second group with
      // the same id could never be reached.
      if (book.groupWith(groupID)) return refused('群组已存在')
      const members: Group['members'] = [{ peer: me, role: 'owner' }]
      const group = { groupID, name, type: data.type as GroupType, avatar: '', notification: '', members }
      // Has to be in the book before the tip, which would otherwise belong to no conversation and
      // reach nobody.
      book.groups.push(group)
      tip(group, `${nameOf(me)} 创建了群聊`)
      return done(book.profileOfGroup(group, me))
    },
    'POST setGroup': inGroup((group, me, data) => {
      if (!runs(group, me)) return refused('没有权限')
      const { name, notification, inviteOption } = data
      if (inviteOption) group.isOpen = inviteOption === 'FreeAccess'
      if (name !== undefined) {
        if (isEmpty(name)) return refused('群名称不能为空')
        group.name = name
        tip(group, `${nameOf(me)} 将群名称改为“${name}”`)
      }
      if (notification !== undefined) {
        if (typeof notification !== 'string') return refused('公告格式不正确')
        group.notification = notification
        tip(group, `${nameOf(me)} 更新了群公告`)
      }
      return done()
    }),
    'POST setRemindType': inGroup((group, me, data) => {
      book.markOf(me, group).messageRemindType = data.messageRemindType!
      tell('conversations', book.conversationsOf)
      return done()
    }),
    'POST members': inGroup((group, _, { count = 15, offset = 0 }) =>
      done(
        group.members
          .slice(Number(offset), Number(offset) + Number(count))
          .map(({ peer, role }) => ({ ...book.profileOf(peer), role })),
      ),
    ),
    'POST addMember': inGroup((group, me, data) => {
      // In an open group plain members may invite too. Only the first of the ids sent is looked
      // at.
      if (!runs(group, me) && !group.isOpen) return refused('没有权限')
      const added = need(book.peerOf([data.userIDList].flat()[0]), '用户不存在')
      if (book.memberOf(group, added)) return refused('该用户已在群里')
      letIn(group, added, `${nameOf(me)} 邀请 ${nameOf(added)} 加入了群聊`)
      return done()
    }),
    'POST removeMembers': inGroup((group, me, data) => {
      const removed = [data.userIDList].flat().flatMap(userID => book.peerOf(userID) ?? [])
      // One owner among those named refuses the whole request, so the group can't lose its owner
      // this way.
      if (!runs(group, me) || removed.includes(ownerOf(group))) return refused('没有权限')
      group.members = group.members.filter(({ peer }) => !removed.includes(peer))
      tip(group, `${removed.map(nameOf).join('、')} 被移出了群聊`)
      for (const peer of removed) notify(peer, `你已被移出群聊“${group.name}”`)
      return done()
    }),
    'POST quitGroup': inGroup((group, me) => {
      // Found out before the members change, since afterwards the group may have no owner to find.
      const isOwner = ownerOf(group) === me
      if (isOwner && group.type !== 'work') return refused('群主不能退出群聊')
      group.members = group.members.filter(({ peer }) => peer !== me)
      // Members stand in the order in which they joined, so ownership passes to the one who has
      // been there longest. If nobody is left, the group stays in the book without members.
      const [next] = group.members
      if (isOwner && next) next.role = 'owner'
      tip(group, `${nameOf(me)} 退出了群聊`)
      return done()
    }),
    'POST dismissGroup': inGroup((group, me) => {
      if (ownerOf(group) !== me) return refused('只有群主可以解散群聊')
      // Once out of the book, its messages belong to no conversation any more, so the members get
      // a notice each instead of a tip.
      book.groups.splice(book.groups.indexOf(group), 1)
      for (const { peer } of group.members) if (peer !== me) notify(peer, `群聊“${group.name}”已解散`)
      // Needed for an owner who was alone: with nobody to notify, nothing was said that would have
      // refreshed the list.
      tell('conversations', book.conversationsOf)
      tellGroups()
      return done()
    }),
  }
}
