/** One of a merchant's shops; the head shop has no name of its own. */
export interface Branch {
  shop_id: number
  shop_name: string
  branch_name?: string
}
export const branchText = ({ shop_name, branch_name }: Partial<Branch>) => `${shop_name}(${branch_name || '总店'})`
