/*
 * Runs edits of notes, statements and quotations through the desk and the interview, down to
 * handlers that store in a temporary folder, and takes them back through the history. Two places
 * have to agree throughout: the lines in a turn's fields, and the records of annotations that
 * repeat them. Before each test a new project gets one interview of two turns, and `open` is put
 * together by hand. Writing to a turn is stored after a pause, so tests flush before they read
 * what is stored.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Annotation, NewAnnotation } from '../../shared/coding/annotations'
import { pageNotes } from '../../shared/ipa/pageNotes'
import { pageStatements } from '../../shared/ipa/pageStatements'
import { extractsByTurn } from '../../shared/ipa/turnExtracts'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { addInterview } from '../../testing/addInterview'
import { eachText } from '../../testing/eachText'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { wholeExtract } from '../../testing/wholeWorkspaces'
import { api, onReply } from '../frame/api'
import { dropInterview, flushProject } from '../frame/saving/unsavedWork'
import { layReply } from '../study/layReply'
import { stored } from '../study/stored'
import { linkTurn, saveTurn } from './extractEdits'
import { heldKey, heldTexts, sendText } from './heldTexts'
import { Interview } from './Interview'
import { moveNote, removeNote } from './reading/notesInPlace'
import { Page } from './reading/Page'
import { quoteTurn } from './reading/pageActions'
import { removeStatement } from './reading/statementsInPlace'
import { runHistory } from './runHistory'
import { StudioDesk } from './StudioDesk'
import { addStatement, changeOwnStatement, changeStatement } from './statements'
import { takeOutOfBank } from './themeLinks'
import type { OpenInterview } from './useInterview'
import { beginNotes, writeNote } from './writeNote'

// Vitest moves this above the imports, so the helper is imported inside. The handlers are in place
// before the real module is loaded.
vi.mock('../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()
onReply(layReply)

const text = 'The tea went cold. Nobody came.'

let project: ProjectDetail
let desk: StudioDesk
let open: OpenInterview
let leave: () => void

beforeEach(async () => {
  const { id } = await api.project.create({ title: 'Tides', method_type: 'ipa' })
  addInterview(id, 'Ann', makeDocument({ text }, { text: 'Then it came.' }))
  project = await api.project.get(id)
  desk = new StudioDesk(project)
  const interview = new Interview(id, 'Ann')
  // The listeners do nothing, but being subscribed keeps the interview's document in memory. After
  // `leave` it is dropped, which some tests below wait for.
  const stops = [interview.subscribe(() => undefined), stored.annotations.subscribe([id], () => {})]
  leave = () => {
    for (const stop of stops) stop()
  }
  const words = await stored.transcripts.latest(id, 'Ann')
  const source = {
    ...{ projectId: id, transcriptId: 'Ann', transcriptTitle: 'Ann', participant: 'Ann' },
    source: 'transcripts/Ann.json',
  }
  const meta = project.transcripts[0] as OpenInterview['meta']
  // Nothing renders here, so `extracts` and `annotations` don't follow the store. Tests that need
  // extracts fill them in themselves after adding records.
  open = {
    interview,
    meta,
    words,
    source,
    annotations: [],
    extracts: {},
    src: '',
  }
  desk.open = open
})
afterEach(() => leave())

/**
 * Looks the turn up at each call, so it shows what is written by now. After the interview is left
 * it can be undefined, whatever the cast says.
 */
const turn = () => open.interview.getTurn('turn-1') as TranscriptSegment
const records = () => api.annotations.list(project.id)
/**
 * Goes straight to the api and adds a record alone: a test that wants the matching line in the
 * turn writes it as well. `segment_id` comes last, so the record is on the first turn whatever
 * `fields` holds.
 */
const add = (fields: Partial<Annotation>) =>
  api.annotations.add(project.id, {
    ...makeAnnotation({ project_id: project.id, transcript_id: 'Ann', line_number: 1, ...fields }),
    segment_id: 'turn-1',
  } as NewAnnotation)
/**
 * Flushes what waits, then loads from storage and not from memory.
 */
const storedTurn = async () => {
  await flushProject(project.id)
  return (await api.transcript.load(project.id, 'Ann')).segments[0]
}

