import { defineStore } from 'pinia'

/** The look of the pages. */
export const useSysStore = defineStore('sys', {
  state: () => ({ mode: 'light', theme: 'orange', fontSize: 1 }),
})
