/*
 * Renders the sheet in a browser and measures pixels, since rows, scroll places and focus depend
 * on real layout. The first test compares the text drawn for listening with the field beneath it
 * at several widths. The others open long interviews in a scrolling main element of a set height
 * and check where the view lands after an address, a return, a Tab, a cut and an undo. Each waits
 * for drawing before it measures, as positions read earlier could still change.
 */
import { useState } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { useSharedAudio } from '../audio/useSharedAudio'
import { onceDrawn } from '../frame/motion/onceDrawn'
import { LineDesk } from './LineDesk'
import { OpenTranscript } from './OpenTranscript'
import { Sheet } from './Sheet'

/**
 * Two spaces, a line break and a long run that wraps: the rows agree only if both layers treat
 * white space and width alike.
 */
const text = `Well,  it was the long drive home,\nand ${'nobody said a word until we '.repeat(9)}stopped.`
const words = [{ id: 'well', text: 'Well,', start: 0, end: 1 }]

const TAPE = 'kw-audio://tea/tape'

/** Somebody has listened to the first word. */
function Listener() {
  const { session } = useSharedAudio()
  // A state initialiser runs during the first render, and this component stands before the sheet,
  // so the sheet already finds the tape at 0.5, within the first word's 0 to 1. Later widths
  // update the same tree and don't seek again.
  useState(() => {
    session.activate(TAPE)
    session.seek(0.5, false)
  })
  return null
}

test('what is heard lies over the field in the same rows, however wide the window is', () => {
  const interview = makeDocument({ text, words })
  const desk = new LineDesk(new OpenTranscript('tea', 'ruth', interview))
  const show = (width: number) =>
    flushSync(() =>
      root.render(
        <MemoryRouter>
          <SharedAudioProvider>
            <Listener />
            <div style={{ width }}>
              <Sheet
                desk={desk}
                src={TAPE}
                size="comfortable"
                font="serif"
                showsPseudonyms={false}
                isMomentHeard={false}
              />
            </div>
          </SharedAudioProvider>
        </MemoryRouter>,
      ),
    )
  const rows = () => {
    const field = page.getByLabelText('Text for line 1').element()
    const heard = document.querySelector('[data-live-text]') as HTMLElement
    const { lineHeight, paddingTop, paddingBottom } = getComputedStyle(field)
    const letters = document.createRange()
    letters.selectNodeContents(heard)
    // clientHeight includes the padding, which would otherwise count as part of a row.
    const written = field.clientHeight - parseFloat(paddingTop) - parseFloat(paddingBottom)
    // One row may give several rectangles, for instance one for each piece of text; those with the
    // same rounded top count once.
    const tops = Array.from(letters.getClientRects(), ({ top }) => Math.round(top))
    return [new Set(tops).size, Math.round(written / parseFloat(lineHeight))]
  }
  for (const width of [1000, 870, 790, 730, 640]) {
    show(width)
    const [heard, written] = rows()
    // Makes sure that the text really wraps, so that the equality below isn't met by a single row.
    expect(heard).toBeGreaterThan(3)
    expect(heard).toBe(written)
  }
})

const answers = Array.from({ length: 60 }, () => ({ text: 'Nobody said a word. '.repeat(20) }))
/**
 * Shared by the tests that only look and scroll, and kept while the sheet is taken away, so the
 * same interview can be opened again. The test that cuts an answer makes its own desk.
 */
const desk = new LineDesk(new OpenTranscript('tea', 'ruth', makeDocument(...answers)))

