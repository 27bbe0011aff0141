import type { Data } from '../../../host/client'
import { upload } from '../../../host/http'
import { config } from '../config'
import type { ResponseEnvelope } from '../requests'
import { createService } from '../service'
import { token } from '../session'

export interface Query {
  /** The value of a field, or values that a list in the record must not hold. */
  where: Record<string, string | number | { notIn: string[] }>
  /** The field that the newest record has the highest value in; the oldest come first without one. */
  newestBy?: string
  skip?: number
  limit?: number
}

const ask = createService(config.cloudUrl, token)

/** The app's serverless cloud: functions, collections of records, and files. */
export const cloud = {
  call: <T>(name: string, data?: Data) => ask<T>(name, data),
  query: async <T>(collection: string, query: Query) =>
    (await ask<T[] | null>(`collection/${collection}`, { ...query })) ?? [],
  /** Gives the file's id; nothing when it couldn't be stored. */
  async upload(path: string, file: File) {
    const { body } = await upload(`${config.cloudUrl}/file`, { field: 'file', file }, { path, token: token() })
    return (body as ResponseEnvelope<string>).data
  },
}
