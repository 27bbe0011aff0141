import { open } from '../../host/navigate'
import type { OpenPage } from '../../host/stack'
import { payOrder } from '../shell/payOrder'
import { _post, ask } from '../shell/requests'
import { COMPANY, DELIVERY_CENTRE, MERCHANT, type ChannelRole, type Programme } from './programme'

/** Where an application stands; whatever else the back end sends it words itself. */
export const NOT_APPLIED = 0
export const ACTIVE = 1
export const DEPOSIT_DUE = 4

/** Opens the form that a role is applied for with. `id` and `where` come from an invitation. */
export const applyFor = (programme: Programme, role: ChannelRole, invitation: { id?: string; where?: string } = {}) =>
  open(role.type === MERCHANT ? programme.merchantForm : programme.partnerForm, { index: role.position, ...invitation })

export const askState = ({ kind }: Programme, { type }: ChannelRole) =>
  ask<number>(_post, `${kind}.CheckLog/getStatus`, { type })

/** Has the deposit paid without which a company partner or a delivery centre can't work. */
export const payDeposit = ({ kind }: Programme, { type }: ChannelRole, openPage?: OpenPage['replace']) =>
  payOrder(
    _post,
    `${kind}.Shop/createOrder`,
    { type: type === COMPANY ? COMPANY : DELIVERY_CENTRE },
    { from: 'channel' },
    openPage,
  )
