/** What the phone keeps of a merchant's application between its forms, by the names that it is sent under. */
export const licenceFields = [
  'license_name',
  'business_license_image',
  'license_type',
  'license_time',
  'license_create_time',
  'license_person',
  'license_address',
  'license_company',
  'license_id',
] as const
export const personFields = ['person_type', 'person_name', 'person_number', 'validity_time'] as const

/**
 * What somebody filled in or chose for themselves, and the codes that they invite others by. The next user's orders,
 * applications and invitations don't carry it.
 */
export const personalKeys = [
  'code',
  'my_share_code',
  'address',
  'confirmId',
  'checkedData',
  'legal_person_image',
  ...licenceFields,
  ...personFields,
]
