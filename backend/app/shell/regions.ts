/*
 * Serves the region tree whole, or one level at a time as plain id and name pairs.
 */
import { done } from '../../kit.ts'
import { regionData } from '../../world/regions.ts'
import type { World } from '../../world/world.ts'

/**
 * The empty default turns an unknown parent id into an empty list.
 */
const bare = (places: { id: number; name: string }[] = []) => places.map(({ id, name }) => ({ id, name }))
/**
 * Flattened once, so counties are found by city id without knowing the province.
 */
const cities = regionData.flatMap(({ city }) => city)

/** What region sheets choose from: the whole tree, or a column at a time. */
export const regions = ({ answer }: World) =>
  answer('/api', {
    'GET user.address/getRegion': () => done({ regionData }),
    'POST merchant.shop/getProvince': () => done(bare(regionData)),
    'POST merchant.shop/getCity': ({ data }) => done(bare(regionData.find(({ id }) => String(id) === data.pid)?.city)),
    'POST merchant.shop/getCounty': ({ data }) => done(bare(cities.find(({ id }) => String(id) === data.pid)?.region)),
  })
