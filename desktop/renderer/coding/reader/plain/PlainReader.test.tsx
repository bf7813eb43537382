/*
 * Runs the whole reader in a browser against mocked api calls, and checks what somebody at the
 * page would notice: focus, selection, scrolling and what is sent off. `open` renders the reader
 * and waits for its first turn; `drag` and `letter` choose words by their offsets in a turn. The
 * transcript and its passages live in `file` and `extracts`, which are set anew before each test
 * and read by the mocks when they are called. A test therefore changes them before the load that
 * is to see the change.
 */
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Annotation } from '../../../../shared/coding/annotations'
import type { TranscriptDocument } from '../../../../shared/transcript/transcriptDocument'
import { api } from '../../../../testing/api'
import { makeAnnotation } from '../../../../testing/makeAnnotation'
import { makeCode } from '../../../../testing/makeCode'
import { makeInterview, makeStudy } from '../../../../testing/makeProject'
import { makeDocument } from '../../../../testing/makeTurn'
import { root } from '../../../../testing/pageRoot'
import { onceDrawn } from '../../../frame/motion/onceDrawn'
import '../../../frame/base.css'
import { SharedAudioProvider } from '../../../audio/SharedAudioProvider'
import { keepBusyFocus } from '../../../frame/keepBusyFocus'
import { loadStudioSession } from '../../../studio/studioSession'
import { textRange } from '../../../transcript/textRange'
import type { ReaderHost } from '../ReaderHost'
import { ReflexiveCoding } from '../reflexive/ReflexiveCoding'

const project = makeStudy({ method_type: 'narrative', transcripts: [makeInterview()] })
const codes = ['Home', 'Loss', 'Work'].map((name) => makeCode({ id: name.toLowerCase(), name }))
const codePassage = vi.fn<NonNullable<ReaderHost['codePassage']>>()
const observe = vi.fn()
let file: TranscriptDocument
let extracts: Annotation[]

// The stored place of an interview would otherwise lead from one test into the next.
beforeEach(() => {
  localStorage.clear()
  file = makeDocument({ text: 'And then?' }, { text: 'The tea was cold.' }, { text: 'I left.' })
  extracts = []
  // Reads the variable at the time of the call, so a test can replace `file` later and have the
  // next load return it.
  api.transcript.load.mockImplementation(async () => file)
  api.annotations.list.mockImplementation(async () => extracts)
  api.codebook.list.mockResolvedValue(codes)
  // The answer is not put into `extracts`, so a later listing does not hold it.
  codePassage.mockImplementation(async ({ words }) => makeAnnotation({ quote: words }))
})

/**
 * `host` is spread last and can replace each prop before it, the project included. A second call
 * renders into the same root: it updates the reader that is there, unless null was rendered in
 * between.
 */
async function open(host: Partial<ReaderHost> = {}) {
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <main style={{ display: 'grid', grid: 'minmax(0, 1fr) / auto', height: 500 }}>
            <ReflexiveCoding
              project={project}
              caseId="ruth"
              openSource={() => undefined}
              codePassage={codePassage}
              observe={observe}
              {...host}
            />
          </main>
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await expect.element(area).toBeVisible()
  // Turns can be acted on from here. Visible does not mean within the viewport, so a reader that
  // opens further down passes too.
  await expect.element(page.getByText(file.segments[0]?.text ?? '').first()).toBeVisible()
}

const area = page.getByRole('region', { name: 'Interview passages' })
/**
 * Found by the label that the composer has for codes and passages; the form for a voice mark has
 * another.
 */
const form = page.getByRole('form', { name: 'Code selected passage' })
const wordsOf = (turn: number) =>
  document.querySelector(`[data-turn-words="turn-${turn}"]`) as HTMLElement

/** Selects as the pointer does, and lets go of it somewhere. */
function drag(from: [turn: number, letter: number], to: [Node, number], released = document.body) {
  // The offsets count within the turn's first text node, so in a turn with marked words they reach
  // no further than the first mark.
  const start = wordsOf(from[0])
  start.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  // Dispatched events do not move the focus as a real press does, so it is set by hand.
  start.focus()
  getSelection()?.setBaseAndExtent(start.firstChild as Node, from[1], ...to)
  released.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }))
}
const letter = (turn: number, at: number): [Node, number] => [wordsOf(turn).firstChild as Node, at]

