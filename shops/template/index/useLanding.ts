import { onLoad } from '../../../host/page'
import { goInside } from '../core/router'
import { decryptSpm } from '../core/share'
import { useAppStore } from '../core/stores/app'

/** What a link to a home page may bring along: a design, a share code and a page to go on to. */
export const useLanding = () =>
  onLoad(({ templateId, spm, page }) => {
    if (templateId) void useAppStore().init(templateId)
    if (spm) decryptSpm(spm)
    if (page) goInside(page)
  })
