import { ref, watch } from 'vue'
import { im } from '../../shell/messaging/im'
import type { Member } from '../../shell/messaging/records'

/** The first hundred members of a group, read by `load` and when the group becomes known. They stay when newer ones can't be had. */
export function useMembers(groupID: () => string | undefined) {
  const members = ref<Member[]>([])
  async function load() {
    const id = groupID()
    if (id) members.value = await im.members(id, 100).catch(() => members.value)
  }
  watch(groupID, load)
  return { members, load }
}
