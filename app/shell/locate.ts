import { request } from '../../host/http'
import { toast } from '../../host/say'
import { config } from './config'
import { useStore } from './store'

/** Where the phone is, in GCJ-02 coordinates as the country's maps count. */
export interface Fix {
  longitude: number
  latitude: number
  address: { province: string; city: string; area: string; district: string }
}

/** What the phone itself measures, in WGS-84 coordinates. Rejects where there is no position. */
export const measurePosition = () =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: 10_000, maximumAge: 60_000 }),
  )

/** Rejects where there is no position. */
export async function findPosition() {
  const { longitude, latitude } = (await measurePosition()).coords
  const { status, body } = await request(`${config.geocoderUrl}?longitude=${longitude}&latitude=${latitude}`)
  if (status !== 200) throw new Error(`geocoder: ${status}`)
  return body as Fix
}

/** Takes the phone's position and makes its area the app's city unless the user chose one. Nothing comes back when there is none; the user knows. */
export async function locate(): Promise<Fix | undefined> {
  try {
    const fix = await findPosition()
    const { province, city, area } = fix.address
    const { cityData, changeCityData } = useStore()
    if (!cityData.name || cityData.located) {
      changeCityData({ curProvince: province, curCity: city, curArea: area, name: area, located: true })
    }
    return fix
  } catch {
    toast('定位失败')
  }
}
