import { open } from '../../host/navigate'
import { useLookup } from '../../ui/useSubmit'
import { config, mainRoute } from '../shell/config'
import { _post, ask } from '../shell/requests'

interface Invitation {
  /** The invitation's QR code as a picture. */
  base_url: string
  /** What its poster lies on. */
  background_img: string
  /** What a merchant's code says. */
  url: string
}

const askFor = (who: object) =>
  ask<Invitation>(_post, 'user.useropen/inviteUserByDouYinQrcode', {
    app_id: config.app_id,
    redirect_uri: mainRoute('test.DouyinToken/index'),
    ...who,
  })

/** Influencers are invited with a poster. */
export const useInfluencerInvitation = () =>
  useLookup(
    () => askFor({}),
    ({ base_url, background_img }) => open('pages/reindex/share', { url: base_url, background_img }),
  )

/** Merchants scan a code, which says this. */
export const merchantInvitation = async () => (await askFor({ state_type: 'supplier' }))?.url
