import type { Data } from '../../../host/client'
import { open } from '../../../host/navigate'
import { confirm } from '../../../host/say'
import { withdrawalsFrom } from '../../../ui/changes'
import { commit, type Send } from '../../shell/requests'
import type { useMember } from '../useMember'

const TOO_FEW = 'Zubo币不足'

/** Takes sums off the user's coins, or their points, none of them twice. */
export const spendingFrom = ({ load }: ReturnType<typeof useMember>, what: 'money' | 'score' = 'money') =>
  withdrawalsFrom(async () => {
    const user = await load()
    return user && Number(user[what])
  })

async function offerCoins() {
  if (await confirm({ title: '提示', text: TOO_FEW, confirm: '充值' })) open('pages/client/vipcard/recharge')
}

/** Buys something for coins. Who has too few is led to where they are sold. */
export const buyForCoins = (send: Send, route: string, data: Data) =>
  commit(send, route, data, {
    act: '付款',
    refused({ msg }, perhapsDone) {
      // The first try may have taken them.
      if (msg !== TOO_FEW || perhapsDone) return
      void offerCoins()
      return ''
    },
  })