test('a statement typed beside a note outlives one that is written, changed and removed in the table', async () => {
  // Not awaited, so the statement is added while this one is still on its way. Neither may
  // overwrite the other.
  open.interview.append('turn-1', 'experiential_statement', 'Being left')
  await desk.change(() => addStatement(desk, open, turn(), 'Waiting alone'))
  expect((await storedTurn())?.experiential_statement).toBe('Being left\nWaiting alone')
  const id = (await records())[0]?.id ?? ''
  await desk.change(() => changeStatement(desk, open, turn(), id, 'Waiting for someone'))
  expect((await storedTurn())?.experiential_statement).toBe('Being left\nWaiting for someone')
  // Without a new text, the statement is removed.
  await desk.change(() => changeStatement(desk, open, turn(), id))
  expect((await storedTurn())?.experiential_statement).toBe('Being left')
  expect(await records()).toEqual([])

  // One step brings back both the record and its line, in the wording they had just before the
  // removal, not in the first one.
  expect(await runHistory(desk, 'undo')).toBe(true)
  expect(await records()).toMatchObject([{ note_text: 'Waiting for someone' }])
  expect(turn().experiential_statement).toBe('Being left\nWaiting for someone')
})

test('a statement that stands in its turn alone is rewritten whole, wherever the others are repeated', async () => {
  await desk.change(() => addStatement(desk, open, turn(), 'Waiting alone'))
  // The middle line repeats a record. "Being" and "left" have none, and count together as the
  // turn's own statement though they stand apart.
  open.interview.write('turn-1', { experiential_statement: 'Being\nWaiting alone\nleft' })
  await desk.change(() => changeOwnStatement(open, turn(), 'Being\nleft behind'))
  // Both of the old lines are replaced together, and the recorded line comes first now.
  expect((await storedTurn())?.experiential_statement).toBe('Waiting alone\nBeing\nleft behind')
})

test('a statement that stands in its turn alone comes back as it was typed last', async () => {
  // Still waiting to be stored when the next line empties the field. If both went into one step,
  // undo would lead back to the empty field from before the typing.
  open.interview.write('turn-1', { experiential_statement: 'Left behind' })
  await desk.change(() => changeOwnStatement(open, turn(), ''))
  expect((await storedTurn())?.experiential_statement).toBe('')
  expect(await runHistory(desk, 'undo')).toBe(true)
  expect(turn().experiential_statement).toBe('Left behind')
})

test('all quotations of a turn are taken out together, and brought back by one undo', async () => {
  // "tea" starts outside the bank, the other two in it. Undo has to give each its own earlier
  // state, so "tea" stays out.
  for (const quote of ['tea', 'cold', 'Nobody'])
    await add({ quote, in_quote_bank: quote !== 'tea' })
  const saved = async () => (await records()).map(({ in_quote_bank }) => in_quote_bank)
  await takeOutOfBank(desk, open, turn())
  expect(await saved()).toEqual([false, false, false])
  expect(await runHistory(desk, 'undo')).toBe(true)
  expect(await saved()).toEqual([false, true, true])
})

test('a statement that is removed takes its own words along, and leaves all else that is written', async () => {
  const { id } = await add(wholeExtract)
  await desk.change(() => changeStatement(desk, open, turn(), id))
  const [left] = await records()
  const fields: string[] = []
  // Gathers the names of the text fields that still hold something. The comparison below is exact,
  // so a field that is wrongly cleared or wrongly kept fails the test.
  eachText(left, (text, field) => {
    if (text) fields.push(field)
    return text
  })
  expect(left).toMatchObject({ id, note_kind: 'none' })
  expect(fields).toEqual(['participant_pseudonym', 'pet', 'get', 'theme', 'memo'])
})

test('a turn is saved and linked as a whole, whatever stands on one of its words', async () => {
  // "cold" runs from 13 up to, but not including, 17 in the turn's text. The record covers one
  // word, so it can't stand for the whole turn.
  await add({
    note_kind: 'linguistic',
    note_text: 'Short',
    quote: 'cold',
    quote_start: 13,
    quote_end: 17,
  })
  await desk.change(() => saveTurn(open, turn()))
  // Finds the record that `saveTurn` made and links that: there are still two afterwards, and the
  // one on "cold" keeps its empty `pet`.
  await desk.change(() => linkTurn(open, turn(), 'Waiting'))
  expect(await records()).toMatchObject([
    { quote: 'cold', in_quote_bank: false, pet: '' },
    { quote: text, in_quote_bank: true, pet: 'Waiting', segment_id: 'turn-1' },
  ])
  // An empty name takes the link away. The record stays, as it is in the quote bank.
  await desk.change(() => linkTurn(open, turn(), ''))
  expect(await records()).toMatchObject([{ pet: '' }, { pet: '', in_quote_bank: true }])
})

