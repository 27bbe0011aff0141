import { readEscaped } from '../../../ui/RichText.vue'

/** Merchants end their lines with a line feed or with ";", which also stands within tags and ends signs such as "&nbsp;". */
export const linesToHtml = (text?: string) =>
  readEscaped(text ?? '').replace(/<[a-zA-Z/!][^<>]*>|&(#\w+|[a-z]{2,}\d*);|[\n;]/g, found =>
    /^[\n;]$/.test(found) ? '<br>' : found,
  )
