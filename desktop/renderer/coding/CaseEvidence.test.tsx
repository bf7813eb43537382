/*
 * Tests the source dialog in a real browser, over a screen with its own audio player that shares
 * one audio session with it. The tests open the dialog on a saved quotation, select words by
 * pointer or keyboard, and look at what reaches the mocked annotation store. What the dialog was
 * drawn from and what the store answers when asked again are kept apart, so a test can let the
 * interview change in between.
 */
import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Annotation, AnnotationPatch } from '../../shared/coding/annotations'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeSilence } from '../../testing/makeSilence'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { AudioPlayer } from '../audio/AudioPlayer'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { useSharedAudio } from '../audio/useSharedAudio'
import { CaseEvidence } from './CaseEvidence'
import type { SourceContextRequest } from './sourceContext'

/**
 * The second turn holds a line break and a double space on purpose: the page shows them as single
 * spaces, while offsets and stored quotes must count them as they are.
 */
const doc = makeDocument(
  { text: 'And then?' },
  { text: 'I stayed.\nI  stayed the winter.' },
  { text: 'By the sea.', conceptual_notes: 'The sea as a wall.' },
)
const extract = makeAnnotation({ segment_id: 'turn-2', line_number: 2, quote: 'the winter' })

/**
 * Filled by the Session component at each render, so that tests can ask what the shared audio is
 * doing.
 */
let session: ReturnType<typeof useSharedAudio>['session']
const [close, changed, openTranscript] = [vi.fn(), vi.fn(), vi.fn()]

function Session() {
  session = useSharedAudio().session
  return null
}

interface Shown {
  quote?: string
  turn?: string
  line?: number
  pet?: string
  source?: Partial<SourceContextRequest>
  notes?: readonly Annotation[]
}

/** Opens the source of a quotation that was saved with these words and this turn. */
function show(shown: Shown = {}) {
  // By default the quotation is found where it was saved. A test changes only what should be
  // adrift, such as the words or the turn.
  const { quote = 'the winter', turn = 'turn-2', line = 2, pet = '', source, notes = [] } = shown
  // The annotation has the same id, words and place as the statement, so changing one option moves
  // both.
  const saved = { ...extract, quote, segment_id: turn, line_number: line }
  const statement = {
    key: extract.id,
    annotation_id: extract.id,
    text: 'Staying',
    pet,
    quote,
    line,
  }
  render(
    <CaseEvidence
      interviews={[]}
      projectId="project"
      source={{
        transcriptId: 'interview',
        doc,
        statement: { ...statement, segment_id: turn },
        ...source,
      }}
      annotations={[saved, ...notes]}
      close={close}
      changed={changed}
      openTranscript={openTranscript}
    />,
  )
}

/** Over a screen that plays another interview. */
function render(dialog: ReactNode) {
  // Drawn at once, because the tests look up turns right after this with a lookup that does not
  // wait.
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Session />
          <AudioPlayer src={tape} />
          {dialog}
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
}

const tape = makeSilence(60)
/**
 * Read anew at each load, so a test that replaces it after opening the dialog changes the
 * interview behind the dialog's back.
 */
let stored: TranscriptDocument