async function showLongInterview(
  query: string,
  size: 'compact' | 'large' = 'compact',
  shown = desk,
) {
  flushSync(() =>
    root.render(
      <MemoryRouter initialEntries={[`/${query}`]}>
        <SharedAudioProvider>
          <main tabIndex={-1} style={{ height: 500, overflowY: 'auto' }}>
            <Sheet
              desk={shown}
              src={undefined}
              size={size}
              font="serif"
              showsPseudonyms={false}
              isMomentHeard={false}
            />
          </main>
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await new Promise<void>(onceDrawn)
}

/** Pixels between the top of the view and the middle of a line. */
function middleOf(line: number): number {
  const { top, height } = page
    .getByLabelText(`Text for line ${line}`)
    .element()
    .getBoundingClientRect()
  return top + height / 2 - (document.querySelector('main')?.getBoundingClientRect().top ?? 0)
}

test('an interview opens where its address leads, and stays there in larger type', async () => {
  await showLongInterview('?line=40&letter=200')
  // An answer has about 400 letters, so letter 200 lies near the middle of its line, which is why
  // the middle is measured. A precision of -1 allows a difference of less than 5 pixels.
  await expect.poll(() => middleOf(40)).toBeCloseTo(72, -1)
  await showLongInterview('?line=40&letter=200', 'large')
  await expect.poll(() => middleOf(40)).toBeCloseTo(72, -1)
})

test('an interview opens again at the words where its correction was left', async () => {
  await showLongInterview('?line=30')
  // Waits for the last of the 60 lines, so that no line is still to be added when the view is
  // moved.
  await expect.element(page.getByLabelText('Text for line 60')).toBeInTheDocument()
  await new Promise<void>(onceDrawn)
  page.getByLabelText('Text for line 35').element().scrollIntoView()
  await new Promise<void>(onceDrawn)
  const left = middleOf(35)
  flushSync(() => root.render(null))
  // With no line in the address, only the place that was left can decide where the view opens.
  await showLongInterview('')
  await expect.poll(() => middleOf(35)).toBeCloseTo(left + 8, -1)
})

test('by keyboard, whoever comes back to an interview goes on in the line that is seen', async () => {
  await showLongInterview('?line=40')
  const pane = document.querySelector('main') as HTMLElement
  const { scrollTop } = pane
  pane.focus({ preventScroll: true })
  await userEvent.keyboard('{Tab}')
  await expect.element(page.getByLabelText('Text for line 40')).toHaveFocus()
  // Focusing the field must not move the view: it was in sight already.
  expect(pane.scrollTop).toBe(scrollTop)
  pane.scrollTop = 0
  pane.focus({ preventScroll: true })
  await userEvent.keyboard('{Tab}')
  await expect.element(page.getByRole('button', { name: 'Play' }).first()).toHaveFocus()
})

test('the words stay where they are when their answer is cut below them', async () => {
  const long = new OpenTranscript('tea', 'ann', makeDocument({ text: 'It was late. '.repeat(900) }))
  const cut = new LineDesk(long)
  await showLongInterview('?line=1&letter=5000', 'compact', cut)
  const pane = document.querySelector('main') as HTMLElement
  const { scrollTop } = pane
  expect(scrollTop).toBeGreaterThan(500)
  const field = page.getByLabelText('Text for line 1').element() as HTMLTextAreaElement
  field.focus({ preventScroll: true })
  // The address leads to letter 5000 and the cut comes at 6500, further down in the same answer.
  // Sentences of 13 letters put 6500 exactly between two of them.
  field.setSelectionRange(6500, 6500)
  flushSync(() => cut.split('turn-1'))
  await expect.element(page.getByLabelText('Text for line 2')).toBeInTheDocument()
  await new Promise<void>(onceDrawn)
  expect(pane.scrollTop).toBeCloseTo(scrollTop, -1)
  // From elsewhere, undo leads to the cut, not to the beginning of the answer.
  pane.scrollTop = 0
  await new Promise<void>(onceDrawn)
  cut.step('undo')
  // Had undo left the view at the top, the difference would be the old scrollTop, checked above to
  // be over 500, the height given to the pane.
  expect(Math.abs(pane.scrollTop - scrollTop)).toBeLessThan(pane.clientHeight)
})
