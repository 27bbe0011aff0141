import { open } from '../../host/navigate'
import { toast } from '../../host/say'
import type { OpenPage } from '../../host/stack'
import { payOrder } from '../shell/payOrder'
import { _post, askEnvelope } from '../shell/requests'
import { COMPANY, DELIVERY_CENTRE, MERCHANT, type ChannelRole, type Programme } from './programme'

/** Opens the form that a role is applied for with. `id` and `where` come from an invitation. */
export const applyFor = (programme: Programme, role: ChannelRole, invitation: { id?: string; where?: string } = {}) =>
  open(role.type === MERCHANT ? programme.merchantForm : programme.partnerForm, { index: role.position, ...invitation })

/** Has the deposit paid without which a company partner or a delivery centre can't work. */
export const payDeposit = ({ kind }: Programme, { type }: ChannelRole, openPage?: OpenPage['replace']) =>
  payOrder(
    _post,
    `${kind}.Shop/createOrder`,
    { type: type === COMPANY ? COMPANY : DELIVERY_CENTRE },
    { from: 'channel', once: true },
    openPage,
  )

/** Where an application stands; whatever else the back end sends it words itself. */
const NOT_APPLIED = '0'
const ACTIVE = '1'
const DEPOSIT_DUE = '4'

/** Leads to a role by where the user's application for it stands. */
export async function enterRole(
  programme: Programme,
  role: ChannelRole,
  { active, depositDue }: Record<'active' | 'depositDue', () => unknown>,
) {
  const answer = await askEnvelope<number | string>(_post, `${programme.kind}.CheckLog/getStatus`, { type: role.type })
  if (!answer) return
  const status = String(answer.data)
  if (status === NOT_APPLIED) applyFor(programme, role)
  else if (status === ACTIVE) await active()
  else if (status === DEPOSIT_DUE) await depositDue()
  else toast(answer.msg)
}
