import { toast } from '../../../host/say'
import { withdrawalsFrom } from '../../../ui/withdrawals'
import { useUserStore } from './stores/user'

/** Takes sums off the user's commission, none of them twice. */
export const commissionWithdrawals = () =>
  withdrawalsFrom(async () => {
    const info = await useUserStore().readInfo()
    if (!info) toast('网络请求出错')
    return info && Number(info.commission)
  })
