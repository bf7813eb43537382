/*
 * Checks in a real layout that ReadingPlace holds the words being read while sizes, frames and
 * hidden lines change around them. The tests draw a scrolling section, start watch, scroll, wait
 * until that is drawn and then change the layout. Watching has to start first where the scroll
 * itself is to count as somebody going there. The answer of watch is called at the end, so that no
 * observer outlives its test.
 */
import { flushSync } from 'react-dom'
import { afterEach, expect, test, vi } from 'vitest'
import { root } from '../../testing/pageRoot'
import { onceDrawn } from '../frame/motion/onceDrawn'
import { ReadingPlace, showWords } from './ReadingPlace'

/**
 * With 30 pixels to a line, the text is 1800 high and line n begins at n * 30, which is what the
 * sums below rest on.
 */
const LINES = Array.from({ length: 60 }, (_, line) => `Line ${line}`)

const TEXT = LINES.map((line) => (
  <p key={line} style={{ margin: 0, height: 30 }}>
    {line}
  </p>
))

// The clock that readOn shifts must not reach the next test.
afterEach(() => vi.restoreAllMocks())

/** A text that is higher than its area. */
function openText() {
  // Drawn synchronously, so that the elements can be queried right after. The browser's own scroll
  // anchoring is off: what holds the words is then ReadingPlace alone.
  flushSync(() =>
    root.render(
      <section style={{ height: 400, overflowY: 'auto', overflowAnchor: 'none' }}>
        <div>{TEXT}</div>
      </section>,
    ),
  )
  const area = document.querySelector('section') as HTMLElement
  const lines = [...area.querySelectorAll('p')]
  return { area, lines }
}

/** Goes to the middle of a text under a frame, and folds the frame after some milliseconds. */
async function readOn({ foldsAfter }: { foldsAfter: number }) {
  flushSync(() =>
    root.render(
      <main style={{ display: 'flex', flexDirection: 'column', height: 400 }}>
        <header style={{ height: 90, flex: 'none', transition: 'height 200ms linear' }} />
        <section style={{ flex: 1, overflowY: 'auto', overflowAnchor: 'none' }}>
          <div>{TEXT}</div>
        </section>
      </main>,
    ),
  )
  const area = document.querySelector('section') as HTMLElement
  const frame = document.querySelector('header') as HTMLElement
  const leave = new ReadingPlace(area, 'p').watch()
  area.scrollTop = 600
  await new Promise<void>(onceDrawn)
  const now = performance.now.bind(performance)
  // The scroll was timed by the real clock. 2000 more milliseconds put the fold well after the 500
  // for which the text moves along with its frame; 0 leaves the fold of 200 within them.
  vi.spyOn(performance, 'now').mockImplementation(() => now() + foldsAfter)
  const inWindow = () => area.querySelectorAll('p')[20]?.getBoundingClientRect().top ?? 0
  const inArea = () => inWindow() - area.getBoundingClientRect().top
  const before = { inWindow: inWindow(), inArea: inArea() }
  // Listened for before the height changes, so that the end can't be missed.
  const folded = new Promise((ended) => frame.addEventListener('transitionend', ended))
  frame.style.height = '0'
  await folded
  return { before, inWindow, inArea, leave }
}

test('the words that are read stay where they are while the frame above them folds away', async () => {
  const { before, inWindow, leave } = await readOn({ foldsAfter: 2000 })
  await expect.poll(() => Math.abs(inWindow() - before.inWindow)).toBeLessThan(4)
  leave()
})

test('words that were just gone to stay at the top, also when the frame folds because of that', async () => {
  const { before, inArea, leave } = await readOn({ foldsAfter: 0 })
  await expect.poll(() => Math.abs(inArea() - before.inArea)).toBeLessThan(4)
  leave()
})

test('the line that somebody has just gone to is known before it is drawn', () => {
  // The guess of 300 is the true height of ten lines, so places add up even while a part is
  // skipped.
  const skipped = { contentVisibility: 'auto', containIntrinsicBlockSize: 'auto 300px' } as const
  flushSync(() =>
    root.render(
      <section style={{ height: 200, overflowY: 'auto' }}>
        {[0, 10, 20, 30, 40, 50].map((first) => (
          <div key={first} style={skipped}>
            {TEXT.slice(first, first + 10)}
          </div>
        ))}
      </section>,
    ),
  )
  const area = document.querySelector('section') as HTMLElement
  area.scrollTop = 36 * 30
  const read = vi.fn()
  // Nothing is awaited after the scroll: watch looks at once and its answer ends it straight away,
  // which leaves exactly one call.
  new ReadingPlace(area, 'p', ({ textContent }) => read(textContent)).watch()()
  expect(read.mock.calls).toEqual([['Line 36']])
})