test('what a notice offers to undo is only its own change', async () => {
  const { id } = await add({ note_kind: 'experiential', note_text: 'Lost', quote: 'tea' })
  await desk.change(() => changeStatement(desk, open, turn(), id))
  await expect.poll(() => desk.get().notice?.undoes).toBeDefined()
  const removal = desk.get().notice?.undoes
  // A newer change than the removal. The notice keeps its text but loses its offer to undo.
  writeNote(desk, 'turn-1', 'conceptual_notes', 'Time stands still')
  expect(desk.get().notice).toEqual({ text: 'Statement removed' })
  // The removal is no longer the latest step, so asking for exactly that one does nothing and
  // returns false. The undo below names no step and takes back the latest, which is the note.
  expect(await runHistory(desk, 'undo', removal)).toBe(false)
  expect(await records()).toEqual([])
  expect(turn().conceptual_notes).toBe('Time stands still')
  expect(await runHistory(desk, 'undo')).toBe(true)
  expect(turn().conceptual_notes).toBe('')
})

test('one undo takes back what was typed into a note, in its record and in its turn', async () => {
  const note = { note_kind: 'exploratory', note_text: 'Is alon', quote: 'Nobody came' } as const
  // "The tea went cold. " has 19 characters, so "Nobody came" runs from 19 to 30.
  await add({ ...note, quote_start: 19, quote_end: 30 })
  // The second line repeats the record's note, the first has no record. The typing below has to be
  // matched to the right one.
  open.interview.write('turn-1', { exploratory_notes: 'Waits\nIs alon' })
  await flushProject(project.id)
  open.extracts = extractsByTurn(await records(), 'Ann', open.words.segments)
  const notes = () =>
    pageNotes(turn(), open.interview.withNotes(open.extracts['turn-1'] ?? [])).map(
      ({ text, span }) => [text, span?.start],
    )

  writeNote(desk, 'turn-1', 'exploratory_notes', 'Waits\nIs alone')
  // The first word goes, and another one comes.
  writeNote(desk, 'turn-1', 'exploratory_notes', 'Waits\n alone')
  // The third of three edits in a row, which become one step. The space at the end stays in the
  // turn's field, while the record gets the trimmed "Is alone".
  writeNote(desk, 'turn-1', 'exploratory_notes', 'Waits\nIs alone ')
  // The recorded note has kept its place at 19 through all three edits. "Waits" is tied to no
  // words, so it has no start.
  expect(notes()).toEqual([
    ['Is alone', 19],
    ['Waits', undefined],
  ])
  await flushProject(project.id)
  expect(await records()).toMatchObject([{ note_text: 'Is alone' }])
  // The copy in memory has to agree with what is stored, without being read anew.
  expect(stored.annotations.get([project.id]).value).toMatchObject([{ note_text: 'Is alone' }])

  await runHistory(desk, 'undo')
  expect(desk.get().notice?.text).toBe('Undone: Edit note')
  expect([await records(), turn()]).toMatchObject([
    [{ note_text: 'Is alon' }],
    { exploratory_notes: 'Waits\nIs alon' },
  ])
  await runHistory(desk, 'redo')
  expect([await records(), turn()]).toMatchObject([
    [{ note_text: 'Is alone' }],
    { exploratory_notes: 'Waits\nIs alone ' },
  ])
})

test('a note that is emptied, stored and typed anew keeps its words', async () => {
  const note = { note_kind: 'exploratory', note_text: 'Alone', quote: 'Nobody came' } as const
  await add({ ...note, quote_start: 19, quote_end: 30 })
  open.interview.write('turn-1', { exploratory_notes: 'Alone' })
  await flushProject(project.id)
  open.extracts = extractsByTurn(await records(), 'Ann', open.words.segments)
  writeNote(desk, 'turn-1', 'exploratory_notes', '')
  // Stores the empty note between the two edits. Its record has to outlast this, or the letters
  // typed next would have no quotation to return to.
  await flushProject(project.id)
  writeNote(desk, 'turn-1', 'exploratory_notes', 'L')
  writeNote(desk, 'turn-1', 'exploratory_notes', 'Le')
  await flushProject(project.id)
  expect(await records()).toMatchObject([{ note_text: 'Le', quote: 'Nobody came' }])
})

