import { afterEach, beforeEach, expect, test } from 'vitest'
import { revealAudioPassage } from './revealAudioPassage'

/** Shown in 600 px at the top of the window. With an inset of 140 px, what is heard belongs between 140 and 564. */
let pane: HTMLElement
let passage: HTMLElement

beforeEach(() => {
  document.body.innerHTML = `
    <div style="position: fixed; top: 0; height: 600px; overflow-y: auto">
      <div style="position: relative; height: 5000px; width: 300px">
        <p style="position: absolute; margin: 0"></p>
      </div>
    </div>
    <textarea style="position: fixed; bottom: 0"></textarea>`
  pane = document.querySelector('div') as HTMLElement
  passage = document.querySelector('p') as HTMLElement
})
afterEach(() => document.body.replaceChildren())

/** Pixels by which the pane is asked to scroll for a passage at that place in the window. */
function revealed(top: number, height: number): number | undefined {
  pane.scrollTop = 1000
  passage.style.top = `${1000 + top}px`
  passage.style.height = `${height}px`
  let moved: number | undefined
  pane.scrollBy = (way?: ScrollToOptions | number) => {
    if (typeof way === 'object') moved = way.top
  }
  revealAudioPassage(passage, undefined, 140)
  return moved
}

const cases: [rule: string, top: number, height: number, moved: number | undefined][] = [
  ['stays where it is in view', 200, 40, undefined],
  ['stays when only its beginning fits', 470, 2000, undefined],
  ['comes down from under the player', 100, 40, 100 - 140 - 93.28],
  ['comes up from below', 500, 200, 500 - 140 - 93.28],
]
for (const [rule, top, height, moved] of cases) {
  test(`a passage that is heard ${rule}`, () => {
    if (moved === undefined) expect(revealed(top, height)).toBeUndefined()
    else expect(revealed(top, height)).toBeCloseTo(moved)
  })
}

test('nothing moves while somebody writes', () => {
  document.querySelector('textarea')?.focus()
  expect(revealed(2000, 40)).toBeUndefined()
  document.querySelector('textarea')?.blur()
  expect(revealed(2000, 40)).toBeDefined()
})

test('words that are pressed while the page glides stay under the pointer', async () => {
  passage.style.top = '1000px'
  revealAudioPassage(passage)
  await expect.poll(() => pane.scrollTop).toBeGreaterThan(0)
  pane.dispatchEvent(new PointerEvent('pointerdown'))
  for (let last = -1; last !== pane.scrollTop; ) {
    last = pane.scrollTop
    for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame)
  }
  expect(pane.scrollTop).toBeLessThan(400)
})
