export { pickFor } from './pickers/pickFor'
