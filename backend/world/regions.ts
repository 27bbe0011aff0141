import { useCascaderAreaData } from '@vant/area-data'

interface Place {
  id: number
  name: string
}
const place = ({ value, text }: { value: string; text: string }): Place => ({ id: Number(value), name: text })

/** Every province with its cities and their districts, by their official codes. */
export const regionData = useCascaderAreaData().map(province => ({
  ...place(province),
  city: province.children!.map(city => ({ ...place(city), region: city.children!.map(place) })),
}))

/** Every district, with where it lies. */
export const districts = regionData.flatMap(province =>
  province.city.flatMap(city => city.region.map(region => ({ province, city, region }))),
)

/** A district as addresses begin with it. */
export const nameOf = ({ province, city, region }: (typeof districts)[number]) => province.name + city.name + region.name
export function regionOf(id?: string) {
  const place = districts.find(({ region }) => String(region.id) === id)
  return place && nameOf(place)
}

/** The places that a form names by their ids. */
export function placesOf({ province_id, city_id, region_id }: Record<string, string>) {
  const province = regionData.find(({ id }) => String(id) === province_id)
  const city = province?.city.find(({ id }) => String(id) === city_id)
  return { province, city, region: city?.region.find(({ id }) => String(id) === region_id) }
}
