import { open } from '../../../host/navigate'
import { config, mainRoute } from '../../shell/config'
import { _post, commitFor } from '../../shell/requests'

interface Invitation {
  /** The invitation's QR code as a picture. */
  base_url: string
  /** What its poster lies on. */
  background_img: string
  /** What a merchant's code says. */
  url: string
}

const askFor = async (who: object) => {
  const redirect_uri = new URL(mainRoute('test.DouyinToken/index'), location.href).href
  const answer = await commitFor<Invitation>(_post, 'user.useropen/inviteUserByDouYinQrcode', {
    app_id: config.app_id,
    redirect_uri,
    ...who,
  })
  return answer?.data
}

/** Influencers are invited with a poster. */
export async function inviteInfluencer() {
  const invitation = await askFor({})
  if (!invitation) return
  const { base_url, background_img } = invitation
  open('pages/reindex/share', { url: base_url, background_img })
}

/** Merchants scan a code, which says this. */
export const merchantInvitation = async () => (await askFor({ state_type: 'supplier' }))?.url
