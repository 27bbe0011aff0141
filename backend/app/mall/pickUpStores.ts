/*
 * Holds the fixed pick-up points of the mall and lists them, the nearest first if the request says
 * where the buyer is.
 */
import { done } from '../../kit.ts'
import type { PickUpStore } from '../../world/orders.ts'
import type { World } from '../../world/world.ts'

/** Where buyers can pick up what they ordered in the mall, whichever shop sold it. */
const stores: PickUpStore[] = [
  { store_name: '金城路自提点', place: ['浙江省', '杭州市', '萧山区'], address: '金城路358号1楼', at: [120.2712, 30.1842] },
  { store_name: '市心北路自提点', place: ['浙江省', '杭州市', '萧山区'], address: '市心北路108号门厅', at: [120.2633, 30.2016] },
  { store_name: '文三路自提点', place: ['浙江省', '杭州市', '西湖区'], address: '文三路259号1楼', at: [120.1296, 30.2775] },
  { store_name: '平江路自提点', place: ['江苏省', '苏州市', '姑苏区'], address: '平江路62号', at: [120.6325, 31.3148] },
].map(({ store_name, place: [province, city, region], address, at }, index) => ({
  store_id: 501 + index,
  store_name,
  phone: `0571-8269${1204 + index * 7}`,
  region: { province: province!, city: city!, region: region! },
  address,
  at: at as PickUpStore['at'],
}))

/**
 * Gives undefined for an unknown id, which callers have to handle.
 */
export const storeWithId = (id: number) => stores.find(({ store_id }) => store_id === id)
export const firstStore = stores[0]!

/** On the ground, in kilometres; near enough within a province. */
const distance = ([east, north]: PickUpStore['at'], longitude: number, latitude: number) =>
  Math.hypot((east - longitude) * Math.cos((latitude * Math.PI) / 180), north - latitude) * 111.2

export const pickUpStores = ({ answer }: World) =>
  answer('/api', {
    'GET store.store/lists': ({ data: { longitude, latitude } }) => {
      // Without both coordinates the stores keep the order of the table, and the distance is an
      // empty string so that the field is still there.
      if (!longitude || !latitude) return done({ list: stores.map(store => ({ ...store, distance_unit: '' })) })
      // A degree north counts 111.2 km, and a degree east shrinks with the cosine of the latitude:
      // at 30 degrees, 0.1 degrees east come to about 9.6 km.
      const near = stores.map(store => ({ ...store, far: distance(store.at, Number(longitude), Number(latitude)) }))
      // Sorts the new array, so `stores` keeps its order; `far` keeps full precision here and is
      // dropped from the answer.
      near.sort((one, other) => one.far - other.far)
      return done({ list: near.map(({ far, ...store }) => ({ ...store, distance_unit: `${far.toFixed(1)}km` })) })
    },
  })
