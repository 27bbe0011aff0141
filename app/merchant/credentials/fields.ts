import { kept } from '../../shell/session'

/** What the phone keeps of the application between its forms, by the names that it is sent under. */
const fields = [
  ...['license_name', 'business_license_image', 'license_type', 'license_time', 'license_create_time', 'license_person'],
  ...['license_address', 'license_company', 'license_id'],
  ...['person_type', 'person_name', 'person_number', 'validity_time'],
]

/** Both sides of an identity card: the portrait's and the emblem's. */
export interface IdentityCard {
  positive: string
  back: string
}

export const terms = ['固定期限有效', '长期有效']

/** The whole application, empty where nothing was filled in. */
export const application = () => ({
  ...Object.fromEntries(fields.map(field => [field, kept.text(field)])),
  legal_person_image: JSON.stringify(kept.value<IdentityCard>('legal_person_image') ?? ''),
})