test('an arrow leads on while a turn is being coded, which is chosen again if it can’t be', async () => {
  await open()
  // Replaced as soon as the promise is made, so that the test decides when the save fails. It must
  // still be running at ArrowDown, since the composer leads on to another turn only during a save.
  let refuse = () => {}
  codePassage.mockReturnValueOnce(
    new Promise((_, reject) => {
      refuse = () => reject(new Error('The disk is full.'))
    }),
  )
  wordsOf(1).focus()
  await userEvent.keyboard('{Enter}Loss{Enter}{ArrowDown}')
  expect(document.activeElement).toBe(wordsOf(2))
  refuse()
  // The failure brings back the first turn's words together with the name that was typed for them,
  // though the focus had gone on to turn 2.
  await expect.element(form).toHaveTextContent('“And then?”')
  await expect.element(form.getByRole('textbox')).toHaveValue('Loss')
  await expect.element(page.getByText('The disk is full.')).toBeVisible()
})

test('words are coded as they were chosen, wherever the pointer was let go', async () => {
  await open()
  // In “The tea was cold.” the letters from 4 up to 7 are “tea”. `drag` lets go on the body,
  // outside the turn.
  drag([2, 4], letter(2, 7))
  await expect.element(form).toHaveTextContent('“tea”')
  await userEvent.keyboard('Home{Enter}')
  // Polled because the call follows the key asynchronously. `lastCall` is the list of arguments,
  // hence the array around the one object.
  await expect
    .poll(() => codePassage.mock.lastCall)
    .toEqual([
      {
        transcriptId: 'ruth',
        segmentId: 'turn-2',
        start: 4,
        end: 7,
        words: 'tea',
        name: 'Home',
      },
    ])
  await expect.element(form).not.toBeInTheDocument()
  // Nothing was typed after the submit, so `isDone` hands the focus from the field to the turn's
  // words.
  await expect.element(wordsOf(2)).toHaveFocus()

  // Three clicks select up to the start of what comes next.
  drag([2, 0], [wordsOf(3).closest('article') as Element, 0])
  await expect.element(form).toHaveTextContent('“The tea was cold.”')
})

test('a code that is applied from the list gives the focus back to its words', async () => {
  // `keepBusyFocus` returns what ends it again, and that runs when the test is over.
  onTestFinished(keepBusyFocus())
  codePassage.mockImplementation(async ({ words }) => {
    // Long enough for the browser to take the focus off what is disabled meanwhile.
    await expect.poll(() => document.activeElement).toBe(document.body)
    return makeAnnotation({ quote: words })
  })
  await open()
  wordsOf(2).focus()
  // From the field, the first Tab reaches the submit button and the second the only code that “Lo”
  // leaves, which is Loss.
  await userEvent.keyboard('{Enter}Lo{Tab}{Tab}{Enter}')
  await expect.element(form).not.toBeInTheDocument()
  await expect.element(wordsOf(2)).toHaveFocus()
  // A code from the list is sent by its id, not by the name in the field.
  expect(codePassage.mock.lastCall).toMatchObject([{ codeId: 'loss' }])
})

test('words are chosen by keys pressed one after the other, are said, and are coded by Enter', async () => {
  await open()
  wordsOf(2).focus()
  await expect.element(wordsOf(2)).toHaveAccessibleDescription(/^Participant/)
  // Shift is pressed and let go each time, so the choice has to grow over two separate presses:
  // first “The”, then “The tea”.
  const more = '{Shift>}{ArrowRight}{/Shift}'
  await userEvent.keyboard(more + more)
  await expect.element(page.getByText('Chosen: The tea', { exact: true })).toBeInTheDocument()
  await expect.element(wordsOf(2)).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(form).toHaveTextContent('“The tea”')
  await expect.element(form.getByRole('textbox')).toHaveFocus()
})

