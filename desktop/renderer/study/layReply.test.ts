/*
 * These tests change a small study through `api` and check that the copies in `stored`, kept up by
 * `layReply`, equal what a new showing gives. Before each test `beforeEach` builds the study and
 * keeps the ids that the table of changes uses. `showAll` subscribes to every copy, waits until
 * all are read and empties `asked`, so that only later requests count. Each row then runs one
 * change, looks again, and also checks whether the passages were read. A last test compares the
 * exact requests that undo and redo cause.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { ArrangementDraft } from '../../shared/ipa/caseArrangements'
import type { NotesIndex } from '../../shared/notes/notes'
import { addInterview } from '../../testing/addInterview'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { api, onReply } from '../frame/api'
import { layReply } from './layReply'
import type { StoredCopies } from './StoredCopies'
import { stored } from './stored'

/** The page asks the application's own handlers, and what it asks is written down. */
const asked = vi.hoisted((): string[] => [])
vi.mock('../frame/api', async (importOriginal) => {
  // The handlers are put in place before the real module is loaded, and the tests then work with
  // that real module. The factory runs ahead of the imports above, which is why `asked` has to be
  // hoisted too.
  const { answerFromHandlers } = await import('../../testing/answerFromHandlers')
  answerFromHandlers((operation) => asked.push(operation))
  return importOriginal()
})
temporaryDataFolder()
// The hooks in `useStored` register this for the page. They aren't imported here, so without this
// line a change would leave the copies as they were.
onReply(layReply)

const document = makeDocument(
  { text: 'At low tide.' },
  { text: 'Then it came.', experiential_statement: 'Is found again.' },
)
/**
 * The first turn is split before "low tide", so the passage that quotes these words stands whole
 * in the new turn.
 */
const parted = makeDocument(
  { text: 'At' },
  { id: 'new', text: 'low tide.' },
  { id: 'turn-2', text: 'Then it came.' },
)
/**
 * Here the split falls inside the quotation: "low" ends one turn and "tide." begins the next, so
 * the passage itself is cut.
 */
const cut = makeDocument(
  { text: 'At low' },
  { id: 'new', text: 'tide.' },
  { id: 'turn-2', text: 'Then it came.' },
)
const extract = {
  ...makeAnnotation({ transcript_id: 'Ann', quote: 'low tide', pet: 'Waiting' }),
  segment_id: 'turn-1',
}

/** The statement that the second turn keeps, on its way to a theme, and sorted in an arrangement. */
const OWN = 'segment:turn-2'
const moved = { key: OWN, from: '', to: 'Waiting' }
/**
 * What `createPet` gets as expected: each statement's key with the theme it was last seen in. The
 * reply is laid in by these keys.
 */
const seen = { [OWN]: '' }
const arrangement: ArrangementDraft = {
  ...{ id: 'first', transcript_id: 'Ann', name: 'First', reasons: {}, set_aside: [] },
  groups: [{ id: 'one', name: '', statement_keys: [OWN] }],
}

/** Ids of what the study holds before each change. */
let id: string
let home: string
let work: string
let theme: string
let passage: string
let pet: string
let entry: string
let todo: string
let meeting: string

beforeEach(async () => {
  id = (await api.project.create({ title: 'Tides', method_type: 'ipa' })).id
  for (const interview of ['Ann', 'Bo']) addInterview(id, interview, document)
  home = (await api.codebook.add(id, { name: 'Home' })).id
  work = (await api.codebook.add(id, { name: 'Work' })).id
  theme = (await api.themes.add(id, { name: 'Time' })).id
  passage = (await api.annotations.add(id, { ...extract, code_ids: [home], theme: 'Time' })).id
  // No call adds a personal theme. This one is listed because the passage above names "Waiting",
  // so the passage has to be added first.
  pet = (await api.ipa.list(id)).pets[0]?.id ?? ''
  entry = (await api.diary.add(id, { title: 'First' })).id
  await api.studioNotes.set(id, 'Ann', 'She')
  await api.ipaWorkspace.save(id, arrangement)
  todo = (await api.todos.add(id, 'Read')).id
  meeting = (await api.supervision.add(id, { date: '2027-02-01' })).id
})

/**
 * These copies are asked for by study and a second id, here "Ann". A new copy that needs a second
 * id has to be added, or `showAll` asks for it with the study alone.
 */
const OF_INTERVIEWS = ['transcripts', 'interviewTexts', 'arrangements', 'studioNotes']

