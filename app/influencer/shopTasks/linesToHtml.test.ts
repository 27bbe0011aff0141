/*
 * Checks which semicolons and line feeds become line breaks, and which stay because they belong to
 * a tag or a sign.
 */
import { expect, test } from 'vitest'
import { linesToHtml } from './linesToHtml'

// "&KTV;" has capitals and is no sign, so its ";" ends a line; "<500" begins no tag.
test.each([
  ['火锅&KTV;酒店', '火锅&KTV<br>酒店'],
  ['&lt;p style=&quot;color:red;font-size:12px&quot;&gt;免预约&lt;/p&gt;', '<p style="color:red;font-size:12px">免预约</p>'],
  ['满300<500可用;周末通用\n免预约', '满300<500可用<br>周末通用<br>免预约'],
  [
    '<p style="color:red;font-size:12px">周末&nbsp;&#39;通用&#39;</p>;免预约',
    '<p style="color:red;font-size:12px">周末&nbsp;&#39;通用&#39;</p><br>免预约',
  ],
])('%s has its lines', (text, html) => expect(linesToHtml(text)).toBe(html))
