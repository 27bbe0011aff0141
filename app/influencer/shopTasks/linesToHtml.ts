/** Merchants end their lines with a line feed or with ";". */
export const linesToHtml = (text?: string) => (text ?? '').replace(/[\n;]/g, '<br>')
