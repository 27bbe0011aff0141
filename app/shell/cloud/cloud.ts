import type { Data } from '../../../host/client'
import { upload, type Sending } from '../../../host/http'
import { config } from '../config'
import type { ResponseEnvelope } from '../replies'
import { createService, dataOf } from '../service'
import { token } from '../session'
import { rows } from '../whole'

/** A value, or what it must be among, not among, or no less than. A field that holds a list meets it with any of its values. */
type Condition = string | number | { in: (string | number)[] } | { notIn: string[] } | { atLeast: number }

export interface Query {
  /** By field; "userInfo.Uid" is a field of a record in the record. */
  where: Record<string, Condition>
  /** The field that the newest record has the highest value in; the oldest come first without one. */
  newestBy?: string
  skip?: number
  limit?: number
}

/** Its functions, as `ask` and `commit` take them. */
export const cloudSend = createService(config.cloudUrl, token, { endings: { '-1': '' } })
const ask = <T>(route: string, data?: Data) => dataOf(cloudSend<T>(route, data))

/** The app's serverless cloud: functions, collections of records, and files. */
export const cloud = {
  call: <T>(name: string, data?: Data) => ask<T>(name, data),
  query: async <T>(collection: string, query: Query) => rows(await ask(`collection/${collection}`, { ...query })) as T[],
  /** Gives the file's id; nothing when it couldn't be stored. */
  async upload(path: string, file: File, sending?: Sending) {
    const { body } = await upload(`${config.cloudUrl}/file`, { field: 'file', file }, { path, token: token() }, sending)
    return (body as ResponseEnvelope<string>).data
  },
}
