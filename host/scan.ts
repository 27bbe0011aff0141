import { standIn } from './standIn'

/** Reads a QR code with the camera or from a picture. Nothing comes back when the user closes the scanner. */
export async function scan() {
  const { default: Scanner } = await import('./Scanner.vue')
  return standIn<string>(Scanner, {})
}
