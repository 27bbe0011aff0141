/*
 * Puts together the user's own page from balances, rewards, orders, claims and shop, and keeps
 * track of who answers customers. The agents map is the one piece of state held here: the user
 * page reads it, agents change their own entry, and agentFor, which is returned to callers, picks
 * from it. The numbers on the page are computed on each request.
 */
import { done, refused, yuan } from '../../kit.ts'
import { inTab } from '../orders/orderRecord.ts'
import { qrPicture } from '../../outside/pictures.ts'
import { isOver } from '../../world/afterSales.ts'
import { earned, rewardsOf, sumOf, withdrawable } from '../../world/ledger.ts'
import { levelsOf } from '../../world/memberships.ts'
import { SMS_CODE, type Person } from '../../world/people.ts'
import type { World } from '../../world/world.ts'

/** The web sites that invitations lead to. They know who sent them by their code or number, and take a friend on to sign in. */
const invitationSite = `<!doctype html>
<script>
  const [, inviter = ''] = /[?&](?:code=ZB|uid=)(\\d+)/.exec(location.hash) ?? []
  location.replace('/#/pages/login/weblogin?referee_id=' + inviter)
</script>`

/** The user's own page, and those who answer customers. */
export function my({ answer, app, people, shops, book, claims }: World) {
  // Both paths serve the same page. Its script reads the part of the address after #, which
  // browsers don't send to the server: ?code=ZB12 and ?uid=12 both lead to the login with
  // referee_id=12. Without a match the id stays empty. The code matches the one that userInfo
  // gives as profile.code, so the ZB prefix has to change in both.
  for (const path of ['/h5/', '/theatre/h5/']) app.get(path, ({ html }) => html(invitationSite))

  /** 1 while they are online. */
  const agents = new Map<Person, number>([
    [people.regular, 0],
    [people.withMobile('13800000002')!, 1],
    [people.withMobile('13800000003')!, 0],
  ])
  // Nobody is offered themselves. Spreading the map makes a new array, so the sort in agentFor
  // leaves the map's order alone. With three agents at least two remain, so its first entry
  // exists; among equal states the earlier one in the map comes first.
  const agentsFor = (me: Person) => [...agents].filter(([agent]) => agent !== me)

  /** Who helps users; merchants call them. */
  const tutor = () => done({ mp_image: qrPicture('https://www.example.com/tutor'), mobile: '400-800-2030' })

  answer('/api', {
    'GET user.user/userInfo': ({ me }) => {
      // The first three order counts follow the tabs of the order lists, so reviewed or fully
      // refunded orders aren't counted. Refunds count only claims that aren't over. An agent who
      // is offline has status 0 like everybody else, which is why is_customer_service is told
      // separately.
      const bought = book.boughtBy(me)
      const shop = shops.of(me)
      return done({
        ...people.signIn(me),
        gender: me.gender ?? '',
        balance: yuan(me.balance),
        withdraw_money: yuan(withdrawable(me)),
        pre_income: yuan(sumOf(rewardsOf(me, 'pending'))),
        recorded_balance: yuan(earned(me, 'balance')),
        profile: { code: `ZB${me.user_id}`, shop_backgroup: shop?.background ?? '' },
        level: levelsOf(me),
        order_num: {
          wait: inTab(bought, 'payment').length,
          delivery: inTab(bought, 'delivery').length,
          received: inTab(bought, 'received').length,
          refund: claims.boughtBy(me).filter(claim => !isOver(claim)).length,
        },
        is_customer_service: agents.has(me) ? 1 : 0,
        customer_service_status: agents.get(me) ?? 0,
        is_bind_shop: Number(!!shop?.info),
        is_bind_credentials: Number(!!shop?.credentials?.person_name),
        is_bind_bank: Number(!!shop?.account),
      })
    },
    'POST user.user/teachInfo': tutor,
    'GET user.user/teachInfo': tutor,
    'POST user.user/getCustomerService': ({ me }) =>
      done(
        agentsFor(me).map(([agent, state]) => {
          const { nickName, mobile } = agent
          return { user: { nickName, mobile, uni_id: people.cloudIdOf(agent) }, state }
        }),
      ),
    'POST user.user/changeCustomerStatus': ({ me, data }) => {
      // This has to come before set, which would otherwise add the caller to the map as a new
      // agent.
      if (!agents.has(me)) return refused('您还不是客服')
      agents.set(me, Number(data.state))
    },
    'GET supper.supper/add': ({ data }) => {
      // The code is checked only when one is sent, so the form can fetch its categories before the
      // user has typed it. Their ids count from 1.
      if (data.code && data.code !== SMS_CODE) return refused('验证码错误')
      return done(['资深达人', '自媒体专家', '企业家', 'MCN机构'].map((cate_name, at) => ({ cate_id: at + 1, cate_name })))
    },
    'POST user.partner/add': () => done(null, '提交成功'),
    'POST user.useropen/inviteMyByDouYinQrcode': ({ me }) =>
      done({ url: `https://open.example.com/douyin/authorise?state=${me.user_id}` }),
  })

  /** Who of customer service writes to somebody: whoever is online, if anybody is. */
  return { agentFor: (me: Person) => agentsFor(me).sort(([, one], [, other]) => other - one)[0]![0] }
}

/**
 * Derived from what my returns, so it follows any change there.
 */
export type CustomerService = ReturnType<typeof my>
