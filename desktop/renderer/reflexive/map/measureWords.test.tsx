/*
 * Compares wrappedLines with the line breaking of the page itself, for the same text, font and
 * width. It needs a page that is really laid out, since the expected number comes from a drawn
 * height.
 */
import { afterEach, expect, test } from 'vitest'
import { wrappedLines } from './measureWords'

const FONT = '400 16px sans-serif'
const WIDTH = 190

afterEach(() => document.body.replaceChildren())

/** As many as the page itself needs. */
function drawnLines(text: string): number {
  const box = document.createElement('div')
  box.textContent = text
  Object.assign(box.style, { font: FONT, lineHeight: '20px', width: `${WIDTH}px` })
  document.body.append(box)
  // Each line is 20 pixels high, so a box of 60 holds three.
  return box.offsetHeight / 20
}

const texts: [what: string, text: string][] = [
  ['words', 'Waiting for the boat that never came back in the winter'],
  ['Chinese, which has no spaces', '等他回来的那些日子里我们一直没有说话只是看着窗'],
  ['Japanese with punctuation', '「帰ってくる」と言ったきり、ずっと待っていた。'],
  ['two scripts', 'A letter from 他回来的那些日子, then nothing'],
]
for (const [what, text] of texts) {
  test(`text is measured with the lines that it takes: ${what}`, () => {
    expect(wrappedLines(text, FONT, WIDTH)).toBe(drawnLines(text))
  })
}
