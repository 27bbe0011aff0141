import { defineStore } from 'pinia'
import { kept } from '../../template/core/kept'

interface FilmState {
  /** Where films are looked for. */
  latandlon: { longitude: string; latitude: string }
}

const start = (): FilmState => ({ latandlon: { longitude: '', latitude: '' } })

/** What the film pages share. All of it outlives a new start. */
export const useFilmStore = defineStore('film', {
  state: () => ({ ...start(), ...kept.value<Partial<FilmState>>('filmstore') }),
  actions: {
    setPlace({ longitude = '', latitude = '' }: { longitude?: string | number; latitude?: string | number } = {}) {
      this.latandlon = { longitude: String(longitude), latitude: String(latitude) }
      kept.set('filmstore', this.$state)
    },
  },
})
