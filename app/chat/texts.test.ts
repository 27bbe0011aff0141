/*
 * Checks how links travel: withAnchors wraps them for sending, withoutAnchors restores what was
 * written, and partsOf and sharedFile decide what the receiver sees.
 */
import { expect, test } from 'vitest'
import { partsOf } from './room/textParts'
import { sharedFile, withAnchors, withoutAnchors } from './texts'

const anchor = (link: string) => `<a href=${link}>${link}</a>`
const link = 'https://a.example/x?y=1&z=2'

// The bracket in a_(b) closes one that the link opened and stays, while the next one ends the
// sentence.
test.each([
  ['看 http://b.example 和 https://a.example/x?y=1&z=2 吧', `看 ${anchor('http://b.example')} 和 ${anchor(link)} 吧`],
  [`${anchor(link)} http://b.example`, `${anchor(link)} ${anchor('http://b.example')}`],
  [
    '（见http://b.example/a_(b)，或https://c.example/d.）',
    `（见${anchor('http://b.example/a_(b)')}，或${anchor('https://c.example/d')}.）`,
  ],
  ['没有链接 <b> https://...', '没有链接 <b> https://...'],
])('"%s" travels with anchors and is read as it was written', (text, sent) => {
  expect(withAnchors(text)).toBe(sent)
  // The text goes through withoutAnchors too, because the second row starts with an anchor
  // already.
  expect(withoutAnchors(sent)).toBe(withoutAnchors(text))
})

test('a text shows links, emoji and otherwise its letters', () => {
  // U+202E turns the direction of writing, so the anchor pattern refuses this link.
  const backwards = anchor('https://a.example/\u202Emoc.knab')
  expect(partsOf(`[玫瑰]看[这个]${anchor(link)}<a href="https://c.example">c</a>${backwards}`)).toEqual([
    { name: '[玫瑰]', picture: expect.any(String) },
    { text: '看[这个]' },
    { link },
    { text: `<a href="https://c.example">c</a>${backwards}` },
  ])
})

test.each([
  ['https://a.example/报价.PDF', 'pdf'],
  ['https://a.example/x.exe', undefined],
  ['明天带上 report.pdf', undefined],
  ['javascript:alert(1)//.pdf', undefined],
])('%s shares a file of the kind %s', (text, kind) => expect(sharedFile(text)).toBe(kind))
