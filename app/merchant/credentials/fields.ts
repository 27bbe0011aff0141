import { licenceFields, personFields } from '../../shell/personalKeys'
import { kept } from '../../shell/session'

/** Both sides of an identity card: the portrait's and the emblem's. */
export interface IdentityCard {
  positive: string
  back: string
}

export const terms = ['固定期限有效', '长期有效']

/** The whole application, empty where nothing was filled in. */
export const application = () => ({
  ...Object.fromEntries([...licenceFields, ...personFields].map(field => [field, kept.text(field)])),
  legal_person_image: JSON.stringify(kept.value<IdentityCard>('legal_person_image') ?? ''),
})
