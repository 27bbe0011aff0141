/** A place as the back ends write it into orders and addresses. */
export interface Region {
  province: string
  city: string
  /** The district. */
  region: string
}

/** The province first; one that is missing is ''. */
export const namesOf = ({ province = '', city = '', region = '' }: Partial<Region> = {}) => [province, city, region]
