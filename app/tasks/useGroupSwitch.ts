import { ref } from 'vue'
import { onLoad } from '../../host/page'
import { _get } from '../shell/requests'

/** Whether the groups of tasks are open to chat in. Until the answer comes, and without one, they aren't. */
export function useGroupSwitch() {
  const isopen = ref(false)
  onLoad(() =>
    _get<{ isopen: number }>('settings/checkGroupImStatus', {}, ({ code, data }) => {
      isopen.value = code === 1 && Number(data.isopen) === 1
    }),
  )
  return isopen
}