test('words are chosen from a coded passage that has the focus too', async () => {
  // “tea” becomes a button within the turn's text, which can have the focus itself.
  extracts = [
    makeAnnotation({
      transcript_id: 'ruth',
      segment_id: 'turn-2',
      quote: 'tea',
      code_ids: ['home'],
    }),
  ]
  await open()
  const passage = page.getByRole('button', { name: 'tea', exact: true })
  await expect.element(passage).toBeVisible()
  ;(passage.element() as HTMLElement).focus()
  // The choice begins at the start of the turn, not at the passage that has the focus, so one step
  // gives “The”.
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}{Enter}')
  await expect.element(form).toHaveTextContent('“The”')

  // The passage itself would open its own card as it gets the focus, in place of what is new.
  await userEvent.keyboard('Time{Enter}')
  await expect.element(form).not.toBeInTheDocument()
  await expect.element(wordsOf(2)).toHaveFocus()
})

test('words that are chosen while others are being coded stay chosen, with what is typed for them', async () => {
  let store = () => {}
  // The save stays open until `store` is called, which leaves time to choose and type something
  // else.
  codePassage.mockReturnValue(
    new Promise((resolve) => {
      store = () => resolve(makeAnnotation({ quote: 'tea' }))
    }),
  )
  await open()
  drag([2, 4], letter(2, 7))
  await expect.element(form).toHaveTextContent('“tea”')
  await userEvent.keyboard('Home{Enter}')
  await expect.element(form.getByRole('button', { name: 'Saving…' })).toBeVisible()
  drag([3, 0], letter(3, 6))
  await expect.element(form).toHaveTextContent('“I left”')
  await userEvent.keyboard('Leav')
  store()
  // The button has this label again once the save is over. “Leav” is no code's name, so it offers
  // to create one.
  await expect.element(form.getByRole('button', { name: 'Create and apply code' })).toBeEnabled()
  await expect.element(form.getByRole('textbox')).toHaveValue('Leav')
})

test('the same words chosen twice leave the focus where their code is typed', async () => {
  await open()
  drag([2, 4], letter(2, 7))
  await expect.element(form.getByRole('textbox')).toHaveFocus()
  await userEvent.keyboard('Ho')
  // `drag` moves the focus to the turn, so the composer has to take it back although the range is
  // the same. “me” completes “Ho” only if the text was kept as well.
  drag([2, 4], letter(2, 7))
  await expect.element(form.getByRole('textbox')).toHaveFocus()
  await userEvent.keyboard('me')
  await expect.element(form.getByRole('textbox')).toHaveValue('Home')
})

test('words of two turns are refused, and the earlier choice with them', async () => {
  await open()
  drag([1, 0], letter(1, 3))
  await expect.element(form).toBeVisible()
  // Reaches from letter 4 of turn 1 to letter 3 of turn 2.
  drag([1, 4], letter(2, 3))
  await expect
    .element(page.getByRole('alert'))
    .toHaveTextContent('Select a passage within one speaker turn.')
  await expect.element(form).not.toBeInTheDocument()
  // An empty selection, such as a mere click leaves, takes the message away.
  drag([1, 0], letter(1, 0))
  await expect.element(page.getByText(/within one speaker turn/)).not.toBeInTheDocument()
})

test('what an undo changes is shown, and lets go of words that were chosen in it', async () => {
  await open()
  drag([2, 4], letter(2, 7))
  await expect.element(form).toBeVisible()
  // Set before the undo, so that the load which follows finds “sea” where “tea” was chosen.
  file = makeDocument({ text: 'And then?' }, { text: 'The sea was cold.' })
  // The file named here is the transcript that is open, which is how the reader can tell that the
  // undo concerns it.
  api.history.undo.mockResolvedValue({ label: 'Edit', files: ['transcripts/ruth.json'] } as never)
  await (await import('../../../frame/api')).api.history.undo('tea')
  await expect.element(page.getByText('The sea was cold.')).toBeVisible()
  await expect.element(form).not.toBeInTheDocument()
})

