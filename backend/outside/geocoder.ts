import type { World } from '../world/world.ts'

/** Finds everyone in one place. */
export const geocoder = ({ app }: World) =>
  app.get('/geocoder', ({ json }) =>
    json({
      longitude: 120.26457,
      latitude: 30.18534,
      address: { province: '浙江省', city: '杭州市', area: '萧山区', district: '萧山区' },
    }),
  )
