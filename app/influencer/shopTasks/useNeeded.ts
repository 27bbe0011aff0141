import { onShow, usePage } from '../../../host/page'
import { toast } from '../../../host/say'

/** A value of the page's address that it can't do without: opened without, it closes. */
export function useNeeded(name: string, words = '数据异常请重试') {
  const page = usePage()
  const value = page.query[name]
  onShow(() => {
    if (value) return
    page.close()
    toast(words)
  })
  return value ?? ''
}
