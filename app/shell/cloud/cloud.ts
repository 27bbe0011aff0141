import type { Data } from '../../../host/client'
import { config } from '../config'
import { createService } from '../service'
import { token } from '../session'

export interface Query {
  /** The value of a field, or values that a list in the record must not hold. */
  where: Record<string, string | number | { notIn: string[] }>
  /** The field that the newest record has the highest value in. */
  newestBy: string
  skip: number
  limit: number
}

const ask = createService(config.cloudUrl, token)

/** The app's serverless cloud: functions, and collections of records. */
export const cloud = {
  call: <T>(name: string, data?: Data) => ask<T>(name, data),
  query: <T>(collection: string, query: Query) => ask<T[]>(`collection/${collection}`, { ...query }),
}
