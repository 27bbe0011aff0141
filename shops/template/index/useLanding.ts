import { onLoad, usePage } from '../../../host/page'
import { goInside } from '../core/router'
import { decryptSpm } from '../core/share'
import { useAppStore } from '../core/stores/app'

/** What a link to a home page may bring along: a design, and once a share code and a page to go on to. */
export function useLanding() {
  const { forget } = usePage()
  onLoad(({ templateId, spm, page }) => {
    forget('spm')
    forget('page')
    if (templateId) void useAppStore().init(templateId)
    if (spm) decryptSpm(spm)
    if (page) goInside(page)
  })
}