/** Shows all there is of the study, as if every screen were open. Each look waits for what is being read. */
async function showAll() {
  const shown = Object.entries(stored).map(([name, copies]) => {
    const ofInterview = OF_INTERVIEWS.includes(name)
    // The list of studies takes no id, so it gets an empty list; `codes` gets the study, and
    // `transcripts` the study and "Ann".
    const ids = name === 'projects' ? [] : [id, ...(ofInterview ? ['Ann'] : [])]
    const all = copies as unknown as StoredCopies<string[], unknown>
    return {
      look: async () => [name, await all.latest(...ids)],
      stop: all.subscribe(ids, () => {}),
    }
  })
  const look = async () => {
    // Each look gives a pair of name and value, and the pairs become one object that two showings
    // can be compared by.
    const seen = Object.fromEntries(await Promise.all(shown.map(({ look }) => look())))
    // Another line in the audit trail is nothing that a list shows.
    const notes = (seen.notes as NotesIndex).notes.filter(({ name }) => name !== 'audit-trail')
    return { ...seen, notes }
  }
  const stop = () => shown.forEach(({ stop }) => void stop())
  await look()
  // Emptied in place, because the mock holds this same list. The requests of the set-up and of the
  // first reading are gone, and what follows belongs to the change.
  asked.length = 0
  return { look, stop }
}

/** Passages are megabytes in a large study: they are read again only where a change reaches unknown ones. */
const changes: [what: string, change: () => Promise<unknown>, readsPassages?: true][] = [
  ['a coded passage', () => api.annotations.add(id, { ...extract, pet: '' })],
  ['a recoded passage', () => api.annotations.update(id, passage, { code_ids: [work] })],
  ['a saved quotation', () => api.annotations.update(id, passage, { in_quote_bank: true })],
  ['a passage in a new theme', () => api.annotations.update(id, passage, { pet: 'Sea' })],
  ['a removed passage', () => api.annotations.remove(id, passage)],
  ['a renamed code', () => api.codebook.update(id, home, { name: 'At home' })],
  ['a removed code', () => api.codebook.remove(id, work)],
  ['two merged codes', () => api.codebook.merge(id, home, work), true],
  ['a renamed theme', () => api.themes.update(id, theme, { name: 'Tide' }), true],
  ['a renamed personal theme', () => api.ipa.updatePet(id, pet, { name: 'Patience' }), true],
  ['a removed personal theme', () => api.ipa.removePet(id, pet), true],
  ['statements in another theme', () => api.ipaWorkspace.moveStatements(id, 'Ann', [moved]), true],
  ['a theme made of statements', () => api.ipaWorkspace.createPet(id, 'Ann', 'Sea', seen), true],
  ['an arrangement', () => api.ipaWorkspace.save(id, { ...arrangement, name: 'Again' })],
  ['a reflection being written', () => api.studioNotes.set(id, 'Ann', 'She waits.')],
  ['a kept reflection', () => api.studioNotes.keep(id, 'Ann', { title: 'Waiting' })],
  ['a corrected diary entry', () => api.diary.update(id, entry, { text: 'More.' })],
  ['a new supervision', () => api.supervision.add(id, { date: '2027-01-01' })],
  ['a removed supervision', () => api.supervision.remove(id, meeting)],
  [
    'a supervision on another day',
    () => api.supervision.update(id, meeting, { date: '2026-01-01' }),
  ],
  ['an agreed line', () => api.supervision.agree(id, meeting, 'Read on')],
  ['a finished task', () => api.todos.update(id, todo, { done: true })],
  ['a dismissed suggestion', () => api.todos.prefs.set(id, { dismissed: ['read'] })],
  ['a study context', () => api.studyContext.set(id, { research_question: 'Why?' })],
  ['a note', () => api.analysis.create(id, 'memos', 'Sea')],
  ['a renamed study', () => api.project.rename(id, 'Ebb')],
  ['a renamed interview', () => api.transcript.rename('Ann', 'Anna'), true],
  ['a renamed speaker', () => api.transcript.renameSpeakers(id, 'Ann', { Participant: 'A' }), true],
  ['a deleted interview', () => api.transcript.remove(id, 'Bo'), true],
  ['a corrected interview', () => api.transcript.save(id, 'Ann', document)],
  ['a parted turn', () => api.transcript.save(id, 'Ann', parted), true],
  ['a parted passage', () => api.transcript.save(id, 'Ann', cut), true],
]
for (const [what, change, readsPassages = false] of changes) {
  test(`${what} is shown as it is stored`, async () => {
    const screens = await showAll()
    await change()
    const seen = await screens.look()
    // This has to stand after the look, which waits for reading that the change set off, and
    // before the second `showAll`, which empties the list. Rows without the mark fail if passages
    // are read at all.
    expect(asked.includes('annotations.list')).toBe(readsPassages)
    await screens.stop()
    const afresh = await showAll()
    expect(seen).toEqual(await afresh.look())
    await afresh.stop()
  })
}

test('undo and redo read again what their files hold, and nothing else', async () => {
  await api.diary.add(id, { title: 'Second' })
  const { look, stop } = await showAll()
  await api.history.undo(id)
  expect(await look()).toMatchObject({ diary: [{ title: 'First' }] })
  await api.history.redo(id)
  expect(await look()).toMatchObject({ diary: [{ title: 'First' }, { title: 'Second' }] })
  const read = ['diary.list', 'history.next']
  // The order counts as well. The step touched the diary, so `diary.list` is asked, and
  // `history.next` follows because `layReply` expires `nextChanges` after each change.
  expect(asked).toEqual(['history.undo', ...read, 'history.redo', ...read])
  await stop()
})
