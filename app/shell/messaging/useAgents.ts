import { reactive, ref, toRefs } from 'vue'
import { showLoading, toastHere } from '../../../host/say'
import { useRecord } from '../../../ui/useRecord'
import { _post, askRecord } from '../requests'

/** Somebody of the app's customer service. */
export interface CustomerServiceAgent {
  user: { nickName: string; mobile?: string; uni_id?: string }
  /** Whether they are online. */
  state: boolean | number
}

/** The app's customer service. `choose` has an `AgentSheet` offer who is there. */
export function useAgents() {
  const agents = useRecord(() => askRecord<CustomerServiceAgent[]>(_post, 'user.user/getCustomerService', {}, { empty: [] }))
  const chooses = ref(false)
  async function choose() {
    const tell = toastHere()
    if (!agents.data?.length) {
      showLoading()
      await agents.refresh()
    }
    if (agents.data?.length) chooses.value = true
    else if (!agents.failed) tell('暂无客服')
  }
  return reactive({ ...toRefs(agents), chooses, choose })
}
