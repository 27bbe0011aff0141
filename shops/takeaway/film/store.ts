import { defineStore } from 'pinia'
import { reactive, shallowRef, toRefs, watch } from 'vue'
import type { Query } from '../../../host/address'
import { $api, ask } from '../../template/core/api'
import { kept } from '../../template/core/kept'
import type { ShareInfo } from '../../template/core/shareInfo'
import type { CinemaArea, FilmCity } from './records'

/** Where cinemas are looked for unless the phone app names a place, in degrees. */
export const defaultFilmPosition = { longitude: '120.26457', latitude: '30.18534' }

/** The area that narrows nothing. */
export const ALL = '不限'

const start = () => ({
  filmarea: { pinYin: '', regionName: '', cityId: '' } as FilmCity,
  /** What cinemas can be narrowed to: areas, then brands. */
  dropArr: [[], [{ areaId: 1, areaName: '所有品牌' }]] as CinemaArea[][],
  /** The film last looked at in a cinema. */
  filmId: '' as number | string,
  /** The show whose seats were chosen last, as its page is opened. */
  show: {} as Query,
  /** Where cinemas are looked for. */
  latandlon: { longitude: '', latitude: '' },
  /** What a goods card gave to be shared last. */
  shareInfos: {} as Partial<ShareInfo>,
})

/** What the film pages share. All of it outlives a new start. */
export const useFilmStore = defineStore('film', () => {
  /** Where the phone app has said that the user is, this time. */
  const told = shallowRef<ReturnType<typeof start>['latandlon']>()
  const state = reactive({ ...start(), ...kept.value<Partial<ReturnType<typeof start>>>('filmstore') })
  watch(state, () => kept.set('filmstore', state), { flush: 'sync' })

  /** Loads what the cinemas of a city can be narrowed to, and looks for them at the fixed place again. */
  async function getCityAreas(cityId: FilmCity['cityId']) {
    state.latandlon = { ...defaultFilmPosition }
    await $api.film.toggle({ cityId })
    const areas = await ask($api.film.getCityArea<{ list: CinemaArea[] }>({ cityId }))
    // The user may have gone on to another city meanwhile.
    if (!areas || cityId !== state.filmarea.cityId) return
    state.dropArr = [[{ areaId: 0, areaName: ALL }, ...areas.list], start().dropArr[1]!]
  }

  function setfilmarea(city: FilmCity) {
    state.filmarea = city
    void getCityAreas(city.cityId)
  }

  /** Gives the city at the fixed place, and chooses it unless the user chooses one meanwhile. */
  async function findCity() {
    const before = state.filmarea
    const city = await ask($api.film.getCity<FilmCity>(defaultFilmPosition))
    if (city && state.filmarea === before) setfilmarea(city)
    return city
  }

  return {
    ...toRefs(state),
    told,
    setfilmarea,
    findCity,
    /** The chosen city's. Whoever was sent here by a link has none yet: it is found first. */
    async cityId() {
      if (!state.filmarea.cityId) await findCity()
      return state.filmarea.cityId
    },
    setPlace({ longitude = '', latitude = '' }: { longitude?: string | number; latitude?: string | number } = {}) {
      state.latandlon = told.value = { longitude: String(longitude), latitude: String(latitude) }
    },
  }
})
