import { computed, type Ref } from 'vue'

/** The mark that chooses all rows of a list or none; it is on while nothing is left out. */
export const allChosen = <Id>(chosen: Ref<Id[]>, ids: () => Id[]) =>
  computed({
    get: () => ids().every(id => chosen.value.includes(id)),
    set: on => (chosen.value = on ? ids() : []),
  })
