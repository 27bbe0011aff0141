import { onLoad, usePage } from '../../../host/page'
import { goInside } from '../core/router'
import { decryptSpm } from '../core/share'
import { useAppStore } from '../core/stores/app'

/** What a link to a home page may bring along: a design, and once a login, a share code and a page to go on to. */
export function useLanding(signIn?: (login: string) => Promise<void>) {
  const { forget } = usePage()
  onLoad(async query => {
    const { templateId, Authorization, spm, page } = query
    for (const name of ['Authorization', 'spm', 'page']) forget(name)
    if (templateId) void useAppStore().init(templateId)
    if (Authorization) await signIn?.(Authorization)
    if (spm) decryptSpm(spm)
    if (page) goInside(page)
  })
}
