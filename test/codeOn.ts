/*
 * Decodes the QR code in a picture on the page to its text, once the picture is visible and its
 * pixels are loaded.
 */
import { QRCanvas } from 'qr/dom.js'
import { expect } from 'vitest'
import type { Locator } from 'vitest/browser'

/** What somebody reads who scans a picture. */
export async function codeOn(shown: Locator) {
  await expect.element(shown).toBeVisible()
  const picture = shown.element() as HTMLImageElement
  await picture.decode()
  const canvas = new QRCanvas({}, { cropToSquare: false })
  return (await canvas.drawImage(picture, picture.naturalHeight, picture.naturalWidth)) as string
}