test('of three codes taken off in a row, each stays off', async () => {
  const coded = makeAnnotation({
    transcript_id: 'ruth',
    segment_id: 'turn-2',
    quote: 'tea',
    code_ids: ['home', 'loss', 'work'],
  })
  extracts = [coded]
  // Answers with the patch laid over the full passage, as a store would that had just saved it.
  api.annotations.update.mockImplementation(async (_project, _id, patch) => ({
    ...coded,
    ...(patch as object),
  }))
  await open()
  const remove = (name: string) =>
    page.getByRole('button', { name: `Remove ${name} from passage` }).element() as HTMLElement
  await expect.element(page.getByRole('button', { name: 'Remove Home from passage' })).toBeVisible()
  // Both are pressed without waiting in between, so the second comes before the first is answered.
  remove('Home').click()
  remove('Loss').click()
  // The second patch has to build on the first. Made from the three codes of the start, it would
  // be home and work, and would put Home back.
  await expect
    .poll(() => api.annotations.update.mock.calls.map(([, , patch]) => patch))
    .toEqual([{ code_ids: ['loss', 'work'] }, { code_ids: ['work'] }])
})

test('turns are listed by words that were typed with other signs', async () => {
  // The transcript has a curly apostrophe, the search below a straight one.
  file = makeDocument({ text: 'And then?' }, { text: 'I don’t know.' })
  await open()
  await page.getByLabelText('Find in this interview').fill("I don't")
  await expect.element(page.getByText('And then?')).not.toBeVisible()
  await expect.element(page.getByText('I don’t know.')).toBeVisible()
})

test('all turns can be listed again after the last passage of the filtered code went', async () => {
  const coded = { transcript_id: 'ruth', segment_id: 'turn-2', quote: 'tea' }
  extracts = [makeAnnotation({ ...coded, code_ids: ['loss'] })]
  // The passage comes back with no codes, so nothing in the interview matches the filter any
  // longer.
  api.annotations.update.mockResolvedValue(makeAnnotation({ ...coded, code_ids: [] }))
  await open()
  const filter = page.getByLabelText('Filter passages by code')
  await userEvent.selectOptions(filter, 'Loss')
  await page.getByRole('button', { name: 'Remove Loss from passage' }).click()
  await expect.element(page.getByText(/^No passages match/)).toBeVisible()
  // The select must still offer Loss, although no passage has it now; otherwise it would show
  // something other than the filter in force.
  await expect.element(filter).toHaveDisplayValue('Loss')
  await userEvent.selectOptions(filter, 'All codes in this interview')
  await expect.element(page.getByText('I left.')).toBeVisible()
})

test('a studio leads to a line once; later the interview opens where it was left', async () => {
  // Turn n reads “Line n.”, and 200 of them are far more than the 500 pixels of the frame can
  // show.
  file = makeDocument(...Array.from({ length: 200 }, (_, at) => ({ text: `Line ${at + 1}.` })))
  const onJumped = vi.fn()
  await open({ jump: { transcriptId: 'ruth', line: 40 }, onJumped })
  await expect.element(page.getByText('Line 40.')).toBeInViewport()
  await expect.element(wordsOf(40)).toHaveFocus()
  expect(onJumped).toHaveBeenCalledOnce()
  wordsOf(150).scrollIntoView()
  // Polled, since the place is stored some time after the scrolling.
  await expect.poll(() => loadStudioSession('tea').positions.ruth?.top?.line).toBe(150)
  // Unmounts the reader, so that the next `open` starts from what was stored and not from a scroll
  // position that is still there.
  flushSync(() => root.render(null))
  await open({ jump: { transcriptId: 'another', line: 3 } })
  await expect.element(page.getByText('Line 150.')).toBeInViewport()
})

test('a passage is shown in its interview, also from a list of other turns', async () => {
  file = makeDocument(...Array.from({ length: 200 }, (_, at) => ({ text: `Line ${at + 1}.` })))
  const words = { transcript_id: 'ruth', segment_id: 'turn-30', quote: 'Line 30.' }
  extracts = [makeAnnotation({ ...words, code_ids: ['loss'] })]
  await open()
  wordsOf(150).scrollIntoView()
  for (const listed of ['Line 1', 'Not said']) {
    await page.getByLabelText('Find in this interview').fill(listed)
    await page.getByRole('button', { name: '“Line 30.”' }).click()
    await expect.element(wordsOf(30)).toBeInViewport()
    await expect.element(wordsOf(31)).toBeInViewport()
  }
  await page.getByLabelText('Find in this interview').fill('Not said')
  await open({ jump: { transcriptId: 'ruth', line: 90 } })
  await expect.element(wordsOf(90)).toBeInViewport()
})

