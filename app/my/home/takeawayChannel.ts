import { open } from '../../../host/navigate'
import { showLoading } from '../../../host/say'
import { useLookup } from '../../../ui/useSubmit'
import { programmes, roles } from '../../channel'
import { _post, ask } from '../../shell/requests'

type Flag = (typeof roles)[number]['flag']

/** Whether the user may still apply for each role, and whether those that take a deposit are in force. */
type ChannelStatusFlags = Record<Flag, boolean> & Partial<Record<`${'status' | 'is_pay'}_${Flag}`, number | string>>

const { takeaway } = programmes
const ranked = roles.toSorted((one, other) => one.position - other.position)

/** Leads a partner to the dashboard of their highest role, anybody else to where the roles are offered. */
export const useTakeawayChannel = () =>
  useLookup(
    () => {
      showLoading()
      return ask<ChannelStatusFlags>(_post, 'takeaway.CheckLog/getStatusLists')
    },
    flags => {
      const held = ranked.find(({ flag }) => {
        const states = [flags[`status_${flag}`], flags[`is_pay_${flag}`]]
        return !flags[flag] && (states.every(state => state === undefined) || states.some(state => Number(state) === 1))
      })
      if (held) open(`${takeaway.folder}/delivery_details`, { type: held.position })
      else open(takeaway.entry)
    },
  )
