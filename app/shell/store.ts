import { defineStore } from 'pinia'
import type { AppUpdateInfo } from './updates'

/** The city of city-bound lists. */
interface CityData {
  curProvince: string
  curCity: string
  curArea: string
  /** The name shown and sent: a district or a city. */
  name: string
  /** It is where the phone is; only such a one gives way to the next position. */
  located: true
}

/** What the whole app shares. */
export const useStore = defineStore('app', {
  state: () => ({
    cityData: {} as Partial<CityData>,
    /** The back end's pay switch. */
    isIos: false,
    /** An iOS build is under store review: money features are hidden. */
    isIosShow: true,
    /** The newer edition that this start's check has brought; no link can make one up. */
    update: undefined as AppUpdateInfo | undefined,
  }),
  actions: {
    changeCityData(city: Partial<CityData>) {
      this.cityData = city
    },
    isIosStatus(on: boolean) {
      this.isIos = on
    },
    isIosShowStatus(on: boolean) {
      this.isIosShow = on
    },
  },
})