beforeEach(() => {
  stored = doc
  api.transcript.load.mockImplementation(async () => stored)
  api.annotations.update.mockImplementation(async (_project, _id, patch: AnnotationPatch) => ({
    ...extract,
    ...(patch as object),
  }))
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const question = page.getByRole('region', { name: 'Repair source link' })
/**
 * The lookup takes any run of white space as one space, so a turn is named here by the words as
 * they are read.
 */
const words = (text: string) => page.getByLabelText(text, { exact: true }).element()

/** As the pointer does, from a letter of one turn to one of the same or another. */
function drag(from: Element, start: number, to: Element, end: number) {
  // Offsets count within the first piece of text of the element. One beyond the end of that piece
  // would make the selection throw.
  const letters = (element: Element) => {
    const pieces = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
    return pieces.nextNode() as Text
  }
  getSelection()?.setBaseAndExtent(letters(from), start, letters(to), end)
  // The event has to bubble, since React listens at its root and not at the turn. Flushing lets
  // the test see the resulting choice at once.
  flushSync(() => to.dispatchEvent(new MouseEvent('mouseup', { bubbles: true })))
}

test('leads a link to other words, counted in the turn’s own text', async () => {
  show({ quote: 'the summer' })
  await expect.element(page.getByText(/could not be found in this passage/)).toBeVisible()
  const turn = words('I stayed. I stayed the winter.')
  drag(turn, 10, turn, 19)
  await expect.element(question).toHaveTextContent('“I stayed”')
  await button('Use this passage').click()
  await expect
    .element(page.getByText('Source link updated. Your analysis is unchanged.'))
    .toBeVisible()
  // The quote keeps both spaces, although the question above showed it with one. The offsets
  // belong to the turn's own text and would not fit a tidied quote.
  expect(api.annotations.update).toHaveBeenCalledWith('project', extract.id, {
    segment_id: 'turn-2',
    line_number: 2,
    quote: 'I  stayed',
    quote_start: 10,
    quote_end: 19,
    timestamp: '',
    speaker: 'Participant',
  })
  expect(changed).toHaveBeenCalledOnce()
  await expect.element(page.getByLabelText('Selected quotation')).toHaveTextContent('“I stayed”')
  await userEvent.keyboard('{Escape}')
  expect(close).toHaveBeenCalledOnce()
})

test('refuses words that the interview no longer has there, and keeps the choice', async () => {
  // The order matters: the dialog is drawn from the old interview first, and only then does the
  // stored one change.
  show()
  stored = makeDocument({ text: 'And so?' }, { text: 'I left.' }, { text: 'By the sea.' })
  const turn = words('And then?')
  drag(turn, 0, turn, 8)
  await button('Use this passage').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('The source changed again.')
  // The refusal has to come before anything is written, and the choice stays so that the
  // researcher doesn't lose it.
  expect(api.annotations.update).not.toHaveBeenCalled()
  await expect.element(question).toHaveTextContent('“And then”')
})

test('chooses words by keyboard, and none across two turns', async () => {
  show()
  // The selection starts in the first turn and ends in the third. A link names one turn, so no
  // question may appear.
  drag(words('And then?'), 4, words('By the sea.'), 3)
  expect(question.elements()).toHaveLength(0)
  // The selection across turns is still there and would otherwise mix with the one made by
  // keyboard.
  getSelection()?.removeAllRanges()
  ;(words('By the sea.') as HTMLElement).focus()
  // Two presses are expected to take in two words, so an arrow moves by a word here and not by a
  // letter.
  await userEvent.keyboard('{Shift>}{ArrowRight}{ArrowRight}{/Shift}')
  await expect.element(question).toHaveTextContent('“By the”')
  await button('Keep existing link').click()
  expect(question.elements()).toHaveLength(0)
})

test('a turn that was removed leaves what stands there now, to be used whole', async () => {
  show({ turn: 'gone', line: 9 })
  await expect.element(page.getByText(/The saved passage was removed/)).toBeVisible()
  await expect.element(page.getByText('The sea as a wall.')).toBeVisible()
  // There is no quotation to show as selected, because the saved words were not found in the turn
  // that stands in.
  expect(page.getByLabelText('Selected quotation').elements()).toHaveLength(0)
  await button('Use this whole passage…').click()
  // The button that was pressed goes away once there is a choice, so the focus has to move on to
  // the question.
  await expect.element(button('Use this passage')).toHaveFocus()
  await expect.element(question).toHaveTextContent('“By the sea.”')
})

test('without a recording nothing else is heard, until the dialog is left', async () => {
  await userEvent.click(document.body)
  render(null)
  await button('Play').click()
  await expect.poll(() => session.getSnapshot().playing).toBe(true)
  // No recording is named here, so the dialog has nothing of its own to play and must stop the
  // other interview.
  show()
  await expect.element(page.getByText('This interview has no linked audio.')).toBeVisible()
  await expect.poll(() => session.getSnapshot().playing).toBe(false)
  // This covers the player of the screen beneath as well: its button has to be gone while the
  // dialog is open.
  expect(button('Play').elements()).toHaveLength(0)
  await button('Show in transcript').click()
  expect(openTranscript).toHaveBeenCalledWith('interview', 2, extract.id)
  // Drawing the same screen without the dialog takes the silence away, and the player must come
  // back.
  render(null)
  await expect.element(button('Play')).toBeVisible()
})

test('a recording that can’t be opened is told of', async () => {
  show({ source: { audioId: 'tape' } })
  await expect.element(button('Play this passage')).toBeVisible()
  await expect.element(page.getByText(/The audio could not be opened/)).toBeVisible()
  // The session must hold the address of the dialog's recording, made of the project and audio
  // ids, and no longer that of the screen beneath.
  expect(session.getSnapshot().src).toBe('kw-audio://project/tape')
})

test('a statement leaves its theme, and stays when that fails', async () => {
  show({ pet: 'Holding on' })
  // Only the first attempt fails. The second press reaches the mock set up before each test, which
  // succeeds.
  api.annotations.update.mockRejectedValueOnce(new Error('The disk is full.'))
  const remove = button('Remove this statement’s theme link')
  await remove.click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('The disk is full.')
  // Closing after a failure would hide the message and look as if the link had been removed.
  expect(close).not.toHaveBeenCalled()
  await remove.click()
  await expect.poll(() => close.mock.calls.length).toBe(1)
  expect(api.annotations.update).toHaveBeenLastCalledWith('project', extract.id, { pet: '' })
})

test('a note that is a line of its turn is shown once, and every note by what screens call its kind', () => {
  // The first note repeats the conceptual line that the third turn already has, and the second
  // exists only as an annotation.
  const notes = ['The sea as a wall.', 'Only here.'].map((note_text, at) =>
    makeAnnotation({ id: `${at}`, line_number: 3, note_kind: 'conceptual', note_text }),
  )
  show({ turn: 'turn-3', line: 3, quote: 'the sea', notes })
  // Two notes and the turn's own line make three sources, but two terms are expected, as the
  // repeated one counts once.
  expect(
    page
      .getByRole('term')
      .elements()
      .map(({ textContent }) => textContent),
  ).toEqual(['Conceptual', 'Conceptual'])
  expect(page.getByText('The sea as a wall.').elements()).toHaveLength(1)
})
