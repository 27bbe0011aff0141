/** Merchants end their lines with a line feed or with ";", which also stands within tags and ends signs such as "&nbsp;". */
export const linesToHtml = (text?: string) =>
  (text ?? '').replace(/<[a-z/!][^<>]*>|&#?\w{2,};|[\n;]/gi, found => (/^[\n;]$/.test(found) ? '<br>' : found))
