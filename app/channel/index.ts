/** Invitations and the user's own page lead into the programme. */
export { programmes, roles } from './programme'
export { applyFor } from './roles'