test('a passage and what is looked for are shown where they stand in a long answer', async () => {
  // 19 letters 400 times over make 7600 before, between and after the two places. The turn is much
  // higher than the frame, so bringing its start into view would show neither.
  const before = 'We went on and on. '.repeat(400)
  const text = `${before}Then the kettle sang. ${before}And Ada laughed. ${before}`
  file = makeDocument({ text: 'Why?' }, { text })
  const words = { transcript_id: 'ruth', segment_id: 'turn-2', quote: 'the kettle sang' }
  extracts = [makeAnnotation({ ...words, code_ids: ['loss'] })]
  await open()
  await page.getByRole('button', { name: '“the kettle sang”' }).click()
  const passage = page.getByRole('button', { name: 'the kettle sang', exact: true })
  await expect.element(passage).toBeInViewport()

  await page.getByLabelText('Find in this interview').fill('ada laughed')
  // Measured afresh at each poll, because the reader may still be scrolling. “Ada laughed” has 11
  // letters.
  const top = () => {
    const start = text.indexOf('Ada laughed')
    return textRange(wordsOf(2), { start, end: start + 11 }).getBoundingClientRect().top
  }
  await expect.poll(top).toBeLessThan(450)
  expect(top()).toBeGreaterThan(50)
})

test('a place that somebody has only just come to is kept when the window closes', async () => {
  file = makeDocument(...Array.from({ length: 200 }, (_, at) => ({ text: `Line ${at + 1}.` })))
  await open()
  wordsOf(150).scrollIntoView()
  // Waits for one drawing, not for the place to be stored in its own time.
  await new Promise<void>(onceDrawn)
  dispatchEvent(new Event('pagehide'))
  // Read at once and without polling: the place has to be stored by the time the listeners of
  // `pagehide` have returned.
  expect(loadStudioSession('tea').positions.ruth?.top?.line).toBe(150)
})

test('the words that are read stay where they are when their lines get shorter', async () => {
  const text = 'I said it again and again, and nobody heard. '
  // Each turn runs over several lines, so a narrower frame changes the height of the 29 turns
  // above the one that is read.
  file = makeDocument(...Array.from({ length: 60 }, () => ({ text: text.repeat(12) })))
  api.transcript.load.mockImplementation(async () => file)
  await open()
  const words = wordsOf(30)
  words.scrollIntoView()
  const top = words.getBoundingClientRect().top
  // Gives the reader time to take note of the new place before the width changes.
  await new Promise((resolve) => setTimeout(resolve, 100))
  ;(document.querySelector('main') as HTMLElement).style.width = '700px'
  await new Promise((resolve) => setTimeout(resolve, 100))
  // Leaves less than two pixels for rounding.
  expect(Math.abs(words.getBoundingClientRect().top - top)).toBeLessThan(2)
})

test('of passages on the same words, each is named, also one that marks the voice', async () => {
  const words = { transcript_id: 'ruth', segment_id: 'turn-2', quote: 'tea' }
  // Letters 4 to 7 are given outright, so both passages lie on exactly the same words.
  const place = { quote_start: 4, quote_end: 7 }
  extracts = [
    makeAnnotation({ id: 'code', ...words, ...place, code_ids: ['loss'] }),
    makeAnnotation({
      ...{ id: 'voice', ...words, ...place, code_ids: [] },
      ...{ note_kind: 'voice', note_text: 'Slower' },
    }),
  ]
  await open({ voiceLayer: true })
  await page.getByRole('button', { name: 'tea', exact: true }).click()
  // This button is in the list of overlapping passages, where a voice mark is named by its note.
  await page.getByRole('button', { name: 'Slower', exact: true }).click()
  await expect
    .element(page.getByRole('button', { name: 'Slower', exact: true }))
    .toHaveAttribute('aria-pressed', 'true')
  await userEvent.keyboard('{Escape}')
  // The part draws nothing with fewer than two passages, so its heading goes once Escape has
  // emptied the list.
  await expect.element(page.getByText('Overlapping passages')).not.toBeInTheDocument()
})