test('a note that is emptied goes once it is left, unless its words carry something else', async () => {
  await add({ note_kind: 'exploratory', note_text: 'Alone', quote: 'Nobody came' })
  await add({ note_kind: 'exploratory', note_text: 'Cold', quote: 'tea', in_quote_bank: true })
  await add({ note_kind: 'conceptual', note_text: 'Time', quote: 'Then' })
  open.interview.write('turn-1', { exploratory_notes: 'Alone\nCold', conceptual_notes: 'Time' })
  await flushProject(project.id)
  open.extracts = extractsByTurn(await records(), 'Ann', open.words.segments)
  // Begins the writing in this field; calling what it returns stands for leaving the field.
  // Emptied notes are cleared away then, and not at the keystroke that empties them.
  const end = beginNotes(desk, 'turn-1', 'exploratory')
  writeNote(desk, 'turn-1', 'exploratory_notes', '')
  end()
  // `end` isn't awaited, so an empty task is put behind whatever it has queued, and waiting for
  // that waits for both.
  await desk.inTurn(async () => undefined)
  await flushProject(project.id)
  // "Alone" carried nothing but its note and is gone. "tea" is in the quote bank, so it stays
  // without a note. The conceptual note was in another field and is untouched.
  expect(await records()).toMatchObject([
    { note_kind: 'none', note_text: '', quote: 'tea' },
    { note_text: 'Time' },
  ])
  // A single undo brings back the typed lines, the deleted record and the emptied one.
  await runHistory(desk, 'undo')
  expect([await records(), turn().exploratory_notes]).toMatchObject([
    [{ note_text: 'Alone' }, { note_text: 'Cold' }, { note_text: 'Time' }],
    'Alone\nCold',
  ])
})

test('a note stays though its interview is left from its field', async () => {
  await add({ note_kind: 'exploratory', note_text: 'Alone', quote: 'Nobody came' })
  open.interview.write('turn-1', { exploratory_notes: 'Alone' })
  await flushProject(project.id)
  open.extracts = extractsByTurn(await records(), 'Ann', open.words.segments)
  const end = beginNotes(desk, 'turn-1', 'exploratory')
  leave()
  // With the document gone, the turn's field can't be read. Leaving the field now must not take
  // that for a note that was emptied, which would delete its record.
  await expect.poll(() => open.interview.getDocument()).toBe(undefined)
  end()
  await desk.inTurn(async () => undefined)
  await flushProject(project.id)
  expect(await records()).toMatchObject([{ note_text: 'Alone' }])
})

test('a note and the statement that were saved together both stay, and are undone together', async () => {
  await add({ note_kind: 'linguistic', note_text: 'Short.', quote: 'tea' })
  // Both wait for the interview and then change it. Each reads the document again just before it
  // writes, so the second builds on the first instead of replacing it.
  await Promise.all([
    open.interview.append('turn-1', 'linguistic_notes', 'Short.'),
    open.interview.append('turn-1', 'experiential_statement', 'Waiting'),
  ])
  // Written straight afterwards, yet a step of its own: the first undo takes back this note alone,
  // the second takes the pair together with the record.
  writeNote(desk, 'turn-1', 'conceptual_notes', 'Time')
  const both = { linguistic_notes: 'Short.', experiential_statement: 'Waiting' }
  expect(await storedTurn()).toMatchObject({ ...both, conceptual_notes: 'Time' })
  await runHistory(desk, 'undo')
  expect(turn()).toMatchObject({ ...both, conceptual_notes: '' })
  await runHistory(desk, 'undo')
  expect(desk.get().notice?.text).toBe('Undone: Add linguistic note')
  expect(turn()).toMatchObject({ linguistic_notes: '', experiential_statement: '' })
  expect(await records()).toEqual([])
})

test('what is written on another turn right after a quotation was saved is undone by itself', async () => {
  await desk.change(() => saveTurn(open, turn()))
  const second = open.interview.getTurn('turn-2') as TranscriptSegment
  // Follows the quotation without a pause and on another turn. If the two were joined into one
  // step, the undo would take the quotation out of the bank as well.
  await desk.change(() => changeOwnStatement(open, second, 'Being left'))
  await runHistory(desk, 'undo')
  expect(open.interview.getTurn('turn-2')?.experiential_statement).toBe('')
  expect(await records()).toMatchObject([{ in_quote_bank: true }])
})

