import { computed, type Ref } from 'vue'

/** The mark that chooses all rows of a list or none. It is on while nothing is left out, and off where there is nothing. */
export const allChosen = <Id>(chosen: Ref<Id[]>, ids: () => Id[]) =>
  computed({
    get: () => ids().length > 0 && ids().every(id => chosen.value.includes(id)),
    set: on => (chosen.value = on ? ids() : []),
  })