test('the words that are read near the end stay when what is above them becomes shorter', async () => {
  const { area, lines } = openText()
  const leave = new ReadingPlace(area, 'p').watch()
  area.scrollTop = 40 * 30
  await new Promise<void>(onceDrawn)
  for (const line of lines.slice(0, 30)) line.style.height = '10px'
  // 30 lines of 10 and 30 of 30 make 1200, of which 400 are in view: the browser itself has pushed
  // the scroll back from 1200 to 800.
  expect(area.scrollTop).toBe(30 * 10 + 30 * 30 - 400)
  // The browser may tell of this before it tells of the new layout.
  area.dispatchEvent(new Event('scroll'))
  await expect.poll(() => area.scrollTop).toBe(30 * 10 + 10 * 30)
  leave()
})

test('words that were hidden are read on once they are back, unless somebody went elsewhere', async () => {
  const { area, lines } = openText()
  const leave = new ReadingPlace(area, 'p:not([hidden])').watch()
  const list = async (isListed: (line: number) => boolean) => {
    for (const [line, part] of lines.entries()) part.hidden = !isListed(line)
    await new Promise<void>(onceDrawn)
  }
  const topOf = (line: number) => lines[line]?.getBoundingClientRect().top ?? 0
  const { top } = area.getBoundingClientRect()
  area.scrollTop = 21 * 30
  await list(() => true)
  await list((line) => line % 2 === 0)
  expect(topOf(22)).toBe(top)
  await list(() => false)
  await list(() => true)
  expect(topOf(21)).toBe(top)

  await list((line) => line % 2 === 0)
  area.dispatchEvent(new PointerEvent('pointerdown'))
  await list(() => true)
  expect(topOf(22)).toBe(top)
  leave()
})

test('the same letter is at the top after the window was narrower for a while', async () => {
  flushSync(() =>
    root.render(
      <section style={{ height: 200, overflowY: 'auto', overflowAnchor: 'none' }}>
        <p>{LINES.join(', and ').repeat(9)}</p>
      </section>,
    ),
  )
  const area = document.querySelector('section') as HTMLElement
  const read = vi.fn()
  const leave = new ReadingPlace(area, 'p', (_line, letter) => read(letter)).watch()
  area.scrollTop = 0.6 * area.scrollHeight
  await new Promise<void>(onceDrawn)
  const letter = read.mock.lastCall?.[0]
  // Taking the first letter in view anew at each width would let the text creep; the held letter
  // has to come through all six.
  for (const width of [500, 430, 370, 410, 480, 560]) {
    area.style.width = `${width}px`
    await new Promise<void>(onceDrawn)
  }
  area.style.width = ''
  await new Promise<void>(onceDrawn)
  expect(read.mock.lastCall).toEqual([letter])
  leave()
})

test('words that somebody was led to stay there when the lines above them turn out to be higher', async () => {
  // Ten lines take 300 pixels, not the guessed 60, so a part above grows by 240 once it is drawn.
  const guessed = { contentVisibility: 'auto', containIntrinsicBlockSize: 'auto 60px' } as const
  flushSync(() =>
    root.render(
      <section style={{ height: 200, overflowY: 'auto', overflowAnchor: 'none' }}>
        <div>
          {[0, 10, 20, 30, 40, 50].map((first) => (
            <div key={first} style={guessed}>
              {TEXT.slice(first, first + 10)}
            </div>
          ))}
        </div>
      </section>,
    ),
  )
  const area = document.querySelector('section') as HTMLElement
  const line = area.querySelectorAll('p')[48] as HTMLElement
  const leave = new ReadingPlace(area, 'p').watch()
  // Finds its area among those being watched, so it would do nothing before watch.
  showWords(line)
  const middle = () => {
    const [words, box] = [line.getBoundingClientRect(), area.getBoundingClientRect()]
    return words.top + words.height / 2 - (box.top + box.height / 2)
  }
  // 15 pixels are half a line.
  await expect.poll(() => Math.abs(middle())).toBeLessThan(15)
  // Looked at once more after another drawing, as parts that get their real height late could
  // still push the line away.
  await new Promise<void>(onceDrawn)
  expect(Math.abs(middle())).toBeLessThan(15)
  leave()
})