test('a note that is sent to another kind by a double click goes there once, and the others stay', async () => {
  // Does what rendering would do in the app: keeps the extracts in step with the store while notes
  // are moved.
  const follow = () => {
    const all = stored.annotations.get([project.id]).value ?? []
    open.extracts = extractsByTurn(all, 'Ann', open.words.segments)
  }
  const stop = stored.annotations.subscribe([project.id], follow)
  await add({ note_kind: 'exploratory', note_text: 'Alone', quote: 'Nobody came' })
  open.interview.write('turn-1', { exploratory_notes: 'Waits\nAlone' })
  const [note] = pageNotes(turn(), open.extracts['turn-1'] ?? [])
  const page = new Page(desk, open)
  const move = () => note && moveNote(page, 'turn-1', note, 'conceptual')
  // Both calls get the same `note`, as it was before either had moved it. The second has to see
  // that it is gone from its field, or "Alone" would be added twice.
  await Promise.all([move(), move()])
  stop()
  expect(await storedTurn()).toMatchObject({
    exploratory_notes: 'Waits',
    conceptual_notes: 'Alone',
  })
})

test('a note that is removed leaves what is typed beside it meanwhile', async () => {
  await add({ note_kind: 'exploratory', note_text: 'Alone', quote: 'Nobody came' })
  open.extracts = extractsByTurn(await records(), 'Ann', open.words.segments)
  open.interview.write('turn-1', { exploratory_notes: 'Alone\nCold' })
  const [note] = pageNotes(turn(), open.extracts['turn-1'] ?? [])
  const removing = note && removeNote(new Page(desk, open), 'turn-1', note)
  // What waited is on its way by now.
  await undefined
  // Typed while the removal is under way, from a field that still shows "Alone". The removal has
  // to take its line out of this newer text: putting back what it read earlier would turn "Colder"
  // into "Cold" again.
  writeNote(desk, 'turn-1', 'exploratory_notes', 'Alone\nColder')
  await removing
  expect((await storedTurn())?.exploratory_notes).toBe('Colder')
})

test('what was asked for in an interview is done though that is left at once', async () => {
  await add({ note_kind: 'experiential', note_text: 'Lost', quote: 'tea' })
  const [statement] = pageStatements(turn(), await records())
  // Neither is awaited before the interview is closed below, so each has to hold on to what it
  // needs from the moment it is called.
  const asked = [
    statement && removeStatement(new Page(desk, open), 'turn-1', statement),
    quoteTurn(desk, turn()),
  ]
  desk.open = undefined
  await Promise.all(asked)
  // The record of the statement is gone, and the one that is left quotes the whole turn.
  expect(await records()).toMatchObject([{ note_text: '', quote: text, in_quote_bank: true }])
})

test('notes are moved and removed though their interview is left at once', async () => {
  await add({ note_kind: 'exploratory', note_text: 'Alone', quote: 'Nobody came' })
  open.extracts = extractsByTurn(await records(), 'Ann', open.words.segments)
  open.interview.write('turn-1', { exploratory_notes: 'Alone\nWaits' })
  const [alone, waits] = pageNotes(turn(), open.extracts['turn-1'] ?? [])
  if (!alone || !waits) throw new Error('Notes are missing.')
  // Holds the interview from here on, so that moving and removing work after `desk.open` is
  // cleared and the subscriptions have ended.
  const page = new Page(desk, open)
  const moving = moveNote(page, 'turn-1', alone, 'conceptual')
  desk.open = undefined
  leave()
  // Only now has it faded.
  const removing = removeNote(page, 'turn-1', waits)
  expect(await Promise.all([moving, removing])).toEqual([true, true])
  expect(await storedTurn()).toMatchObject({ exploratory_notes: '', conceptual_notes: 'Alone' })
  // "Waits" was a line without a record, so the one record that is left is the note that was
  // moved.
  expect(await records()).toMatchObject([{ note_kind: 'conceptual' }])
})

test('a note that is kept as another interview opens stands in its own', async () => {
  leave()
  await expect.poll(() => open.interview.getDocument()).toBe(undefined)
  // Nothing is in memory any more, so the interview is read from storage before the line is added.
  await open.interview.append('turn-1', 'linguistic_notes', 'Short.')
  expect((await storedTurn())?.linguistic_notes).toBe('Short.')
})

