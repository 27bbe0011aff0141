/** A place as the back ends write it into orders and addresses. */
export interface Region {
  province: string
  city: string
  /** The district. */
  region: string
}

export const namesOf = ({ province, city, region }: Region) => [province, city, region]
