export interface Courier {
  express_id: number
  express_name: string
}