test('the interview that is shown stays until an undo has brought the earlier one', async () => {
  writeNote(desk, 'turn-1', 'exploratory_notes', 'Cold')
  await flushProject(project.id)
  const seen = new Set<string | undefined>()
  // Notes what the turn holds at each change that is announced. An undefined among these would
  // mean that the interview had vanished from view for a moment during the undo.
  const stop = open.interview.subscribe(() => seen.add(turn()?.exploratory_notes))
  const undoing = runHistory(desk, 'undo')
  // Checked before anything is awaited: the flag has to be set as soon as the undo is called, to
  // leave no gap in which something could be written.
  expect(desk.get().isRestoring).toBe(true)
  await undoing
  stop()
  expect([...seen]).not.toContain(undefined)
  expect(desk.get()).toMatchObject({
    isRestoring: false,
    notice: { text: 'Undone: Edit transcript notes' },
  })
})

test('an undo takes back nothing that is asked for after it', async () => {
  await desk.change(() => addStatement(desk, open, turn(), 'Waiting'))
  writeNote(desk, 'turn-1', 'exploratory_notes', 'Cold')
  const undoing = runHistory(desk, 'undo')
  // The undo is asked for first and the statement second. The undo therefore takes back the note
  // "Cold", and "Alone" stays although it is added before the undo has finished.
  await Promise.all([undoing, desk.change(() => addStatement(desk, open, turn(), 'Alone'))])
  expect((await records()).map(({ note_text }) => note_text)).toEqual(['Waiting', 'Alone'])
  expect((await storedTurn())?.exploratory_notes).toBe('')
})

test('nothing can be written until the last of several undos is done', async () => {
  for (const quote of ['tea', 'cold']) await add({ quote })
  const undos = [runHistory(desk, 'undo'), runHistory(desk, 'undo')]
  await undos[0]
  // The first undo is done but the second is not, so the flag must not be cleared by whichever
  // ends first.
  expect(desk.get().isRestoring).toBe(true)
  await undos[1]
  expect(desk.get().isRestoring).toBe(false)
})

test('new statements are stored one by one, and those that are refused return to their box', async () => {
  const box = heldKey(open.interview.key, 'new statement', 'turn-1')
  const written: string[] = []
  // Refuses one of the three texts. As each is written in the desk's queue, "Cold" still goes
  // through after "Alone" has failed.
  const write = (text: string) =>
    desk.inTurn(async () => {
      if (text === 'Alone') throw new Error('Full.')
      written.push(text)
    })
  const type = (text: string) => heldTexts.hold(box, { key: box, text, write })
  const sent = ['Waiting', 'Alone', 'Cold'].map((text) => {
    type(text)
    return sendText(box)
  })
  // Typed while the three are being sent. The refused "Alone" is put back above it, and doesn't
  // replace it.
  type('Being')
  await Promise.all(sent)
  expect([written, heldTexts.peek(box)?.text]).toEqual([['Waiting', 'Cold'], 'Alone\nBeing'])
  expect(heldTexts.getState(box)).toBe('error')
  // Nothing holds the window for an interview that is deleted.
  dropInterview(project.id, 'Ann')
  expect(heldTexts.keys()).toEqual([])
})

test('an undo that waits for words that can’t be saved says why, until they are', async () => {
  const key = heldKey(open.interview.key, 'note', 'turn-1')
  // Fails once. Later calls return undefined, which counts as saved.
  const write = vi.fn().mockRejectedValueOnce(new Error('Full.'))
  heldTexts.hold(key, { key, text: 'Waiting', write })
  // Held words are saved before anything is taken back. As that fails, the undo gives up with
  // false and the desk shows the reason.
  expect(await runHistory(desk, 'undo')).toBe(false)
  expect(desk.get().error).toBe('Full.')
  // The second try succeeds, and that alone clears the error, without another undo.
  await heldTexts.flush(key)
  expect(desk.get().error).toBe('')
})

test('words that are read in context lead back to their theme, until something else is opened', () => {
  const theme = { kind: 'pet', id: 'Cold tea', tab: 'evidence' } as const
  desk.select(theme)
  // Opened from a theme, so the desk remembers the whole selection, its tab included, as the way
  // back.
  desk.openTranscriptAt('Ann', 1, 'cold')
  expect(desk.get().themeReturn).toEqual(theme)
  desk.select({ kind: 'petbuilder', id: 'Ann' })
  // Opened from a page that isn't a theme this time, so the earlier way back must not be left
  // over.
  desk.openTranscriptAt('Ann', 1)
  expect(desk.get().themeReturn).toBeUndefined()
})
