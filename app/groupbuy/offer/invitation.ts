import { kept } from '../../shell/session'
import type { UserInfoRecord } from '../../shell/userInfo'
import { ask } from '../../shell/requests'
import { accountGet } from '../requests'

/** Keeps whose link brought the user here; the last one's counts with every order from then on. */
export function keepInvitation(code?: string) {
  if (code) kept.set('ticket_invite_code', code)
}

/** It goes with an order only when there is one. */
export const invitation = () => kept.text('ticket_invite_code') || undefined

/** The user's own code, which friends bring back with the links that they get. */
export const ownCode = () => kept.text('ticket_my_code')

/** Who the user is; their own code is kept. Nobody when they have no name yet. */
export async function loadMe() {
  const me = await ask<UserInfoRecord>(accountGet, 'user.user/userInfo')
  if (!me?.nickName) return
  kept.set('ticket_my_code', me.profile?.code ?? '')
  return me
}
