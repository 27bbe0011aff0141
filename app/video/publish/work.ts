import type { Video } from '../../shell/cloud/videos'

/** What is known of a video before it is published. */
export type VdInfo = Video['vdInfo'] & {
  /** The link that it was shared by; empty for one of the album. */
  vdurl: string
  /** In seconds. */
  duration: number
  width: number
  height: number
  /** In bytes. */
  size: number
  /** The second that its cover shows. */
  position: number
}

/** What the user makes of a video; the phone keeps it as a draft. */
export interface Work {
  vdInfo: VdInfo
  skill: string[]
  /** The id that it has among the user's drafts. */
  draft?: string
}

export const modeOf = (width: number, height: number) => (width > height ? 'hp' : 'sp')

const nowhere = {
  type: '',
  altitude: 0,
  latitude: 0,
  longitude: 0,
  speed: 0,
  accuracy: 0,
  address: { country: '', province: '', city: '', district: '', street: '', streetNum: '', poiName: '', cityCode: '' },
}

export const place = (latitude: number, longitude: number, address: Partial<typeof nowhere.address>) => ({
  ...nowhere,
  type: 'gcj02',
  latitude,
  longitude,
  address: { ...nowhere.address, ...address },
})

export const newWork = (): Work => ({
  vdInfo: {
    vdurl: '',
    playurl: '',
    vdposter: '',
    vduser: '',
    VID: '',
    vdtitle: '',
    duration: 0,
    width: 900,
    height: 1600,
    size: 0,
    vdmode: 'sp',
    location: nowhere,
    position: 0,
  },
  skill: [],
})
