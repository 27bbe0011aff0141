import { withdrawalsFrom } from '../../../ui/changes'
import { useUserStore } from './stores/user'

/** Takes sums off the user's commission, none of them twice. */
export const commissionWithdrawals = () =>
  withdrawalsFrom(async () => {
    const info = await useUserStore().getInfo()
    return info && Number(info.commission)
  })