test('marked words have the focus after the lightest tap', async () => {
  const words = { transcript_id: 'ruth', segment_id: 'turn-2', quote: 'tea' }
  extracts = [makeAnnotation({ ...words, quote_start: 4, quote_end: 7, code_ids: ['loss'] })]
  await open()
  const mark = page.getByRole('button', { name: 'tea', exact: true })
  await expect.element(mark).toBeVisible()
  // The three events follow without a pause. Pressing takes the tabindex off the mark and a
  // timeout gives it back, which has not run by the time of the click, so the click has to restore
  // it before it can focus the mark.
  for (const type of ['mousedown', 'mouseup', 'click']) {
    mark.element().dispatchEvent(new MouseEvent(type, { bubbles: true }))
  }
  await expect.element(mark).toHaveFocus()
})

test('Escape empties the search while a passage stands out', async () => {
  const words = { transcript_id: 'ruth', segment_id: 'turn-2', quote: 'tea' }
  extracts = [makeAnnotation({ ...words, quote_start: 4, quote_end: 7, code_ids: ['loss'] })]
  await open()
  // Picks the passage first, so that Escape has two things it could undo.
  await page.getByRole('button', { name: 'tea', exact: true }).click()
  const find = page.getByLabelText('Find in this interview')
  await find.fill('cold')
  await userEvent.keyboard('{Escape}')
  await expect.element(find).toHaveValue('')
})

test('after the last mark on the voice is removed, the focus stays beside the text', async () => {
  const voice = { transcript_id: 'ruth', segment_id: 'turn-2', quote: 'tea', note_text: 'Slower' }
  extracts = [
    makeAnnotation({ id: 'code', transcript_id: 'ruth', code_ids: ['loss'] }),
    makeAnnotation({ id: 'voice', ...voice, code_ids: [], note_kind: 'voice' }),
  ]
  api.annotations.remove.mockImplementation(async () => {
    // Leaves the coded passage alone in the list, so that one card remains to take the focus.
    extracts = extracts.slice(0, 1)
    return { ok: true }
  })
  await open({ voiceLayer: true })
  await page.getByRole('button', { name: 'Remove voice mark' }).click()
  await expect.element(page.getByText('Slower')).not.toBeInTheDocument()
  // The button that was pressed is gone with its card; the focus goes to the remaining one and is
  // not lost to the body.
  await expect.element(page.getByRole('button', { name: 'Show in transcript' })).toHaveFocus()
})

test('a first reading takes notes, not codes', async () => {
  await open({ mode: 'familiarise', journal: <p>Journal</p> })
  await expect.element(page.getByText('Journal')).toBeVisible()
  drag([2, 4], letter(2, 7))
  await page.getByRole('button', { name: 'Add observation' }).click()
  // The host gets the turn itself, here the second, and the offsets of “tea” in it.
  expect(observe).toHaveBeenCalledWith(file.segments[1], 4, 7)

  // Forgets the call above, so that the count below is that of the double click alone: two
  // presses, one observation.
  observe.mockClear()
  await page.getByRole('button', { name: 'Note passage' }).last().dblClick()
  expect(observe).toHaveBeenCalledTimes(1)
})

test('the journal stands beside the whole interview, whatever code was looked for', async () => {
  extracts = [makeAnnotation({ transcript_id: 'ruth', quote: 'I left.', code_ids: ['loss'] })]
  await open({
    project: { ...project, method_type: 'framework' },
    journal: <p>Reading notes</p>,
  })
  await page.getByRole('combobox', { name: 'Filter passages by code' }).selectOptions('Loss')
  await expect.element(page.getByText('And then?')).not.toBeVisible()
  // Opening the journal has to lift the filter, or “And then?”, which has no code, would stay
  // hidden.
  await page.getByRole('button', { name: 'Reading journal' }).click()
  await expect.element(page.getByText('And then?')).toBeVisible()
})
